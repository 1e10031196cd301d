#pragma once

#include "game/features/pvp/pre-battle/AbstractPvpPreBattleController.h"

namespace Havrel {

class PvpCasualPreBattleView;

/// Opens on the team that the player last attacked with or saved, and recommends colours against the
/// opponent.
class PvpCasualPreBattleController final : public AbstractPvpPreBattleController {
public:
    PvpCasualPreBattleController(Context& context, PvpCasualPreBattleView& view, PvPPreBattleModel& model,
                                 std::shared_ptr<PvpBattleDataWrapper> battle);

private:
    void PrepareTeam() override;
    void FillScreen() override;
    void SetRecommendedSection() const;
    /// The edits of the other teams stay.
    void OnTeamIndexChanged(int teamIndex) override { ChangeTeam(teamIndex); }
    void OnPvpBattleStarted() const override;
    void RememberTeam() const;

    const Ref<PvpCasualPreBattleView> _view;
};

}  // namespace Havrel
