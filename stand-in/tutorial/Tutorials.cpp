/*
 * Moves a player through the tutorials, with one section of state for each. StartNextTutorial
 * starts a tutorial, Activate marks its current step as shown, and Next ends steps, pays for them
 * and, after the last, starts the tutorial that follows. A section goes from NotStarted to Started
 * to Done. SectionOf creates sections on demand, so the other functions needn't care whether a
 * player has one yet.
 */
#include "stand-in/tutorial/Tutorials.h"

#include "data/BaseRewardData.h"
#include "data/FeatureData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldState.h"
#include "data/ResourceState.h"
#include "data/StartBattleTutorialStep.h"
#include "data/TutorialActivateRequest.h"
#include "data/TutorialActivateResponse.h"
#include "data/TutorialData.h"
#include "data/TutorialGetRequest.h"
#include "data/TutorialGetResponse.h"
#include "data/TutorialNextRequest.h"
#include "data/TutorialNextResponse.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/TutorialStepData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/features/Features.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/pvp/Profiles.h"
#include "stand-in/world/Refusal.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

using enum TutorialActiveStatus;

/// A step is played again after a restart, and pays only once.
struct PaidTutorialSteps {
    FieldTable Fields() { return {{"uids", Uids}}; }
    std::vector<std::string> Uids;
};

// A new section stands at the tutorial's first step, so a tutorial must have at least one. The
// reference stays good when further sections are added, because the list holds pointers to them.
TutorialStateData& SectionOf(Call& call, const TutorialData& tutorial) {
    auto& sections = call.Own<TutorialState>().SectionStates;
    for (const auto& section : sections) {
        if (section->TutorialUid.Uid == tutorial.Uid) return *section;
    }
    TutorialStateData& added = *sections.emplace_back(std::make_shared<TutorialStateData>());
    added.TutorialUid.Uid = UidOf(tutorial);
    added.CurrentStepUid.Uid = UidOf(*tutorial.Steps.front());
    added.TutorialVersion = 1;
    return added;
}

auto FindStep(const TutorialData& tutorial, std::string_view stepUid) {
    return std::ranges::find_if(tutorial.Steps, [&](const auto& step) { return step->Uid == stepUid; });
}

void StartNextTutorial(Call& call) {
    const auto tutorials = call.Design().GetAll<TutorialData>();
    bool mayStart = IsActive(*PseudoEnumConverter::GetData(PseudoEnums::Feature::FTUE, call.Design()));
    // The &= has no short circuit, so SectionOf runs for each tutorial and creates what is
    // missing, even when the feature is inactive or a started one has been found.
    for (const auto& tutorial : tutorials)
        mayStart &= SectionOf(call, *tutorial).Status != Started;
    if (!mayStart) return;

    // The order of the design data decides which tutorial comes first when several are due.
    const auto due = std::ranges::find_if(tutorials, [&](const auto& tutorial) {
        return SectionOf(call, *tutorial).Status == NotStarted &&
               AreRequirementsMet(call, tutorial->Requirements);
    });
    if (due != tutorials.end()) SectionOf(call, **due).Status = Started;
}

// A client that has just started shows nothing of the step that it was at.
void GoBackToCheckpoint(Call& call) {
    for (const auto& tutorial : call.Design().GetAll<TutorialData>()) {
        TutorialStateData& section = SectionOf(call, *tutorial);
        if (section.Status != Started) continue;
        auto step = FindStep(*tutorial, section.CurrentStepUid.Uid);
        // Walks back to the nearest checkpoint, or to the first step if there is none. With steps
        // A, B, C and D and checkpoints A and C, a player at D goes to C and one at B to A. An
        // unknown step is found as the end, and the walk starts from there.
        while (step != tutorial->Steps.begin() && (step == tutorial->Steps.end() || !(*step)->IsCheckpoint))
            --step;
        section.CurrentStepUid.Uid = UidOf(**step);
        section.CurrentStepActive = false;
    }
}

std::shared_ptr<const TutorialData> RequireTutorial(Call& call, std::string_view uid) {
    const auto tutorials = call.Design().GetAll<TutorialData>();
    const auto found =
        std::ranges::find_if(tutorials, [&](const auto& tutorial) { return tutorial->Uid == uid; });
    // A finished tutorial passes too, so that a repeated request for its last step still gets an
    // answer.
    Require(found != tutorials.end() && SectionOf(call, **found).Status != NotStarted, "TutorialNotStarted");
    return *found;
}

