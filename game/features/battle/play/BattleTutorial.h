/*
 * Gives the battle rules a narrow view of the tutorial by forwarding to two objects: ITutorial,
 * which is told of events, and TutorialModel, which holds the state. It keeps no state of its own,
 * so an answer changes as soon as theirs does.
 */
#pragma once

#include "battle/rules/IBattleTutorial.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {

/// Answers the rules' questions about the tutorial.
class BattleTutorial final : public IBattleTutorial {
public:
    // Both have to be set, as the methods go straight through them.
    BattleTutorial(Ref<ITutorial> tutorial, Ref<TutorialModel> model)
        : _tutorial(std::move(tutorial)), _model(std::move(model)) {}

    std::shared_ptr<const TutorialStepData> GetCurrentTutorialStep() const override {
        return _tutorial->GetCurrentTutorialStep();
    }
    void OnGridAction() override { _tutorial->OnGridAction(); }
    bool IsInStartBattleStep() const override { return _model->IsInStartBattleStep(); }
    void OnBattleStarted() override { _tutorial->OnBattleStarted(); }

    bool IsAtWeakHitStep() const override;
    bool IsAtPowerMoveStep() const override;

    bool CanSynergize() const override { return _model->CanSynergize; }
    // Written to the shared model, so everyone else who reads CanSynergize there sees the change
    // too.
    void SetCanSynergize(bool canSynergize) override { _model->CanSynergize = canSynergize; }
    bool IsAtSynergyMoveStep(const BattleModel& battle) const override {
        return _tutorial->IsAtSynergyMoveStep(battle);
    }
    // Sets the flag only; nothing here clears it again.
    void OnUsedTeamSynergy() override { _model->UsedTeamSynergy = true; }
    bool IsEpicMorvokhGonnaDie(const DamageInfo& attack) const override;

private:
    const Ref<ITutorial> _tutorial;
    const Ref<TutorialModel> _model;
};

/// False at the steps with which a battle opens on a scripted move: hints and buttons come later then.
bool CanStartBoardHintCountdown(const TutorialModel& tutorial);

}  // namespace Havrel
