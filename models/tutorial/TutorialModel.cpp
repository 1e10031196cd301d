/*
 * Tells where the player stands by matching the sections of the held state, each with a status and
 * a step uid, against the tutorials of the database. `Initialize` has to read these before a state
 * is applied, or an open first tutorial counts as lacking and is skipped. Questions about one
 * tutorial go through `StatusOf`, those about the current step through
 * `GetCurrentTutorialStateData`. The moves write the new step uid into the shared section and
 * clear `CurrentStepActive`, so that the new step has to be activated before it can be ended.
 */
#include "models/tutorial/TutorialModel.h"

#include <algorithm>

#include "data/BattleData.h"
#include "data/GameNoticeType.h"
#include "data/LivingWorldLocationData.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/MissionDifficulty.h"
#include "data/StartBattleTutorialStep.h"
#include "data/TutorialActivationTrigger.h"
#include "data/TutorialData.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/features/Features.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

/// The number of steps when there is no such step.
std::size_t IndexOfStep(const TutorialData& tutorial, std::string_view stepUid) {
    const auto found =
        std::ranges::find_if(tutorial.Steps, [&](const auto& step) { return step->Uid == stepUid; });
    return static_cast<std::size_t>(found - tutorial.Steps.begin());
}

/// Whether the design has all that its battles need.
bool HasBattles(const TutorialData& tutorial, const IDatabaseService& database) try {
    // Nothing is kept from these look-ups. A `KeyNotFoundException` from one of them ends in the
    // handler below and makes the answer false, while other exceptions go on to the caller.
    for (const auto& step : tutorial.Steps) {
        const auto start = RecordCast<StartBattleTutorialStep>(step);
        if (!start) continue;
        GetNeededData<LivingWorldLocationData>(start->Location, database);
        const auto mission = GetNeededData<MissionData>(start->Mission, database);
        const DataReference& battle = mission->ContentByDifficulty[MissionDifficulty::Normal]->BattleId;
        BattleDataWrapper(GetNeededData<BattleData>(battle, database), database, BattleType::Tutorial);
    }
    return true;
} catch (const KeyNotFoundException&) {
    HvLogger::LogException(std::current_exception());
    return false;
}

}  // namespace

void TutorialModel::Initialize() { _tutorials = _database->GetAll<TutorialData>(); }

void TutorialModel::ApplyStateData(std::shared_ptr<TutorialState> state, bool fromGet) {
    _state = std::move(state);
    // Once set it stays set: a later state that comes without `fromGet` doesn't clear it.
    FirstGetDone |= fromGet;
    // The player would wait for a battle that never begins, or at results that only a tutorial lets him
    // leave.
    using StaticDataUids::Tutorial::FtueMain;
    const auto first = GetTutorialData(FtueMain);
    // The battles are looked up only while the first tutorial is open, known and switched on.
    // Without a state `IsInOrBeforeTutorial` is false, so the loop below can rely on `_state`.
    if (!IsInOrBeforeTutorial(FtueMain) || (first && IsSwitchedOn() && HasBattles(*first, *_database)))
        return;
    for (const auto& section : _state->SectionStates) {
        // Changes only the state held here. Skipped counts as completed, so `HoldsPlayer` lets the
        // player go.
        if (section->TutorialUid.Uid == FtueMain) section->Status = TutorialActiveStatus::Skipped;
    }
}

bool TutorialModel::IsWaiting(const TutorialStateData& section) const {
    // Only the uid last given to `Begin` is exempt from waiting.
    if (section.Status != TutorialActiveStatus::Started || section.TutorialUid.Uid == _begunUid) return false;
    const auto tutorial = GetTutorialData(section.TutorialUid.Uid);
    // A tutorial that the database lacks, or that names no notice, doesn't wait: once started it
    // is under way.
    return tutorial && tutorial->NoticeType.value_or(GameNoticeType::None) != GameNoticeType::None;
}

bool TutorialModel::IsUnderWay(const TutorialStateData& section) const {
    return section.Status == TutorialActiveStatus::Started && !IsWaiting(section);
}

std::shared_ptr<TutorialStateData> TutorialModel::GetWaitingTutorialStateData() const {
    if (!_state) return nullptr;
    const auto& sections = _state->SectionStates;
    const auto waiting = std::ranges::find_if(sections, [&](const auto& each) { return IsWaiting(*each); });
    return waiting == sections.end() ? nullptr : *waiting;
}

std::optional<TutorialActiveStatus> TutorialModel::StatusOf(std::string_view tutorialUid) const {
    // An empty uid must not match a section whose own uid is empty.
    if (!_state || tutorialUid.empty()) return std::nullopt;
    for (const auto& section : _state->SectionStates) {
        if (section->TutorialUid.Uid == tutorialUid)
            return IsWaiting(*section) ? TutorialActiveStatus::NotStarted : section->Status;
    }
    return std::nullopt;
}

bool TutorialModel::IsSwitchedOn() const {
    const auto feature = PseudoEnumConverter::GetData(PseudoEnums::Feature::FTUE, *_database);
    // A feature that has no record counts as switched off.
    return feature && IsActive(*feature);
}

