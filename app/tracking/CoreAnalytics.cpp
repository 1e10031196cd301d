/*
 * Passes reports from lower layers to the analytics facades, which are looked up in the root
 * context at the time of each call. Most methods hand their arguments straight on. The bootstrap
 * event also gains the number of the current start attempt, and the performance report first moves
 * the player's tracked location before it becomes a game progress event.
 */
#include "app/tracking/CoreAnalytics.h"

#include "app/tracking/Di2AnalyticsService.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/services/tracking/facades/GameCustomDi2Analytics.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"

namespace Havrel {

void CoreAnalytics::SendOrQueueBootstrapEvent(std::string_view stepName, int durationMs, bool success) {
    // The attempt number is read from IStartUp when the step is reported, so callers need not pass
    // it.
    _root->GetBinding<GameCustomDi2Analytics>()->SendOrQueueBootstrapEvent(
        stepName, durationMs, success, _root->GetBinding<IStartUp>()->BootstrapAttemptNb());
}

void CoreAnalytics::SendOrQueuePopupGateEvent(std::string_view featureId, std::string_view action,
                                              int value) {
    _root->GetBinding<GameInteractionDi2Analytics>()->SendDi2PopupGateAnalytics(featureId, action, value);
}

void CoreAnalytics::SendOrQueueLongServerCallEvent(std::string_view requestType) {
    _root->GetBinding<GameCustomDi2Analytics>()->SendOrQueueLongServerCallEvent(requestType);
}

void CoreAnalytics::SendEnergyRefillEvent(std::string_view context, std::string_view reason,
                                          const Amounts& deltas) {
    _root->GetBinding<ItemActionDi2Analytics>()->SendEnergyRefillEvent(context, reason, deltas);
}

void CoreAnalytics::SendInitialRewardsEvent(const Amounts& amounts) {
    _root->GetBinding<ItemActionDi2Analytics>()->SendInitialRewardsEvent(amounts);
}

void CoreAnalytics::SendPerformanceData(const PerformanceTrackingMarker& marker, bool fromBootstrap) {
    // The location is updated before the event goes out, because PlayerStateProvider puts it in
    // the player state of the events. This happens for the bootstrap too, although the event's own
    // locations are then left blank.
    _root->GetBinding<Di2AnalyticsService>()->SetCurrentLocation(marker.ToLocation);
    // A load during the bootstrap is sent with empty locations and the subcategory "main_menu";
    // another load keeps both marker locations and is "general". TotalTime stays in milliseconds:
    // a LoadTimeMs of 2500 is sent as 2500.0.
    _root->GetBinding<GameProgressDi2Analytics>()->SendEvent({
        .TaskType = Tracked::TaskType::Other,
        .TaskId = "loading",
        .Timeline = Tracked::GameTaskTimeline::End,
        .FromLocation = fromBootstrap ? "" : marker.FromLocation,
        .ToLocation = fromBootstrap ? "" : marker.ToLocation,
        .Category = "loading",
        .SubCategory = fromBootstrap ? "main_menu" : "general",
        .TotalTime = static_cast<float>(marker.LoadTimeMs),
        .MinDrawcalls = marker.Drawcalls.Min(),
        .AvgDrawcalls = marker.Drawcalls.Avg(),
        .MaxDrawcalls = marker.Drawcalls.Max(),
        .MinFps = marker.Framerate.MinFps,
        .AvgFps = marker.Framerate.AvgFps,
        .MaxFps = marker.Framerate.MaxFps,
        .Memory = marker.MemoryMegabytes,
    });
}

}  // namespace Havrel
