#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "data/MissionDifficulty.h"
#include "game/features/campaign/MapController.h"
#include "game/features/campaign/missions/CampaignDetailedMissionNodePopupView.h"
#include "game/features/campaign/missions/CampaignView.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/navigation/SingleView.h"

namespace Havrel {

class CampaignNodeModel;
class Context;
class LivingWorldMissionModel;
struct AutoWinCompletedEvent;
struct MissionNodePressedEvent;
struct PreZoomInCampaignNodeEvent;

/// Shows an open chapter's head and the popups of its missions, and does what the player asks for on them.
class CampaignViewController final : public MapController, public IDisposable {
public:
    explicit CampaignViewController(Ref<Context> context);

    void Dispose() override;

private:
    /// The map offers no other.
    static constexpr MissionDifficulty Difficulty = MissionDifficulty::Normal;

    void OnPreZoomInCampaignNode(const PreZoomInCampaignNodeEvent& event);
    void ShowCampaignView(const Ref<CampaignNodeModel>& chapter);
    Task<> ClaimReward();
    void OnCampaignViewBackOut();
    void OnZoomOutCampaignedNodeCompleted();

    std::string WhyLocked(const LivingWorldMissionModel& mission) const;
    void OnMissionNodePressed(const MissionNodePressedEvent& event);
    void DisplayMissionNodePopup();
    void OnMissionStarted();
    void OnRefreshWinsPressed();
    void RefreshWins();
    void OnAutoWinCompleted(const AutoWinCompletedEvent& event) { ShowWins(event.RefreshCost); }
    void ShowWins(std::int64_t refreshCost);
    /// None while the mission has no state, or the design no prices.
    std::optional<int> RefreshCost() const;
    void OnMissionPopupClosed();
    void BackoutOfPreBattleView();
    void RedirectToRosterFromMissionPopup();

    SingleView<CampaignView> _campaignView;
    SingleView<CampaignDetailedMissionNodePopupView> _missionView;
    /// That of the popup.
    Ref<LivingWorldMissionModel> _mission;
};

}  // namespace Havrel