bool TutorialModel::HoldsPlayer() const {
    // `PlayerIsFreeInBattle` counts only in the battle view. It is true by default, so without the
    // check of the view it would free the player everywhere.
    const bool isFree = CurrentTutorialView == TutorialViewEnum::BattleView && PlayerIsFreeInBattle;
    return !isFree && IsInTutorial(StaticDataUids::Tutorial::FtueMain) && IsSwitchedOn();
}

bool TutorialModel::IsInTutorial() const {
    return _state &&
           std::ranges::any_of(_state->SectionStates, [&](const auto& each) { return IsUnderWay(*each); });
}

bool TutorialModel::IsInTutorial(std::string_view tutorialUid) const {
    return StatusOf(tutorialUid) == TutorialActiveStatus::Started;
}

bool TutorialModel::IsInOrBeforeTutorial(std::string_view tutorialUid) const {
    return IsInTutorial(tutorialUid) || StatusOf(tutorialUid) == TutorialActiveStatus::NotStarted;
}

bool TutorialModel::IsTutorialCompleted(std::string_view tutorialUid) const {
    const auto status = StatusOf(tutorialUid);
    return status == TutorialActiveStatus::Done || status == TutorialActiveStatus::Skipped;
}

bool TutorialModel::IsInTutorialOrCompleted(std::string_view tutorialUid) const {
    return IsInTutorial(tutorialUid) || IsTutorialCompleted(tutorialUid);
}

std::shared_ptr<TutorialStateData> TutorialModel::GetCurrentTutorialStateData() const {
    if (!_state) return nullptr;
    const auto& sections = _state->SectionStates;
    // A single tutorial under way is taken even when its step is unknown. Among several, the step
    // decides: if A stands at an unknown step and B at a known one, B is taken, though A comes
    // first.
    const bool isOnlyOne =
        std::ranges::count_if(sections, [&](const auto& each) { return IsUnderWay(*each); }) == 1;
    for (const auto& section : sections) {
        if (IsUnderWay(*section) && (isOnlyOne || GetCurrentTutorialStep(section.get()))) return section;
    }
    return nullptr;
}

std::shared_ptr<const TutorialData> TutorialModel::GetCurrentTutorialData(
    const TutorialStateData* state) const {
    return state ? GetTutorialData(state->TutorialUid.Uid) : nullptr;
}

std::shared_ptr<const TutorialData> TutorialModel::GetTutorialData(std::string_view tutorialUid) const {
    const auto found =
        std::ranges::find_if(_tutorials, [&](const auto& tutorial) { return tutorial->Uid == tutorialUid; });
    return found == _tutorials.end() ? nullptr : *found;
}

TutorialModel::Step TutorialModel::GetCurrentTutorialStep(const TutorialStateData* state) const {
    if (!state) return nullptr;
    // Searches every tutorial and not just the section's own, so the step found may belong to
    // another one. `GoToNextTutorialStep` and `TurnTo` have to allow for that.
    for (const auto& tutorial : _tutorials) {
        const auto index = IndexOfStep(*tutorial, state->CurrentStepUid.Uid);
        if (index < tutorial->Steps.size()) return tutorial->Steps[index];
    }
    return nullptr;
}

TutorialModel::Step TutorialModel::GetPreviousTutorialStep() const {
    const auto section = GetCurrentTutorialStateData();
    if (!section) return nullptr;
    for (const auto& tutorial : _tutorials) {
        // Starts at 1 because a first step has none before it: there the result is null.
        for (std::size_t index = 1; index < tutorial->Steps.size(); ++index) {
            if (tutorial->Steps[index]->Uid == section->CurrentStepUid.Uid) return tutorial->Steps[index - 1];
        }
    }
    return nullptr;
}

int TutorialModel::GetStepNumber(std::string_view currentStepUid, std::string_view tutorialUid) const {
    const auto tutorial = GetTutorialData(tutorialUid);
    // In a tutorial of four steps the third gives 2 + 1 = 3 and an unknown one 4 + 1 = 5. An
    // unknown tutorial gives 1.
    return tutorial ? static_cast<int>(IndexOfStep(*tutorial, currentStepUid)) + 1 : 1;
}

bool TutorialModel::IsAtStep(std::string_view tutorialUid, std::string_view stepUid) const {
    const auto section = GetCurrentTutorialStateData();
    // Looks at the current section only. When several tutorials are under way, the others are at
    // no step as far as this goes.
    return section && !stepUid.empty() && section->TutorialUid.Uid == tutorialUid &&
           section->CurrentStepUid.Uid == stepUid && GetTutorialData(tutorialUid);
}

bool TutorialModel::IsInTutorialView() const {
    const auto step = GetCurrentTutorialStep();
    if (!step) return false;
    const bool isAboutView = step->ActivationTrigger == TutorialActivationTrigger::EnterView ||
                             step->ActivationTrigger == TutorialActivationTrigger::LeaveView;
    return !isAboutView || step->TutorialView == CurrentTutorialView;
}

