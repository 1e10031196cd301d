#pragma once

#include <string>

#include "core/life/Ref.h"
#include "game/features/campaign/MapController.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class CampaignNodeModel;
class CampaignNodePath;
class Context;
class NodeService;
struct CameraUpdatedEvent;

/// Keeps the ways from chapter to chapter, each by the chapter that it begins at. They fade as the camera
/// zooms in.
class CampaignNodePathController final : public MapController {
public:
    CampaignNodePathController(Ref<Context> context, Ref<NodeService> nodeService);

    /// From each open chapter of the current location to the next, if that is released.
    void CreateNodePaths();
    /// Nothing happens where there is one, or where a chapter has no node.
    void CreatePathBetweenNodes(CampaignNodeModel& start, const CampaignNodeModel& end);

    // A path that is missing is reported.
    void FadeOutPath(const CampaignNodeModel& start) const;
    void PlayActiveNodePathReveal(const CampaignNodeModel& start) const;
    void PlayNextNodePathReveal(const CampaignNodeModel& start) const;

private:
    CampaignNodePath* PathFrom(const CampaignNodeModel& start) const;
    void FadePath(float ratio) const;
    void OnCameraUpdated(const CameraUpdatedEvent& event);
    void OnLoadingTransitionEnded();
    void ClearPaths();

    const Ref<NodeService> _nodeService;
    OrderedDictionary<std::string, Ref<CampaignNodePath>> _nodePaths;
};

}  // namespace Havrel
