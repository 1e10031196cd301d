#pragma once

#include "core/tasks/Task.h"
#include "game/features/pre-battle/selection/AbstractTeamSelectionController.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

class PvpCasualDefenseTeamManagementView;
class PvpCasualDefenseTeamModel;

/// Edits the defence team and saves it. It closes its context when the player is done.
class PvpCasualDefenseTeamManagementController final : public AbstractTeamSelectionController {
public:
    PvpCasualDefenseTeamManagementController(Context& context, PvpCasualDefenseTeamManagementView& view,
                                             PvpCasualDefenseTeamModel& model);

    void Init();

private:
    void OnCharacterInspected(const Character& character) override;
    void SaveModifications() override { KeepPressed(Save()); }
    Task<> Save();
    /// As analytics names a team.
    std::string GetTeamFriendlyName() const;

    const Ref<PvpCasualDefenseTeamManagementView> _view;
    const Ref<PvpCasualDefenseTeamModel> _defenseTeamModel;
    /// The team as it was found.
    std::string _currentTeamSelected;
};

}  // namespace Havrel
