#pragma once

#include "core/life/Ref.h"
#include "game/features/campaign/MapController.h"

namespace Havrel {

class CampaignNodeModel;
class Context;
class LivingWorldNodeModel;
class LivingWorldSector;
class NodeService;
class SectorService;
struct BackOutCampaignViewEvent;
struct CampaignNodePressedEvent;
struct DuringLoadingTimeEvent;

/// Zooms into a chapter when its node is pressed or the player comes back from one of its missions, and out
/// again when he leaves it.
class CampaignNodeController final : public MapController {
public:
    CampaignNodeController(Ref<Context> context, Ref<SectorService> sectorService,
                           Ref<NodeService> nodeService);

    void MoveInstantMapCameraTo(const LivingWorldNodeModel* node) const;

private:
    void OnCampaignNodePressed(const CampaignNodePressedEvent& event);
    void OnZoomOutCampaignNodeEvent(const BackOutCampaignViewEvent& event);
    void OnLoadingTime(const DuringLoadingTimeEvent& event);
    void OnLoadingEnded();

    void ZoomInCampaignNode(CampaignNodeModel& chapter, bool instant);
    void OnZoomInCampaignNodeCompleted() const;
    void ZoomOutCampaignNode(CampaignNodeModel& chapter, bool instant);
    void ZoomOutCampaignNodeCompleted(const CampaignNodeModel& chapter) const;
    /// Null, and reported, when it hasn't loaded.
    LivingWorldSector* SectorOf(const CampaignNodeModel& chapter) const;

    const Ref<SectorService> _sectorService;
    const Ref<NodeService> _nodeService;
};

}  // namespace Havrel
