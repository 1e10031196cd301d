/*
 * Moves the map between its two levels: the overview with the chapter nodes, and the campaign view
 * of one chapter with its missions. Presses, back-outs and loading events all end in
 * ZoomInCampaignNode or ZoomOutCampaignNode, which set the shared state of the world and the
 * location, drive the camera and swap the nodes that are shown. Events around each move tell the
 * rest of the map how far it has come. The instant form serves the loading time, the other one the
 * player's own steps.
 */
#include "game/features/campaign/map/CampaignNodeController.h"

#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/nodes/CampaignNode.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/features/campaign/map/sectors/LivingWorldSector.h"
#include "game/features/campaign/map/sectors/SectorService.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldNodeModel.h"

namespace Havrel {

CampaignNodeController::CampaignNodeController(Ref<Context> context, Ref<SectorService> sectorService,
                                               Ref<NodeService> nodeService)
    : MapController(std::move(context)),
      _sectorService(std::move(sectorService)),
      _nodeService(std::move(nodeService)) {
    Hear(&CampaignNodeController::OnCampaignNodePressed);
    Hear(&CampaignNodeController::OnZoomOutCampaignNodeEvent);
    Hear(&CampaignNodeController::OnLoadingTime);
    Hear<LoadingTransitionEndedEvent>(&CampaignNodeController::OnLoadingEnded);
}

void CampaignNodeController::MoveInstantMapCameraTo(const LivingWorldNodeModel* node) const {
    Get<CameraService>()->FocusInstantOnNode(_nodeService->GetNode(node));
}

void CampaignNodeController::OnCampaignNodePressed(const CampaignNodePressedEvent& event) {
    // An event without a model is treated like a locked chapter: the player gets the text and
    // nothing moves.
    if (!event.Model || !event.Model->IsPlayable())
        return ShowFloatingText(LocalizationUtil::Localize("IDS_HOME_LOCK_NODE_DESC"));
    // Once a chapter is open, further presses on chapter nodes do nothing.
    if (!CurrentLocation().IsInCampaignView) ZoomInCampaignNode(*event.Model, false);
}

void CampaignNodeController::OnZoomOutCampaignNodeEvent(const BackOutCampaignViewEvent& event) {
    if (event.Model) ZoomOutCampaignNode(*event.Model, false);
}

void CampaignNodeController::OnLoadingTime(const DuringLoadingTimeEvent& event) {
    const auto chapter = event.Model.As<CampaignNodeModel>();
    if (!chapter) return;
    // There is something to see on the overview: a sector that can be opened, or a location that
    // is finished.
    const bool movesOn = CurrentLocation().HasUnlockableSector() || CurrentLocation().IsFullyCompleted();
    // The overview is chosen only if all three conditions hold. A chapter just completed with a
    // sector to unlock and IsInCampaignView false zooms out; the same chapter with
    // IsInCampaignView true, or with nothing left to unlock in an unfinished location, zooms in.
    if (!chapter->IsJustCompleted() || !movesOn || CurrentLocation().IsInCampaignView)
        return ZoomInCampaignNode(*chapter, true);
    ZoomOutCampaignNode(*chapter, true);
    // Sent after the zoom out, so listeners already find IsInCampaignView false.
    _eventBus->Publish(ZoomedOutEntryEvent{});
}

void CampaignNodeController::OnLoadingEnded() {
    const auto chapter = CurrentChapter();
    if (!chapter || !CurrentLocation().IsInCampaignView) return;
    // The instant zoom in passes true here while loading still runs; now that the transition is
    // over, the nodes are updated again with false.
    if (const auto* const sector = SectorOf(*chapter)) sector->UpdateMissionNodes(*chapter, false);
}

void CampaignNodeController::ZoomInCampaignNode(CampaignNodeModel& chapter, bool instant) {
    const LivingWorldSector* const sector = SectorOf(chapter);
    // Without a sector nothing has been changed yet, so the map stays on the level where it was.
    if (!sector) return;
    CurrentLocation().FocusedSector = sector->Model;
    CurrentLocation().IsInCampaignView = true;
    _world->CurrentNode = &chapter;
    // The focused sector, the view flag and the current node are set before this, so that
    // listeners can read the new state from the world.
    _eventBus->Publish(PreZoomInCampaignNodeEvent{&chapter});

    instant ? sector->UpdateMissionNodes(chapter, true) : sector->ZoomOnMissionPath(chapter);
    // The chapter nodes stay hidden until ZoomOutCampaignNodeCompleted shows them again.
    _nodeService->ShowAllNodes<CampaignNode>(false);
    if (instant) {
        MoveInstantMapCameraTo(&chapter);
        OnZoomInCampaignNodeCompleted();
    }
    Get<CameraService>()->ZoomInToSector(*sector, instant,
                                         Bind<&CampaignNodeController::OnZoomInCampaignNodeCompleted>(this));
}

void CampaignNodeController::OnZoomInCampaignNodeCompleted() const {
    _eventBus->Publish(PostZoomInCampaignNodeEvent{CurrentChapter()});
}

void CampaignNodeController::ZoomOutCampaignNode(CampaignNodeModel& chapter, bool instant) {
    if (const auto* const sector = SectorOf(chapter)) {
        // The callback keeps its own Ref to the chapter, as the camera may arrive after this
        // method has returned.
        Get<CameraService>()->ZoomOutToSector(
            *sector, instant, CameraTransitionType::Default,
            {this, [this, left = Ref(&chapter)] { ZoomOutCampaignNodeCompleted(*left); }});
        sector->HideMissionPath();
    }
    // Reset even when the sector wasn't found. In that case the camera doesn't move and
    // ZoomOutCampaignNodeCompleted isn't called.
    _world->LastPlayedNode = nullptr;
    _world->EntryPoint = LivingWorldEntryPoint::CampaignView;
    CurrentLocation().IsInCampaignView = false;
}

void CampaignNodeController::ZoomOutCampaignNodeCompleted(const CampaignNodeModel& chapter) const {
    if (const auto* const node = _nodeService->GetNode<CampaignNode>(&chapter)) {
        node->UpdateAnimationStateAndVisuals();
    } else {
        // A missing node is only logged: the other nodes must still come back, and listeners still
        // wait for the event.
        HvLogger::LogHvError(fmt::format("Dont find campaign node {} in {}", chapter.Uid(), LocationName()));
    }
    _nodeService->ShowAllNodes<CampaignNode>(true);
    _eventBus->Publish(PostZoomOutCampaignNodeEvent{});
}

// Reports the missing sector in one place, so callers need only check for null.
LivingWorldSector* CampaignNodeController::SectorOf(const CampaignNodeModel& chapter) const {
    LivingWorldSector* const sector = _sectorService->GetSectorForNode(chapter);
    if (!sector)
        HvLogger::LogHvError(fmt::format("The sector of campaign node {} is not on the map of {}",
                                         chapter.Uid(), LocationName()));
    return sector;
}

}  // namespace Havrel
