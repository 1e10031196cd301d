/*
 * Draws the paths between the chapters of the current location and keeps them by the Uid of the
 * chapter where they start, so a chapter has at most one path onward. The path objects are
 * borrowed from the map container's pool and go back there before the location changes. Camera
 * updates fade all of them together, while the public methods fade or reveal a single one during
 * an unlock.
 */
#include "game/features/campaign/map/CampaignNodePathController.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/nodes/CampaignNodePath.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/SectorModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

CampaignNodePathController::CampaignNodePathController(Ref<Context> context, Ref<NodeService> nodeService)
    : MapController(std::move(context)), _nodeService(std::move(nodeService)) {
    Hear<PreLocationChangedEvent>(&CampaignNodePathController::ClearPaths);
    Hear(&CampaignNodePathController::OnCameraUpdated);
    Hear<LoadingTransitionEndedEvent>(&CampaignNodePathController::OnLoadingTransitionEnded);
}

void CampaignNodePathController::CreateNodePaths() {
    const auto& sectors = CurrentLocation().Sectors();
    // Looks at neighbours in pairs, so a location with fewer than two sectors gets no path. With
    // three released sectors whose chapters are Completed, Active and neither of the two, the
    // paths 0 to 1 and 1 to 2 are made.
    for (std::size_t next = 1; next < sectors.size(); ++next) {
        CampaignNodeModel* const start = sectors[next - 1]->FirstCampaignNode();
        const CampaignNodeModel* const end = sectors[next]->FirstCampaignNode();
        const bool isOpen = start && (start->Status() == CampaignNodeStatus::Active ||
                                      start->Status() == CampaignNodeStatus::Completed);
        if (isOpen && end && sectors[next]->IsReleased()) CreatePathBetweenNodes(*start, *end);
    }
}

void CampaignNodePathController::CreatePathBetweenNodes(CampaignNodeModel& start,
                                                        const CampaignNodeModel& end) {
    const MapNode* const from = _nodeService->GetNode(&start);
    const MapNode* const to = _nodeService->GetNode(&end);
    // The unlock transition may ask for a path that CreateNodePaths has already made. Checking
    // before anything is taken from the pool keeps a second object from being borrowed for the
    // same start.
    if (!from || !to || _nodePaths.Contains(start.Uid())) return;
    CampaignNodePath& path = Get<LivingWorldMapContainer>()->GetCampaignNodePath();
    path.SetName(fmt::format("CampaignNodeLineRenderer-Node_{}->Node_{}", start.GetCampaignNumber(),
                             end.GetCampaignNumber()));
    path.Initialize(&start, from->GetPosition(), to->GetPosition());
    _nodePaths.Add(start.Uid(), &path);
}

// Looks the path up by its start. A missing one is logged and comes back as null, so the public
// methods skip their effect.
CampaignNodePath* CampaignNodePathController::PathFrom(const CampaignNodeModel& start) const {
    const Ref<CampaignNodePath> path = _nodePaths.TryGet(start.Uid()).value_or(nullptr);
    if (!path)
        HvLogger::LogHvError("Could not retrieve campaign node path for node: " +
                             OrEmpty(start.Data()->FriendlyName));
    return path.Get();
}

void CampaignNodePathController::FadeOutPath(const CampaignNodeModel& start) const {
    // The path stays in the dictionary, merely faded, so a later reveal can still find it.
    if (const auto* const path = PathFrom(start)) path->Fade(0);
}

void CampaignNodePathController::PlayActiveNodePathReveal(const CampaignNodeModel& start) const {
    if (auto* const path = PathFrom(start)) path->PlayPathReveal();
}

void CampaignNodePathController::PlayNextNodePathReveal(const CampaignNodeModel& start) const {
    if (auto* const path = PathFrom(start)) path->PlayAnimation(CampaignPathState::RevealUncompleted);
}

void CampaignNodePathController::FadePath(float ratio) const {
    for (const auto& [uid, path] : _nodePaths)
        path->Fade(ratio);
}

void CampaignNodePathController::OnCameraUpdated(const CameraUpdatedEvent& event) {
    // Updates in the ZoomedOut state leave the paths alone. Otherwise they would overwrite the
    // fade of a path that was hidden to be revealed later.
    if (event.Transform.State != CameraTransform::eState::ZoomedOut) FadePath(event.Transform.ZoomRatio);
}

void CampaignNodePathController::OnLoadingTransitionEnded() {
    // A load can end straight in the campaign view, where the paths between chapters must not
    // show.
    if (CurrentLocation().IsInCampaignView) FadePath(0);
}

void CampaignNodePathController::ClearPaths() {
    // Handed back before the dictionary is cleared, since it holds this class's only record of
    // which paths are in use.
    for (const auto& [uid, path] : _nodePaths)
        Get<LivingWorldMapContainer>()->PoolCampaignNodePath(*path);
    _nodePaths.clear();
}

}  // namespace Havrel
