/*
 * Takes in the server's answers about tutorials and turns them into the next thing the player
 * sees. An answer is first written to the player state and the model. TurnToStarted then looks for
 * a tutorial that waits: one that does is queued as a notice and begins when its turn comes, and
 * otherwise the view that is already shown gets another chance to start its step.
 */
#include "game/shell/tutorial/TutorialController.h"

#include "data/LivingWorldState.h"
#include "data/PublicPlayerState.h"
#include "data/QuestsState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/TeamsState.h"
#include "data/TutorialData.h"
#include "data/TutorialGetResponse.h"
#include "data/TutorialNextResponse.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/TutorialStepData.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/shell/tutorial/FtueGameNotice.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/pvp/PvpModel.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {
namespace {

/// The uid of the first tutorial that has started, if any.
std::optional<std::string> FindStarted(const TutorialState& state) {
    const auto section =
        std::ranges::find(state.SectionStates, TutorialActiveStatus::Started, &TutorialStateData::Status);
    if (section == state.SectionStates.end()) return std::nullopt;
    return (*section)->TutorialUid.Uid;
}

}  // namespace

// Asks the server for the state anew and reports whether a tutorial has started there. A missing
// response counts as none.
Task<bool> TutorialController::OnRequirementChanged() {
    if (!_model->IsSwitchedOn()) co_return false;
    const auto response = co_await _requests.GetTutorialState();
    const auto started = response ? FindStarted(*response->TutorialState) : std::nullopt;
    if (started) StartedByRequirementChange(*started);
    co_return started.has_value();
}

// Stores the parts of the player state first, so that whatever follows from the tutorial's end
// already sees them.
void TutorialController::HandleServerResponse(const TutorialNextResponse& response) {
    const auto states = _root->GetBinding<PlayerStateService>();
    states->Set(response.TeamsState);
    states->Set(response.ResourceState);
    states->Set(response.PublicPlayerState);
    states->Set(response.LivingWorldState);
    states->Set(response.RosterState);
    states->Set(response.QuestsState);
    // The server sends that only when the tutorial has ended.
    if (!response.TutorialState) return;

    states->Set(response.TutorialState);
    // The ended tutorial's step is released and the bottom bar is freed before another tutorial is
    // looked for, because WaitingStep holds a shown step back while this flag is set.
    _model->CurrentStepActive = false;
    SetBottomBarInteractableAction(true);
    CrashKeys::SetFtue("");
    if (!FindStarted(*response.TutorialState)) return;
    TurnToStarted();
    NextTutorialAction();
}

void TutorialController::HandleServerResponse(const TutorialGetResponse& response) {
    // Cleared before the early return, so that an answer without a started tutorial also ends the
    // waiting.
    _model->IsGettingStatusRunning = false;
    const auto started = FindStarted(*response.TutorialState);
    if (!started) return;

    const auto states = _root->GetBinding<PlayerStateService>();
    states->Set(response.ResourceState);
    states->Set(response.RosterState);
    if (response.PvpPlayerProfile) _root->GetBinding<PvpModel>()->SetPlayerProfile(response.PvpPlayerProfile);

    const auto tutorial = _model->GetTutorialData(*started);
    // Names the tutorial in crash reports. The name stays empty when the data isn't known.
    CrashKeys::SetFtue(tutorial ? OrEmpty(tutorial->FriendlyName) : "");
    // The player doesn't wait for the server, and may be some steps further on by now.
    UpdateTutorialState(_model->IsInTutorialOrCompleted(*started) ? states->Get<TutorialState>()
                                                                  : response.TutorialState);
}

// The caller may pass the state that the service already holds. Setting it again then changes no
// progress, but the model and the notices are still brought up to date.
void TutorialController::UpdateTutorialState(std::shared_ptr<TutorialState> state) {
    _root->GetBinding<PlayerStateService>()->Set(state);
    _model->ApplyStateData(std::move(state), true);
    GetTutorialAction();
    TurnToStarted();
}

// A waiting tutorial goes through the notice queue and doesn't start here. Without one, the
// current view is entered again, as its step may have become ready while the view was already
// open.
void TutorialController::TurnToStarted() {
    const auto waiting = _model->GetWaitingTutorialStateData();
    waiting ? QueueNotice(*waiting) : OnViewStillShown();
}

// A screen that no step is about covers the town without a word.
void TutorialController::OnViewStillShown() {
    const TutorialViewEnum view = _model->CurrentTutorialView;
    if (view != TutorialViewEnum::MainHubView ||
        _root->GetBinding<NavigationManager>()->IsShown(Landmark::MainHub))
        OnEnterView(view);
}

void TutorialController::QueueNotice(const TutorialStateData& section) {
    const auto tutorial = _model->GetCurrentTutorialData(&section);
    const auto step = _model->GetCurrentTutorialStep(&section);
    // Without a step there is no place to wait for, so nothing is queued.
    if (!step) return;
    // The handler runs when the notice gets its turn, perhaps much later. It therefore holds its
    // own copies of the uid and the view, not references to the data.
    auto notice = FtueGameNotice::Create(*tutorial->NoticeType, step->TutorialView,
                                         {this, [this, uid = UidOf(*tutorial), view = step->TutorialView] {
                                              // The model has to begin the tutorial before the
                                              // view is entered, as entering asks the model for
                                              // the current step.
                                              _model->Begin(uid);
                                              // The hub also turns to the building.
                                              view == TutorialViewEnum::MainHubView
                                                  ? AHomeContext::Current()->OnEnteringMainHub()
                                                  : OnEnterView(view);
                                          }});
    // Create gives null for a notice type outside its table, and such a tutorial is logged and not
    // queued.
    if (!notice) return HvLogger::LogError("Invalid gameNoticeType in TutorialData Uid " + UidOf(*tutorial));
    _root->GetBinding<GameNoticeManager>()->Register(std::move(notice), true);
}

}  // namespace Havrel
