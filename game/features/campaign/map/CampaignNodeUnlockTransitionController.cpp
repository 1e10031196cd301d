/*
 * Runs the opening of a sector from the server request to the last animation. TryUnlockSector
 * hides the path that leads to it and starts Unlock, which waits for the answer and for a free
 * view. Then the steps follow one another by callbacks: the previous chapter comes to rest, the
 * camera pans along its path, and the sector opens and shows the path onward. The field _opening
 * marks the location for the whole time, which keeps a second request away and the map busy.
 */
#include "game/features/campaign/map/CampaignNodeUnlockTransitionController.h"

#include "data/localization/LocalizationUtil.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/campaign/map/CampaignNodePathController.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/nodes/CampaignNode.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/features/campaign/map/sectors/SectorService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/tracking/channel/EventId.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/navigation/notices/IGameNotice.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/SectorModel.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/LetterCase.h"

namespace Havrel {

CampaignNodeUnlockTransitionController::CampaignNodeUnlockTransitionController(
    Ref<Context> context, Ref<SectorService> sectorService, Ref<NodeService> nodeService,
    Ref<CampaignNodePathController> paths)
    : MapController(std::move(context)),
      _sectorService(std::move(sectorService)),
      _nodeService(std::move(nodeService)),
      _paths(std::move(paths)) {
    Hear<LoadingTransitionEndedEvent>(&CampaignNodeUnlockTransitionController::TryUnlockSector);
    Hear<TryUnlockSectorEvent>(&CampaignNodeUnlockTransitionController::TryUnlockSector);
}

bool CampaignNodeUnlockTransitionController::IsOpeningChapter() const {
    // Busy also when a sector can be unlocked but its request hasn't started yet.
    return _opening == _world->CurrentLocation || CurrentLocation().HasUnlockableSector();
}

void CampaignNodeUnlockTransitionController::TryUnlockSector() {
    const SectorModel* const sector = CurrentLocation().GetUnlockableSector();
    // Both events can arrive while a request or its animation is still running; the mark in
    // _opening stops a second one.
    if (!sector || _opening == _world->CurrentLocation) return;
    // The first sector has none before it: for index 0, ChapterOf(-1) is null, so no path is faded
    // and no end is reported.
    if (const auto* const previous = ChapterOf(sector->Index() - 1)) {
        _paths->FadeOutPath(*previous);
        ReportEndOf(*previous->SectorModel());
    }
    Forget(Unlock(_world->CurrentLocation, sector->Index()));
}

// The tier joins the location's name and the sector's localized name in lower case: "Harbor" and
// "Old Town" would give "harbor_old town".
void CampaignNodeUnlockTransitionController::ReportEndOf(const SectorModel& sector) const {
    Get<GameProgressDi2Analytics>()->SendEvent(
        {.TaskType = Tracked::TaskType::PVE,
         .TaskId = "Campaign",
         .Timeline = Tracked::GameTaskTimeline::End,
         .TierReached = ToLower(LocationName() + "_" + LocalizationUtil::Localize(sector.SectorName()))});
}

Task<> CampaignNodeUnlockTransitionController::Unlock(Ref<LivingWorldLocationModel> location, int index) {
    // Set before the first wait, so that an event during the request already finds it.
    _opening = location;
    const Receipt receipt = co_await Get<LivingWorldService>()->UnlockSector(location->Uid(), index);
    if (receipt.IsDone()) location->IsNewlyUnlockable = false;
    // Behind the film of a new city, or the popup of a level, nobody would see the island appear.
    while (receipt.IsDone() &&
           (Get<GameNoticeManager>()->IsOpen() || Get<NavigationManager>()->Model().CurrentPopup()))
        co_await Delay(0.1f);
    // The player may have left during the waits, so the location is compared again. When the
    // animation does start, _opening stays set until OnSectorUnlockAnimationEnd.
    if (receipt.IsDone() && location == _world->CurrentLocation) co_return PlayUnlockSector(index);
    // Reached when the request failed or the player has left. Another location may have begun its
    // own opening meanwhile, and its mark must stay.
    if (_opening == location) _opening = nullptr;
}

// For index 2, the path from 2 to 3 is made and hidden, sector 1 comes to rest, the camera pans to
// chapter 2 while the path from 1 to 2 appears, and finally sector 2 opens and the path to 3 is
// revealed.
void CampaignNodeUnlockTransitionController::PlayUnlockSector(int index) {
    CampaignNodeModel* const current = ChapterOf(index);
    if (const auto* const next = ChapterOf(index + 1); current && next) {
        _paths->CreatePathBetweenNodes(*current, *next);
        _paths->FadeOutPath(*current);
    }
    const auto* const previous = _nodeService->GetNode<CampaignNode>(ChapterOf(index - 1));
    // With no earlier node to start from, the rest and the pan are left out.
    if (!previous) return UnlockSector(index);
    _sectorService->PlayInactiveSector(index - 1);
    previous->PlayInactiveTransition(
        Then(&CampaignNodeUnlockTransitionController::PanCameraToRevealNewSector, index));
}

void CampaignNodeUnlockTransitionController::PanCameraToRevealNewSector(int index) {
    Get<CameraService>()->FocusOnNode(_nodeService->GetNode(ChapterOf(index)), true,
                                      CameraTransitionType::PanToRevealSector,
                                      Then(&CampaignNodeUnlockTransitionController::UnlockSector, index));
    // Runs alongside the pan. The dereference relies on PlayUnlockSector having found the previous
    // chapter's node before it led here.
    _paths->PlayActiveNodePathReveal(*ChapterOf(index - 1));
}

void CampaignNodeUnlockTransitionController::UnlockSector(int index) {
    _sectorService->PlayUnlockSector(
        index, Bind<&CampaignNodeUnlockTransitionController::OnSectorUnlockAnimationEnd>(this));
    const CampaignNodeModel* const current = ChapterOf(index);
    if (const auto* const node = _nodeService->GetNode<CampaignNode>(current)) node->PlayUnlockTransition();
    if (current && ChapterOf(index + 1)) _paths->PlayNextNodePathReveal(*current);
}

void CampaignNodeUnlockTransitionController::OnSectorUnlockAnimationEnd() {
    // Cleared before the popup and the event, so that neither finds this opening still marked as
    // running.
    _opening = nullptr;
    Get<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::LivingWorldZoomedOut);
    _eventBus->Publish(SectorUnlockedEvent{});
}

// Callers pass index - 1 and index + 1 unchecked. With four sectors, -1 and 4 both give null;
// std::ssize is signed, so the comparison also holds for negative numbers.
CampaignNodeModel* CampaignNodeUnlockTransitionController::ChapterOf(int index) const {
    const auto& sectors = CurrentLocation().Sectors();
    return index >= 0 && index < std::ssize(sectors) && sectors[index]->IsReleased()
               ? sectors[index]->FirstCampaignNode()
               : nullptr;
}

Handler<> CampaignNodeUnlockTransitionController::Then(
    void (CampaignNodeUnlockTransitionController::*step)(int), int index) {
    // The location is captured when the handler is made and compared when it runs, because the
    // index only makes sense among the sectors of that location.
    return {this, [this, step, index, location = _world->CurrentLocation] {
                if (location == _world->CurrentLocation) (this->*step)(index);
            }};
}

}  // namespace Havrel
