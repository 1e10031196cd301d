/*
 * Loads the main hub and refreshes it on each return. LoadContext brings in the scene and the
 * view, then binds the controller and the offers, which share one hub event. Enter holds what the
 * first entry and later returns have in common, and relies on those bindings being there.
 */
#include "game/shell/home/hub/MainHubContext.h"

#include "client-kit/assets/AssetManager.h"
#include "data/constants/StaticDataUids.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "game/shell/home/hub/HubOffers.h"
#include "game/shell/home/hub/MainHubController.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/commands/DeepLinkManager.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

/// Of those that run, the one that ends first; or null.
std::shared_ptr<const MainHubEvent> ChooseEvent(const FimbrelService& liveEvents) {
    const auto events = liveEvents.GetEvents<MainHubEvent>(Temporality::Present);
    // Of events with the same end, the first in the list is taken. The end iterator means that
    // none is running, which callers receive as null.
    const auto first =
        std::ranges::min_element(events, {}, [](const auto& event) { return event->Global.UtcEndAt(); });
    return first == events.end() ? nullptr : *first;
}

}  // namespace

Routine MainHubContext::LoadContext() {
    const auto tutorial = GetBinding<TutorialModel>();
    if (!tutorial->IsInTutorial()) GetBinding<DeepLinkManager>()->ProcessNewDeepLinks();
    const auto scene = AssetManager::GetAsset<GameObject>("MainHubScene", "views/mainhub");
    co_yield scene;
    ThrowIfNull(scene->Payload(), "scene");
    co_yield GoToAndRegisterView<MainHubView>(this);
    const auto view = GetBinding<MainHubView>();
    _scene = view->AddScene(*this, *scene->Payload()->GetComponent<MainHubScene>());

    const auto hubEvent = ChooseEvent(*GetBinding<FimbrelService>());
    const auto controller = CreateAndBind<MainHubController>(Ref<Context>(this), _scene, hubEvent);
    CreateAndBind<HubOffers>(Ref<Context>(this), view, hubEvent);
    // Has to follow the three bindings above, as Enter fetches the view, the offers and the
    // controller.
    Enter();
    _isLoaded = true;
    InteractiveButton::ToggleLongPressEnabled(!tutorial->IsInTutorial(StaticDataUids::Tutorial::FtueMain));
    controller->Begin();
    co_yield Context::LoadContext();
}

void MainHubContext::OnEnteringMainHub() {
    // While the hub is still loading its bindings may not exist yet, and LoadContext calls Enter
    // itself.
    if (!_isLoaded) return;
    Enter();
    GetBinding<MainHubController>()->OnReturned();
}

void MainHubContext::Enter() {
    const Handler<> openInventory(
        this, [this] { GetBinding<IHomeNavigationController>()->GoTo(HomeScreen::Inventory); });
    // Checked at every entry, so a change in the inventory feature takes effect the next time the
    // player comes back.
    GetBinding<MainHubView>()->SetInventoryAction(
        CheckFeature(*this, PseudoEnums::Feature::Inventory) ? openInventory : Handler<>());
    GetBinding<HubOffers>()->SetupOfferBadges();
    GetBinding<MainHubController>()->OnEnteringMainHub();
}

void MainHubContext::OnContextDispose() {
    if (const auto graphics = TryGetBinding<GraphicsTierController>()) graphics->StopFramerateAnalyze();
    // The scene is null if loading ended before AddScene. The framerate analysis is stopped before
    // this check, so that happens in either case.
    if (!_scene) return;
    if (const auto canvases = TryGetBinding<CanvasManager>()) canvases->ResetToDefault();
    Destroy(_scene->GetGameObject());
}

}  // namespace Havrel
