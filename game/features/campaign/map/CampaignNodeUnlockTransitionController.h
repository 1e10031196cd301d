#pragma once

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/features/campaign/MapController.h"

namespace Havrel {

class CampaignNodeModel;
class CampaignNodePathController;
class Context;
class LivingWorldLocationModel;
class NodeService;
class SectorModel;
class SectorService;

/// Asks the server to open the sector that the player has come to, and shows it: the one before comes to
/// rest, the camera follows the way across, the clouds part, and the way onward appears.
class CampaignNodeUnlockTransitionController final : public MapController {
public:
    CampaignNodeUnlockTransitionController(Ref<Context> context, Ref<SectorService> sectorService,
                                           Ref<NodeService> nodeService,
                                           Ref<CampaignNodePathController> paths);

    /// Until it has been shown, the map is busy.
    bool IsOpeningChapter() const;

private:
    void TryUnlockSector();
    Task<> Unlock(Ref<LivingWorldLocationModel> location, int index);
    void ReportEndOf(const SectorModel& sector) const;
    void PlayUnlockSector(int index);
    void PanCameraToRevealNewSector(int index);
    void UnlockSector(int index);
    void OnSectorUnlockAnimationEnd();
    /// Of a released sector of the current location, or null.
    CampaignNodeModel* ChapterOf(int index) const;
    /// Skipped once the player has gone to another location.
    Handler<> Then(void (CampaignNodeUnlockTransitionController::*step)(int), int index);

    const Ref<SectorService> _sectorService;
    const Ref<NodeService> _nodeService;
    const Ref<CampaignNodePathController> _paths;
    /// The location in which one opens, from the request on.
    Ref<LivingWorldLocationModel> _opening;
};

}  // namespace Havrel