bool TutorialModel::IsInStartBattleStep() const {
    return RecordCast<StartBattleTutorialStep>(GetCurrentTutorialStep()) != nullptr;
}

bool TutorialModel::ShouldShowLevelUp() const {
    return !LevelUpPopupShown &&
           IsAtStep(StaticDataUids::Tutorial::FtueMain, StaticDataUids::Tutorial::FtueLevelUpStep);
}

TutorialModel::Step TutorialModel::GoToNextTutorialStep(bool& isTutorialCompleted) {
    isTutorialCompleted = false;
    const auto section = GetCurrentTutorialStateData();
    const auto tutorial = GetCurrentTutorialData(section.get());
    // Null is returned here as well as after the last step; only `isTutorialCompleted` tells the
    // two apart.
    if (!tutorial || !GetCurrentTutorialStep(section.get())) return nullptr;

    // From a step of another tutorial it goes on with the first of its own.
    const auto current = IndexOfStep(*tutorial, section->CurrentStepUid.Uid);
    // With three steps, index 1 leads to 2, and index 2 leads to 3, which is the end. A step from
    // elsewhere has index 3 and leads to 0.
    const auto next = current < tutorial->Steps.size() ? current + 1 : 0;
    if (next == tutorial->Steps.size()) {
        section->Status = TutorialActiveStatus::Done;
        isTutorialCompleted = true;
        return nullptr;
    }
    section->CurrentStepUid.Uid = UidOf(*tutorial->Steps[next]);
    CurrentStepActive = false;
    return tutorial->Steps[next];
}

void TutorialModel::GoBackToPreviousStep() {
    const auto previous = GetPreviousTutorialStep();
    if (!previous) return;
    // A previous step is found only by way of a current section, so that can't be null here.
    GetCurrentTutorialStateData()->CurrentStepUid.Uid = UidOf(*previous);
    CurrentStepActive = false;
}

bool TutorialModel::TurnTo(TutorialViewEnum view) {
    const auto section = GetCurrentTutorialStateData();
    const auto tutorial = GetCurrentTutorialData(section.get());
    if (!tutorial) return false;
    const auto& steps = tutorial->Steps;
    // Compares pointers within this tutorial's own steps. A current step that belongs to another
    // tutorial isn't found, and nothing moves.
    const auto current = std::ranges::find(steps, GetCurrentTutorialStep());
    if (current == steps.end()) return false;

    const auto isSaidHere = [view](const Step& step) {
        return step->ActivationTrigger == TutorialActivationTrigger::EnterView && step->TutorialView == view;
    };
    auto said = current;
    // Goes back from the current step itself and stops at a match, a checkpoint or the first step.
    // The step it stops at is still tested below, so a checkpoint can be the target on the way
    // back.
    while (!isSaidHere(*said) && !(*said)->IsCheckpoint && said != steps.begin())
        --said;
    if (!isSaidHere(*said)) {
        // Ahead it stops at whichever comes first. Say step 0 is a checkpoint, the player is at 1,
        // and 3 is said in this view: the way back ends at 0 without a match, then 2 is passed and
        // 3 is taken. Were 2 a battle said elsewhere, the answer would be false.
        said = std::find_if(current + 1, steps.end(), [&](const Step& step) {
            return step->IsCheckpoint || RecordCast<StartBattleTutorialStep>(step) || isSaidHere(step);
        });
        if (said == steps.end() || (*said)->IsCheckpoint || !isSaidHere(*said)) return false;
    }
    // The current step already fits this view, so it keeps its `CurrentStepActive`.
    if (said == current) return false;
    section->CurrentStepUid.Uid = UidOf(**said);
    CurrentStepActive = false;
    return true;
}

bool TutorialModel::GoBackBeforeBattle() {
    const auto section = GetCurrentTutorialStateData();
    const auto tutorial = GetCurrentTutorialData(section.get());
    if (!tutorial) return false;
    const auto& steps = tutorial->Steps;
    auto step = IndexOfStep(*tutorial, section->CurrentStepUid.Uid);
    bool isAboutBattle = false;
    // Steps back first and looks then, so the step the player is at isn't itself tested, but the
    // checkpoint reached is. With a checkpoint at 2, a battle at 3 and the player at 5, it looks
    // at 4, 3 and 2 and stops there. At a checkpoint, or with a step that isn't in this tutorial,
    // the loop doesn't run and the answer is false.
    while (step > 0 && step < steps.size() && !steps[step]->IsCheckpoint)
        isAboutBattle |= RecordCast<StartBattleTutorialStep>(steps[--step]) != nullptr;
    if (!isAboutBattle) return false;
    section->CurrentStepUid.Uid = UidOf(*steps[step]);
    // The battle will be played anew, so a synergy used in the abandoned one must not count.
    CurrentStepActive = UsedTeamSynergy = false;
    // Outside the battle view `HoldsPlayer` no longer regards the player as free.
    CurrentTutorialView = TutorialViewEnum::None;
    return true;
}

}  // namespace Havrel
