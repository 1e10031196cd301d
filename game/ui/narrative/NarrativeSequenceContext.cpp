/*
 * Runs one narrative sequence from loading to teardown. `GoToNarrativeSequence` has `LoadContext`
 * bring up the view and the stage, then binds a controller that steps through the lines. The
 * controller reports the end to `OnNarrativeSequenceDone`, which unloads the context, and
 * `OnContextDispose` gives back the cameras and the top bar. `_isBattleNarrativeSequence` selects
 * the view and the stage, so it is set before loading. `_selfDispose` tells the sequence's own end
 * from a disposal by others, which runs no done action.
 */
#include "game/ui/narrative/NarrativeSequenceContext.h"

#include "client-kit/assets/AssetManager.h"
#include "data/NarrativeSequenceData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/narrative/NarrativeSequenceController.h"
#include "game/ui/narrative/NarrativeSequenceScene.h"
#include "game/ui/narrative/NarrativeSequenceView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

// Preloading, loading and disposal share this choice, so the view that is removed is the one that
// was shown.
ViewType ViewTypeFor(bool inBattle) {
    return inBattle ? ViewType::Of<BattleNarrativeSequenceView>() : ViewType::Of<NarrativeSequenceView>();
}

}  // namespace

NarrativeSequenceContext::NarrativeSequenceContext(Context& parent) : Context(parent) {}
NarrativeSequenceContext::~NarrativeSequenceContext() = default;

void NarrativeSequenceContext::Preload(NavigationManager& navigation) {
    for (const bool inBattle : {false, true})
        navigation.PreloadView(ViewTypeFor(inBattle));
}

Routine NarrativeSequenceContext::GoToNarrativeSequence(
    DataReference sequence, std::optional<NarrativeSequenceTrackingMissionPayload> payload, bool inBattle) {
    _isBattleNarrativeSequence = inBattle;
    // Read at disposal, to choose how the camera is reset. Without a payload it is false.
    _inPreBattle =
        !inBattle && payload && payload->SceneLocation == NarrativeSequenceTrackingSceneLocation::PreBattle;
    const auto database = GetBinding<IDatabaseService>();
    const auto data = database->Get<NarrativeSequenceData>(sequence.Uid);
    if (data) co_yield LoadContext();
    // One check covers a missing record, a missing view and a missing stage, because the scene is
    // the last of them to be set. The sequence then ends as if it had been played.
    if (!_narrativeSequenceScene) {
        LiftLoadingScreen();
        co_return OnNarrativeSequenceDone();
    }

    // Bound before the stage has loaded, so the buttons are already heard; the controller ignores
    // them until the first line.
    const auto controller = CreateAndBind<NarrativeSequenceController>(
        this, _narrativeSequenceView, NarrativeSequenceModel(data, std::move(payload)));
    co_yield _narrativeSequenceScene->Initialize(data, database);
    controller->InitializeView();
    LiftLoadingScreen();
    controller->ShowNextDialogue();
}

Routine NarrativeSequenceContext::LoadContext() {
    const auto shown =
        GetBinding<NavigationManager>()->Base::GoToView(ViewTypeFor(_isBattleNarrativeSequence));
    co_yield shown;
    _narrativeSequenceView = shown->Payload().As<NarrativeSequenceView>();
    if (!_narrativeSequenceView) co_return HvLogger::LogError("Null Narrative Sequence View");

    const auto stage = AssetManager::GetAsset<NarrativeSequenceScene>(
        _isBattleNarrativeSequence ? "NarrativeInBattleScene" : "NarrativeScene", "env/narrative");
    co_yield stage;
    if (!stage->Payload()) co_return HvLogger::LogError(stage->FailReason());
    _narrativeSequenceScene = Instantiate(stage->Payload().Get());

    if (const auto canvases = TryGetBinding<CanvasManager>()) {
        // Without a `BattleCamera`, a scene in a battle falls back to the stage's own camera.
        canvases->SetMainCamera(
            _isBattleNarrativeSequence && BattleCamera ? BattleCamera : _narrativeSequenceScene->Camera());
    }
    if (const auto topBar = TryGetBinding<ITopBar>(); topBar && topBar->IsShown()) {
        // Remembered only for a bar that was shown, so that disposal doesn't bring up one that was
        // hidden before.
        _hidesTopBar = true;
        topBar->HideBar();
    }
    co_yield Context::LoadContext();
}

// The first scene of the game follows the first battle, whose loading screen still covers everything.
void NarrativeSequenceContext::LiftLoadingScreen() {
    using namespace StaticDataUids::Tutorial;
    if (!GetBinding<TutorialModel>()->IsAtStep(FtueMain, FtueIntroNarrativeSequence)) return;
    TransitionView& transition = GetBinding<NavigationManager>()->GetTransitionView();
    // Cleared first, so that stopping the transition can't run an action set earlier.
    transition.SetOnLoadDoneAction({});
    transition.StopTransition();
}

void NarrativeSequenceContext::OnNarrativeSequenceDone() {
    // Must precede the unloading, since `OnContextDispose` reads it.
    _selfDispose = true;
    UnloadSelf();
}

void NarrativeSequenceContext::OnContextDispose() {
    if (_narrativeSequenceView) _narrativeSequenceView->Clear();
    if (const auto navigation = TryGetBinding<NavigationManager>()) {
        // The view may not be loaded, as when the sequence's record was missing.
        if (const ViewType view = ViewTypeFor(_isBattleNarrativeSequence);
            navigation->Model().IsViewLoaded(view))
            navigation->RemoveView(view);
    }
    if (_narrativeSequenceScene) {
        const auto canvases = TryGetBinding<CanvasManager>();
        // Before a battle the camera goes back to the default one; otherwise the stage's camera
        // gives way to the previous one.
        if (canvases && _inPreBattle) {
            canvases->ResetToDefault();
        } else if (canvases) {
            canvases->ResetToPrevious(_narrativeSequenceScene->Camera());
        }
        // Comes after the camera's reset, which still reads the stage's camera.
        Destroy(_narrativeSequenceScene->GetGameObject());
    }
    if (const auto topBar = TryGetBinding<ITopBar>(); topBar && _selfDispose && _hidesTopBar)
        topBar->ShowBar();
    // Runs last, so the actions find the cameras and the top bar already given back.
    if (_selfDispose) _sequenceDoneAction();
}

}  // namespace Havrel
