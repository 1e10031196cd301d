/*
 * Sets up the campaign map as a context of its own and takes it down again. LoadContext runs the
 * steps in a fixed order: bindings, model, map container, current location, then the views, and
 * only then is the map shown. If the container or the map is missing, it switches to the main hub
 * instead. _isShown records that loading got as far as showing the map, and the later hooks
 * consult it before they use the controller or stop the framerate analysis.
 */
#include "game/features/campaign/LivingWorldContext.h"

#include "client-kit/assets/AssetManager.h"
#include "client-kit/components/MonoInjector.h"
#include "data/LivingWorldState.h"
#include "data/constants/StaticDataUids.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/campaign/LivingWorldController.h"
#include "game/features/campaign/LivingWorldFtueController.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/campaign/locations/LocationSelectorViewController.h"
#include "game/features/campaign/map/CampaignNodeController.h"
#include "game/features/campaign/map/CampaignNodePathController.h"
#include "game/features/campaign/map/CampaignNodeUnlockTransitionController.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/looks/MapAssets.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/features/campaign/map/sectors/SectorService.h"
#include "game/features/campaign/missions/CampaignDetailedMissionNodePopupView.h"
#include "game/features/campaign/missions/CampaignViewController.h"
#include "game/features/campaign/overlay/LivingWorldView.h"
#include "game/features/campaign/overlay/LivingWorldViewController.h"
#include "game/features/campaign/scanner/ChoiceNodeController.h"
#include "game/features/campaign/scanner/ChoiceNodeView.h"
#include "game/features/campaign/scanner/ChoiceViewController.h"
#include "game/features/campaign/scanner/ScannerViewController.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/ScannerModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/injection/Service.h"

namespace Havrel {

void LivingWorldContext::Preload(NavigationManager& navigation) {
    navigation.PreloadView<LivingWorldView>();
    navigation.PreloadView<CampaignDetailedMissionNodePopupView>();
    navigation.PreloadView<ChoiceNodeView>();
}

Routine LivingWorldContext::LoadContext() {
    RegisterBindings();
    InitializeModel();
    // The bindings must exist by now, and the model has had its chance to unlock a location before
    // LoadCurrentLocation runs below.
    co_yield InitializeMapContainer();
    // InitializeMapContainer reports failure only by leaving the container unbound, hence the
    // lookup that may find nothing.
    const auto container = TryGetBinding<LivingWorldMapContainer>();
    if (container) {
        _livingWorldController = CreateAndBind<LivingWorldController>(Ref<Context>(this), container);
        co_yield _livingWorldController->LoadCurrentLocation();
    }
    // The container is tested first because without it the controller was never created. Leaving
    // here keeps _isShown false, so commands and the end of the loading view have no effect on
    // this context.
    if (!container || !_livingWorldController->HasMap()) {
        GetBinding<IHomeNavigationController>()->SwitchContext(ContextId::MainHub);
        co_return;
    }

    _livingWorldController->ShowBars();
    co_yield GetBinding<ScannerViewController>()->LoadScannerView();
    co_yield GetBinding<LivingWorldViewController>()->LoadAndDisplayView();

    // Raised only after the location and both views have loaded. From here on the controller is
    // certain to exist, which is what the hooks below rely on.
    _isShown = true;
    container->Show();
    container->GetCameraService().AssignContextToCamera();
    _livingWorldController->FocusLocation();
    // Long presses are off during the main tutorial and on otherwise. With the FTUE feature
    // inactive the setting is left as it was.
    if (IsActive(*this, PseudoEnums::Feature::FTUE))
        InteractiveButton::ToggleLongPressEnabled(
            !GetBinding<TutorialModel>()->IsInTutorial(StaticDataUids::Tutorial::FtueMain));
    // Its counterpart is in OnContextDispose, which stops the analysis only if _isShown was
    // raised.
    GetBinding<GraphicsTierController>()->StartFramerateAnalyze(true);
    co_yield Context::LoadContext();
}

void LivingWorldContext::RegisterBindings() {
    // The rows don't follow the order of dependency: ChoiceNodeController names SectorService and
    // NodeService, whose own rows come later. All of this is bound before the map container
    // exists, so none of these rows names it.
    InstantiateInjectAndBind({
        ServiceOf<ScannerViewController, Context, ScannerModel, ScannerService>(),
        ServiceOf<ChoiceNodeController, Context, SectorService, NodeService>(),
        ServiceOf<ChoiceViewController, Context>(),
        ServiceOf<NodeService, Context>(),
        ServiceOf<SectorService, Context, NodeService>(),
        ServiceOf<CampaignNodeController, Context, SectorService, NodeService>(),
        ServiceOf<CampaignViewController, Context>(),
        ServiceOf<LivingWorldViewController, Context>(),
        ServiceOf<LivingWorldFtueController, Context, TutorialModel>(),
        ServiceOf<LocationSelectorViewController, Context>(),
        ServiceOf<CampaignNodePathController, Context, NodeService>(),
        ServiceOf<CampaignNodeUnlockTransitionController, Context, SectorService, NodeService,
                  CampaignNodePathController>(),
    });
}

void LivingWorldContext::InitializeModel() {
    // A new level may have opened something.
    GetBinding<PlayerStateService>()->InvokeUpdate<LivingWorldState>();
    // Comes after the state update, so that the attempt to unlock sees the outcome of that update.
    GetBinding<LivingWorldModel>()->TryUnlockNextLocation();
}

Routine LivingWorldContext::InitializeMapContainer() {
    const auto load =
        AssetManager::GetAsset<LivingWorldMapContainer>(MapContainerPrefabName, LivingWorldBundleName);
    // Gives the frame back until the asset has loaded, so the payload isn't read before the load
    // is done.
    while (!load->IsDone())
        co_yield NextFrame;
    // Nothing has been bound at this point, which is how LoadContext learns that there is no map.
    if (!load->Payload()) {
        HvLogger::LogHvCritical("Null living world map container");
        co_return;
    }
    const Ref<LivingWorldMapContainer> container = MonoInjector::Instantiate(*this, load->Payload().Get());
    container->SetName("LivingWorldMap");
    container->GetGameObject()->SurviveSceneLoads();
    // Hidden before it is bound, as the location and the views still have to load; LoadContext
    // shows it when they are ready.
    container->Hide();
    RegisterBinding(container);
    // The camera service is the container's own, bound by its address, so it can be used only as
    // long as the container exists.
    RegisterBinding<CameraService>(&container->GetCameraService());
}

void LivingWorldContext::OnLoadingViewFinished() {
    // _isShown has to be tested first, since the controller may not exist while it is false.
    // Listeners therefore hear of the end of the transition only when there is a map to see.
    if (_isShown && _livingWorldController->HasMap())
        GetBinding<EventBus>()->Publish(LoadingTransitionEndedEvent{});
}

void LivingWorldContext::ExecuteControllerCommands() {
    // Commands that arrive while the context is still loading are dropped, not kept for later.
    if (_isShown) _livingWorldController->ExecuteControllerCommands();
}

void LivingWorldContext::OnContextDispose() {
    // Only the analysis depends on how far loading got; the two models are told of the end even
    // when the map was never shown.
    if (_isShown) GetBinding<GraphicsTierController>()->StopFramerateAnalyze();
    GetBinding<LivingWorldModel>()->LivingWorldContextDisposed();
    GetBinding<TutorialModel>()->LivingWorldLoaded = false;
}

}  // namespace Havrel
