/*
 * Passes the game's calls on to the pipeline's identifiers, sender and status, and tells the
 * session that the game is ready.
 */
#include "sdk/analytics/AnalyticsService.h"

#include "sdk/analytics/upload/AnalyticsSender.h"

namespace Talvera {

void AnalyticsService::AppInitialized() {
    // The identifiers go first: the session may send events during its call, and their ids may
    // already come from the game.
    _pipeline.Ids.AppInitialized();
    _session.AppInitialize();
}

void AnalyticsService::Flush() { _pipeline.Sender.PrepareMessageBox(); }

void AnalyticsService::SetOptimizationEvaluationUuid(const Guid& id) {
    _pipeline.Ids.SetOptimizationEvaluationUuid(id == Guid() ? std::nullopt
                                                             : std::optional(Events::UUID::Create(id)));
}

void AnalyticsService::SetConfigFingerprint(std::optional<std::string> fingerprint) {
    _pipeline.Ids.SetConfigFingerprint(std::move(fingerprint));
}

void AnalyticsService::AddStatusHandler(const Handler<AnalyticsStatus>& handler, StatusTypes types) {
    for (const AnalyticsStatusType type : types)
        _pipeline.Status.On(type) += handler;
    // One call with the status as it stands, however many types were given, even none.
    handler(_pipeline.Status);
}

void AnalyticsService::RemoveStatusHandler(const Handler<AnalyticsStatus>& handler, StatusTypes types) {
    for (const AnalyticsStatusType type : types)
        _pipeline.Status.On(type) -= handler;
}

void AnalyticsService::RemoveIdentifierProvider(ProviderId provider) {
    _pipeline.Ids.Providers().RemoveProvider(provider);
}

}  // namespace Talvera