void PayStep(Call& call, const std::string& stepUid, TutorialNextResponse& response) {
    auto& paid = call.Own<PaidTutorialSteps>().Uids;
    for (const auto& reward : call.Design().GetAll<BaseRewardData>()) {
        // Step "s1" is paid by the reward "reward-s1". The list of paid steps is searched anew for
        // each reward, so a second one with the same uid would find the step already paid.
        if (reward->Uid != "reward-" + stepUid || std::ranges::count(paid, stepUid) > 0) continue;
        paid.push_back(stepUid);
        Wallet(call, response).Grant(*reward, true);
        response.ResourceState = Snapshot<ResourceState>(call);
    }
}

// The script leads straight to the first chapter, without waiting for its sector to open.
void OpenFirstSector(Call& call, const StartBattleTutorialStep& step, TutorialNextResponse& response) {
    const auto location = LocationStateOf(call, step.Location.Uid);
    // A negative index means that no sector is open yet. Progress that the player has already made
    // is left alone, and the state is sent only when it has changed.
    if (location->CurrentSectorIndex >= 0) return;
    location->CurrentSectorIndex = 0;
    response.LivingWorldState = Snapshot<LivingWorldState>(call);
}

void Activate(Call& call, const TutorialActivateRequest& request, TutorialActivateResponse& response) {
    TutorialStateData& section = SectionOf(call, *RequireTutorial(call, request.TutorialId));
    // For a finished tutorial this changes nothing, and the client just gets the state.
    if (section.Status == Started) section.CurrentStepActive = true;
    response.TutorialState = Snapshot<TutorialState>(call);
}

// The client keeps only its last request, so earlier steps may have been lost on the way; and it repeats that
// one, which then lies behind.
void Next(Call& call, const TutorialNextRequest& request, TutorialNextResponse& response) {
    const auto tutorial = RequireTutorial(call, request.TutorialId);
    TutorialStateData& section = SectionOf(call, *tutorial);
    const auto ended = FindStep(*tutorial, request.CurrentStepId);
    Require(ended != tutorial->Steps.end(), "InvalidTutorialStep");

    // With steps A to D and the player at B, a request that ends C pays B and C and moves on to D.
    // If it is repeated, D lies behind C in the list, so the block is skipped. An unknown current
    // step is found as the end and is skipped likewise.
    if (auto step = FindStep(*tutorial, section.CurrentStepUid.Uid);
        section.Status == Started && step <= ended) {
        for (; step <= ended; ++step) {
            PayStep(call, UidOf(**step), response);
            if (const auto battle = RecordCast<StartBattleTutorialStep>(*step))
                OpenFirstSector(call, *battle, response);
        }
        section.CurrentStepActive = false;
        // After the last step there is no next one to point at, so the section stays at the last
        // and its status tells that it is over.
        section.CurrentStepUid.Uid = UidOf(**std::min(step, tutorial->Steps.end() - 1));
        if (step == tutorial->Steps.end()) section.Status = Done;
    }
    // With the state, the client would take the step that it shows by now as not begun.
    if (section.Status != Done) return;
    // A repeat of the last step gets here as well. It starts nothing more if a tutorial is already
    // running.
    StartNextTutorial(call);
    response.TutorialState = Snapshot<TutorialState>(call);
}

void Get(Call& call, const TutorialGetRequest&, TutorialGetResponse& response) {
    // Requirements may have been met since the last attempt, so asking for the state can also
    // start a tutorial.
    StartNextTutorial(call);
    response.TutorialState = Snapshot<TutorialState>(call);
    // At start-up the arena was closed to the player, so the client has no profile yet.
    const bool leadsToTheArena =
        std::ranges::any_of(response.TutorialState->SectionStates, [](const auto& section) {
            return section->TutorialUid.Uid == StaticDataUids::Tutorial::FtuePvp &&
                   section->Status == Started;
        });
    if (leadsToTheArena) response.PvpPlayerProfile = PvpProfileOf(call, call.AccountId);
}

}  // namespace

void CompleteTutorials(Call& call, std::span<const std::string_view> except) {
    // Starting from an empty list puts each section back at its first step, including those that
    // stay NotStarted. The record of paid steps is kept.
    call.Own<TutorialState>().SectionStates.clear();
    for (const auto& tutorial : call.Design().GetAll<TutorialData>())
        SectionOf(call, *tutorial).Status =
            std::ranges::count(except, UidOf(*tutorial)) > 0 ? NotStarted : Done;
}

void AddTutorialCommands(Commands& commands) {
    commands.OnNewAccount.push_back([](Call& call) {
        if (call.World.Content) StartNextTutorial(call);
    });
    commands.BeforePlayerState.push_back(GoBackToCheckpoint);
    commands.Add(Activate);
    commands.Add(Next);
    commands.Add(Get);
}

}  // namespace StandIn
