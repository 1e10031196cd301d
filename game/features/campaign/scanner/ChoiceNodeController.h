#pragma once

#include <memory>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/loop/Coroutine.h"
#include "game/features/campaign/MapController.h"

namespace Havrel {

class ChoiceNode;
class ChoiceNodeModel;
class Context;
class LandmarkView;
class NodeService;
class SectorService;
struct CameraUpdatedEvent;
struct ChoiceNodeActivatedEvent;
struct ChoiceNodeDiscoveryEndedEvent;
struct DuringLoadingTimeEvent;
struct UpdateLocationEvent;

/// Puts what the scanner finds on its landmark, counts its time down, and takes it away when it is won or
/// over.
class ChoiceNodeController final : public MapController {
public:
    ChoiceNodeController(Ref<Context> context, Ref<SectorService> sectorService,
                         Ref<NodeService> nodeService);

private:
    void OnLocationUpdated(const UpdateLocationEvent& event);
    void OnChoiceNodeActivated(const ChoiceNodeActivatedEvent& event);
    void OnChoiceNodeDiscovery(const ChoiceNodeDiscoveryEndedEvent& event);
    void OnLoadingTime(const DuringLoadingTimeEvent& event);
    void OnLoadingTransitionEnded();
    void OnCameraUpdated(const CameraUpdatedEvent& event);
    void OnZoomInCampaignNode();
    void OnZoomOutCampaignNode();

    /// The one that is there already, or a new one. Null when its landmark isn't on the map.
    ChoiceNode* SpawnChoiceMission(ChoiceNodeModel& model);
    Handler<> Unspawning(ChoiceNodeModel& model);
    void UnspawnChoiceMission(ChoiceNodeModel& model);
    LandmarkView* LandmarkOf(const ChoiceNodeModel& model) const;
    Routine DisplayChoiceNodeTimers();

    const Ref<SectorService> _sectorService;
    const Ref<NodeService> _nodeService;
    /// Of the current location.
    std::vector<Ref<ChoiceNodeModel>> _activesNodes;
    std::shared_ptr<Coroutine> _nodeTimerCoroutine;
};

}  // namespace Havrel
