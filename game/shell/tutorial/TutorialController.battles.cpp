/*
 * Connects the tutorial with battles and the story scenes around them. A step may start a battle,
 * wait for a move on the grid, or play a scene, and each of these ends the step when the matching
 * event comes back. Other methods answer questions for the battle itself: whether the player acts
 * freely, and whether the scripted boss must be kept from falling too early.
 */
#include "game/shell/tutorial/TutorialController.h"

#include "data/ForcedBattleActionTutorialStep.h"
#include "data/MissionData.h"
#include "data/NarrativeSequenceTutorialStep.h"
#include "data/StartBattleTutorialStep.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/shell/tutorial/GetCurrentViewAsEnum.h"
#include "game/ui/narrative/NarrativeSequenceContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "models/battle/BattleModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

using namespace StaticDataUids::Tutorial;

/// During these the battle gives no hints, and can't be left to itself.
constexpr std::string_view ScriptedSteps[] = {
    FtueMainMission0Match1,     FtueMainMission0Match2,      FtueMainMission0Match3,
    FtueMainMission0PowerMove,  FtueIntroNarrativeSequence,  FtueMainMission1Match4,
    FtueMainMission1Match4Tap,  FtueMainMission1Match5,      FtueMainMission1Match5Tap,
    FtueMainMission2Match3Weak, FtueMainMission2Match3Strong};

// Share of the boss's full health. A hit that leaves this much or less counts as one that would
// end the fight before the synergy move.
constexpr float BossHealthKeptForSynergy = 0.25f;

}  // namespace

// Returns the first node of the location that has the step's mission, or null when the location or
// such a node isn't found. A node returned here has the mission, which is why StartBattle uses
// GetMission without a check.
LivingWorldNodeModel* TutorialController::FindNode(const StartBattleTutorialStep& step) const {
    const LivingWorldLocationModel* const location =
        _root->GetBinding<LivingWorldModel>()->GetLocation(step.Location.Uid);
    if (!location) return nullptr;
    const auto nodes = location->GetAllNodesOfType<LivingWorldNodeModel>();
    const auto node =
        std::ranges::find_if(nodes, [&](const auto* each) { return each->GetMission(step.Mission.Uid); });
    return node == nodes.end() ? nullptr : *node;
}

void TutorialController::StartBattle(const StartBattleTutorialStep& step) {
    const auto home = AHomeContext::Current();
    if (!home || !_root->GetBinding<LivingWorldModel>()->GetLocation(step.Location.Uid)) return;

    // When the map has a node for the mission, the battle starts through that node, with the scene
    // and the preparation skipped. Otherwise the mission comes from the database and starts at
    // once with the team that the step brings.
    if (LivingWorldNodeModel* const node = FindNode(step)) {
        _root->GetBinding<LivingWorldService>()->StartMission(
            {.Node = node,
             .Mission = node->GetMission(step.Mission.Uid)->Mission(),
             .FactionUid = std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral)),
             .Type = BattleType::Tutorial,
             .SkipPrebattle = true,
             .SkipNarrativeSequence = true});
    } else if (const auto mission =
                   _root->GetBinding<IDatabaseService>()->Get<MissionData>(step.Mission.Uid)) {
        home->GetBinding<PreBattleService>()->StartFtueBattleImmediate(
            step.Location.Uid, *mission, step.Team, PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero),
            MissionDifficulty::Normal);
    }
    if (step.BlockInputUntilNextStep) BlockInput(true);
}

void TutorialController::OnBattleStarted() {
    // The starting step ends first, so that entering the battle view finds the step after it.
    if (_model->IsInStartBattleStep()) EndCurrentTutorialStep();
    OnEnterView(TutorialViewEnum::BattleView);
}

void TutorialController::OnGridAction() {
    // A move on the grid counts when the overlay is shown and the step asked for a move. Other
    // moves leave the tutorial as it is.
    if (!IsTutorialViewShown() || !RecordCast<ForcedBattleActionTutorialStep>(GetCurrentTutorialStep()))
        return;
    EndCurrentTutorialStep();
    CloseTutorialView();
}

// The player is free once the main tutorial is completed, when there is no step, or when the step
// isn't among the scripted ones. The action runs on each call that finds the player free, not just
// on the change.
void TutorialController::UpdatePlayerIsFreeInBattle() {
    const auto step = GetCurrentTutorialStep();
    _model->PlayerIsFreeInBattle = _model->IsTutorialCompleted(FtueMain) || !step ||
                                   std::ranges::count(ScriptedSteps, UidOf(*step)) == 0;
    if (_model->PlayerIsFreeInBattle) PlayerIsFreeAction();
}

// All three have to hold: the step is reached, the synergy hasn't been used, and the boss is among
// the enemies.
bool TutorialController::IsAtSynergyMoveStep(const BattleModel& battle) const {
    return _model->IsAtStep(FtueMain, FtueMission0Synergy) && !_model->UsedTeamSynergy &&
           std::ranges::any_of(battle.EnemyTeam.All(),
                               [](const auto& enemy) { return enemy->Uid() == EpicMorvokh; });
}

// With 1000 health at most and 400 left, a hit of 150 leaves 250, a share of 0.25, and gives true.
// A hit of 149 leaves 0.251 and gives false. The casts keep the fraction in the division.
bool TutorialController::IsEpicMorvokhGonnaDie(const IBattleCharacterModel& target, int damage) const {
    if (!_model->IsAtStep(FtueMain, FtueMission0Synergy) || target.Uid() != EpicMorvokh) return false;
    return static_cast<float>(target.Health().Current() - damage) /
               static_cast<float>(target.Health().Max()) <=
           BossHealthKeptForSynergy;
}

void TutorialController::ShowNarrativeSequence(const NarrativeSequenceTutorialStep& step) {
    // Scenes play from here at the intro step of the main tutorial. At another step the call does
    // nothing.
    if (!_model->IsAtStep(FtueMain, FtueIntroNarrativeSequence)) return;
    const auto home = AHomeContext::Current();
    // The scene hangs below the home context when there is one, and below the root otherwise.
    const auto scene = (home ? Ref<Context>(home) : _root)->AddChildContext<NarrativeSequenceContext>();
    if (!scene) return;
    // The handler carries the sequence it was made for, so that its end can be matched with the
    // step that is current by then.
    scene->AddSequenceDoneAction(
        {this, [this, sequence = step.NarrativeSequenceUid] { OnNarrativeSequenceDone(sequence); }});
    RuntimeHook::StartCoroutine(scene->GoToNarrativeSequence(
        step.NarrativeSequenceUid,
        NarrativeSequenceTrackingMissionPayload{OrEmpty(step.FriendlyName),
                                                NarrativeSequenceTrackingSceneLocation::PostBattle},
        false));
}

void TutorialController::OnNarrativeSequenceDone(const DataReference& sequence) {
    const auto step = RecordCast<NarrativeSequenceTutorialStep>(GetCurrentTutorialStep());
    // The scene may end when the tutorial has already moved on. Comparing the sequence keeps a
    // late call from ending a different step.
    if (!step || step->NarrativeSequenceUid != sequence) return;
    EndCurrentTutorialStep();
    CloseTutorialView();
    // The view that the scene covered isn't entered anew by itself, so the next step is offered
    // the screen in front. A screen with no tutorial value is passed over.
    if (const auto view = GetCurrentViewAsEnum(_overlay.Screen()); view != TutorialViewEnum::None)
        OnEnterView(view);
}

}  // namespace Havrel
