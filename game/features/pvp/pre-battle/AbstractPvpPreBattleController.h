#pragma once

#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/pre-battle/preparation/AbstractPreBattleController.h"

namespace Havrel {

class PvPPreBattleModel;
class PvpBattleDataWrapper;

/// What the casual and the ranked screen do alike: the faction's requirement, and the start of a battle that
/// the server keeps the time of.
class AbstractPvpPreBattleController : public AbstractPreBattleController {
protected:
    /// The battle is the model's.
    AbstractPvpPreBattleController(Context& context, AbstractPreBattleView& view, PvPPreBattleModel& model,
                                   std::shared_ptr<PvpBattleDataWrapper> battle, Handler<> battleStartAction);

    bool IsFaction(PseudoEnums::Faction faction) const;
    virtual void OnPvpBattleStarted() const {}

    const Ref<PvPPreBattleModel> _model;

private:
    void ApplyTeamRequirements() final;
    void StartBattle() final;
    void OnBattleStarted(const BattleStartResponse& response) final;

    const std::shared_ptr<PvpBattleDataWrapper> _battle;
};

}  // namespace Havrel
