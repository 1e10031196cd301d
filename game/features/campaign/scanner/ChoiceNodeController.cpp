/*
 * Keeps the nodes of choice missions on the map in step with their models. A location update
 * spawns the visible ones and removes the rest, and discovery, activation and completion then
 * change single nodes through the same spawn and unspawn steps. `_activesNodes` lists the models
 * in play and feeds both the camera rotation and one shared timer routine, which runs until the
 * list is empty. A landmark remembers which model holds it, and that decides whether removing a
 * node may also clear the landmark.
 */
#include "game/features/campaign/scanner/ChoiceNodeController.h"

#include "data/logging/HvLogger.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/nodes/ChoiceNode.h"
#include "game/features/campaign/map/nodes/LandmarkView.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/features/campaign/map/sectors/LivingWorldSector.h"
#include "game/features/campaign/map/sectors/SectorService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/collections/Empty.h"

namespace Havrel {

ChoiceNodeController::ChoiceNodeController(Ref<Context> context, Ref<SectorService> sectorService,
                                           Ref<NodeService> nodeService)
    : MapController(std::move(context)),
      _sectorService(std::move(sectorService)),
      _nodeService(std::move(nodeService)) {
    // Asked once, at construction: without an activated choice mission the controller hears no
    // events for the rest of its life.
    if (!Get<ScannerService>()->HasChoiceMissionActivated()) return;
    Hear(&ChoiceNodeController::OnChoiceNodeDiscovery);
    Hear(&ChoiceNodeController::OnChoiceNodeActivated);
    Hear(&ChoiceNodeController::OnLocationUpdated);
    Hear<LoadingTransitionEndedEvent>(&ChoiceNodeController::OnLoadingTransitionEnded);
    Hear(&ChoiceNodeController::OnLoadingTime);
    Hear(&ChoiceNodeController::OnCameraUpdated);
    Hear<PreZoomInCampaignNodeEvent>(&ChoiceNodeController::OnZoomInCampaignNode);
    Hear<PostZoomOutCampaignNodeEvent>(&ChoiceNodeController::OnZoomOutCampaignNode);
}

void ChoiceNodeController::OnLocationUpdated(const UpdateLocationEvent& event) {
    // Emptied first, since spawning appends without looking for duplicates and the loop below
    // lists each visible model again.
    _activesNodes.clear();
    // Has to come before the loop, which goes by `IsVisible`.
    event.Model->UpdateChoiceNodesStatus();
    // The cast is there because both branches of the conditional must be void, and spawning
    // returns a node.
    for (auto* const model : event.Model->GetAllNodesOfType<ChoiceNodeModel>()) {
        // Landmarks outlast the map, and would go on offering what has ended since it was last open.
        model->IsVisible() ? static_cast<void>(SpawnChoiceMission(*model)) : UnspawnChoiceMission(*model);
    }
}

void ChoiceNodeController::OnChoiceNodeActivated(const ChoiceNodeActivatedEvent& event) {
    // It may be found again while its last time is still on the map.
    UnspawnChoiceMission(*event.Model);
    // Set after the removal, which leaves the model as `Disabled`, and before the spawn, which
    // reads its visibility.
    event.Model->SetStatus(ChoiceNodeStatus::Discovered);
    if (const ChoiceNode* const node = SpawnChoiceMission(*event.Model))
        Get<CameraService>()->FocusOnNode(node, true, CameraTransitionType::Pan, {});
}

// The landmark and the node play their parts separately, so either may be absent without stopping
// the other.
void ChoiceNodeController::OnChoiceNodeDiscovery(const ChoiceNodeDiscoveryEndedEvent& event) {
    event.Model->SetStatus(ChoiceNodeStatus::Active);
    if (auto* const landmark = LandmarkOf(*event.Model)) landmark->PlayChoiceNodeDiscovery();
    if (auto* const node = _nodeService->GetNode<ChoiceNode>(event.Model.Get())) node->PlaySpawnAnimation();
}

void ChoiceNodeController::OnLoadingTime(const DuringLoadingTimeEvent& event) {
    // The event can carry a node of another kind, which gives null here and is left alone.
    const auto model = event.Model.As<ChoiceNodeModel>();
    if (!model || !model->IsVisible()) return;
    const MapNode* const node = _nodeService->GetNode(model.Get());
    if (!node) return HvLogger::LogHvError("Choice Node not found in the livingworld");
    // A jump, where an activation pans to its node.
    Get<CameraService>()->FocusInstantOnNode(node);
}

void ChoiceNodeController::OnLoadingTransitionEnded() {
    const auto model = _world->CurrentNode.As<ChoiceNodeModel>();
    if (!model || !model->IsInTransitionStatus()) return;
    auto* const node = _nodeService->GetNode<ChoiceNode>(model.Get());
    if (!node)
        return HvLogger::LogHvWarning("A choice mission node is not found but it should be on the landmark " +
                                      OrEmpty(model->Data()->SpawnPointUid));
    // The node stays for its animation, and the handler passed along takes it off the map.
    if (model->Status() == ChoiceNodeStatus::JustCompleted) node->PlayCompleteAnimation(Unspawning(*model));
}

void ChoiceNodeController::OnCameraUpdated(const CameraUpdatedEvent& event) {
    // Nodes are turned towards the camera's new transform in the zoomed-out state alone; other
    // states leave their rotation as it was.
    if (event.Transform.State != CameraTransform::eState::ZoomedOut) return;
    for (const auto& model : _activesNodes) {
        if (const auto* const node = _nodeService->GetNode<ChoiceNode>(model.Get()))
            node->UpdateRotation(event.Transform);
    }
}

void ChoiceNodeController::OnZoomInCampaignNode() { _nodeService->ShowAllNodes<ChoiceNode>(false); }

void ChoiceNodeController::OnZoomOutCampaignNode() { _nodeService->ShowAllNodes<ChoiceNode>(true); }

// Reuses a node that is already there and refreshes its timer and landmark. Returns null when the
// model has no landmark at present, and then nothing is listed or started.
ChoiceNode* ChoiceNodeController::SpawnChoiceMission(ChoiceNodeModel& model) {
    LandmarkView* const landmark = LandmarkOf(model);
    if (!landmark) return nullptr;
    ChoiceNode* node = _nodeService->GetNode<ChoiceNode>(&model);
    if (!node) {
        node = &_nodeService->SpawnNode<ChoiceNode>(*landmark->SpawnPoint, model);
        node->Initialize(&model);
        // A node that is new during a zoom in missed the event that hid the others, so it is
        // hidden here. The zoom out shows it with the rest.
        if (CurrentLocation().IsInCampaignView) node->HideNode();
    }
    node->UpdateTimer();
    landmark->Model->ActiveNodeModel = &model;
    if (model.IsVisible()) landmark->UpdateView();

    // Callers clear the list or unspawn the model first, which keeps it from being listed twice.
    _activesNodes.emplace_back(&model);
    // One routine serves all nodes. It ends when the list runs empty, so it may need a new start,
    // and the entry above must be in place first because the routine tests the list before it
    // waits.
    if (!_nodeTimerCoroutine || !_nodeTimerCoroutine->IsRunning())
        _nodeTimerCoroutine = RuntimeHook::StartCoroutine(DisplayChoiceNodeTimers());
    return node;
}

Handler<> ChoiceNodeController::Unspawning(ChoiceNodeModel& model) {
    return {this, [this, leaving = Ref(&model)] { UnspawnChoiceMission(*leaving); }};
}

// Also works for a model that has no node or list entry, as happens on a location update.
void ChoiceNodeController::UnspawnChoiceMission(ChoiceNodeModel& model) {
    model.SetStatus(ChoiceNodeStatus::Disabled);
    std::erase(_activesNodes, Ref(&model));
    _nodeService->UnSpawnNode(model);
    LandmarkView* const landmark = LandmarkOf(model);
    // The landmark may belong to another model by now. If B has taken it over from A, removing A
    // takes away A's node but leaves B's entry and the landmark's look alone.
    if (!landmark || landmark->Model->ActiveNodeModel.Get() != &model) return;
    landmark->Model->ActiveNodeModel = nullptr;
    landmark->PlayChoiceNodeRemoved();
}

// Null when the model's sector isn't found, so callers check before use.
LandmarkView* ChoiceNodeController::LandmarkOf(const ChoiceNodeModel& model) const {
    const LivingWorldSector* const sector = _sectorService->GetSectorForNode(model);
    return sector ? sector->GetLandmarkBySpawnPointUid(OrEmpty(model.Data()->SpawnPointUid)) : nullptr;
}

Routine ChoiceNodeController::DisplayChoiceNodeTimers() {
    while (!_activesNodes.empty()) {
        // The wait lies outside the walk over the list, so nodes can come and go meanwhile without
        // upsetting an iterator. If the last one has gone, the walk does nothing and the loop
        // ends.
        co_yield WaitForSeconds(1);
        for (const auto& model : _activesNodes) {
            auto* const node = _nodeService->GetNode<ChoiceNode>(model.Get());
            if (!node) continue;
            node->UpdateTimer();
            // The handler erases from the list being walked here, so it must not be run before
            // this loop is through.
            if (model->IsExpired()) node->PlayExpireAnimation(Unspawning(*model));
        }
    }
}

}  // namespace Havrel
