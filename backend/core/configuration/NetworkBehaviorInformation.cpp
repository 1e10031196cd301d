#include "backend/core/configuration/NetworkBehaviorInformation.h"

#include "backend/core/configuration/Configuration.h"

namespace OvrinNet {

using namespace std::chrono_literals;

namespace {

std::optional<TimeSpan> TimeOr(const Configuration& configuration, std::string_view key,
                               std::optional<TimeSpan> fallback) {
    const auto time = configuration.TryGetTimeSpan(key);
    return time ? time : fallback;
}

template <class Behavior>
Behavior BehaviorOf(const Configuration& configuration, std::string_view key) {
    return static_cast<Behavior>(configuration.TryGetInteger(key).value_or(0));
}

}  // namespace

NetworkBehaviorInformation::NetworkBehaviorInformation(Ref<Configuration> configuration) {
    ReadGameServerSettings(*configuration);
    ReadWebSettings(*configuration);
}

bool NetworkBehaviorInformation::MayQueueOffline(bool isCritical) const noexcept {
    return SfcOfflineQueueing() == SfcOfflineQueueingBehavior::Allowed ||
           (SfcOfflineQueueing() == SfcOfflineQueueingBehavior::CriticalOnly && isCritical);
}

void NetworkBehaviorInformation::ReadGameServerSettings(const Configuration& configuration) {
    SfcTimeout.Update(TimeOr(configuration, "SfcTimeout", configuration.TryGetTimeSpan("Timeout")));
    SfcWaitForTokenTimeout.Update(TimeOr(configuration, "SfcWaitForTokenTimeout", SfcTimeout()));
    SfcKeepAliveTimeout.Update(
        TimeOr(configuration, "SfcKeepAliveTimeout", configuration.TryGetTimeSpan("KeepAliveTimeout")));
    SfcKeepAliveFrequency.Update(TimeOr(configuration, "SfcKeepAliveFrequency", SfcKeepAliveTimeout()));
    SfcRateLimitOffset.Update(configuration.TryGetTimeSpan("SfcRateLimitOffset"));
    SfcNbRetries.Update(configuration.TryGetInteger("SfcNbRetries").value_or(0));

    SfcConnection.Update(BehaviorOf<SfcConnectionBehavior>(configuration, "SfcConnectionBehavior"));
    SfcDisconnection.Update(BehaviorOf<SfcDisconnectionBehavior>(configuration, "SfcDisconnectionBehavior"));
    SfcOfflineQueueing.Update(BehaviorOf<SfcOfflineQueueingBehavior>(configuration, "SfcOfflineQueueing"));

    // Retries would never be made without it.
    const bool impliesRecovery =
        SfcNbRetries() >= 1 && !configuration.RawConfiguration().Find("SfcErrorHandling");
    SfcErrorHandling.Update(impliesRecovery
                                ? SfcErrorHandlingBehavior::AttemptToRecover
                                : BehaviorOf<SfcErrorHandlingBehavior>(configuration, "SfcErrorHandling"));
}

void NetworkBehaviorInformation::ReadWebSettings(const Configuration& configuration) {
    HttpTimeout.Update(TimeOr(configuration, "HttpTimeout", configuration.TryGetTimeSpan("Timeout")));
    HttpTimeToLive.Update(configuration.TryGetTimeSpan("HttpTimeToLive"));
    HttpNbPingRetries.Update(configuration.GetInteger("HttpPingRetries").value_or(3));

    WsConnectTimeout.Update(configuration.TryGetTimeSpan("WsConnectTimeout"));
    WsHandshakeTimeout.Update(configuration.TryGetTimeSpan("WsHandshakeTimeout"));
    WsKeepAliveTimeout.Update(TimeOr(configuration, "WsKeepAliveTimeout", 30s));
    WsCloseTimeout.Update(TimeOr(configuration, "WsCloseTimeout", 10s));
    WsReconnectDelay.Update(TimeOr(configuration, "WsReconnectDelay", 10s));
}

}  // namespace OvrinNet
