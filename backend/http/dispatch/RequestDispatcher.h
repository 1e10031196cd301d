#pragma once

#include "backend/http/dispatch/HttpRequestManager.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class BackendClock;
class DisabledServices;
class NetworkBehaviorInformation;

/// The one way in for commands to the web services. What comes of a request is returned, not thrown; only
/// mistakes of the caller are.
class RequestDispatcher final : public Trackable {
public:
    struct Options {
        OvrinNet::RateLimitCallback RateLimitCallback{};
        CancellationToken Cancellation{};
        /// Both are the configured ones unless given. `TimeSpan::max()` lives for ever.
        std::optional<TimeSpan> Timeout{};
        std::optional<TimeSpan> TimeToLive{};
    };

    RequestDispatcher(Ref<NetworkBehaviorInformation> behavior, Ref<DisabledServices> disabledServices,
                      Ref<BackendClock> clock);

    /// Of two managers for one route the higher priority stays; a tie is an error.
    void AddSubscriber(std::unique_ptr<HttpRequestManager> manager, int priority = 0);

    // Managers can be found from the first initialization on. Where one is asked for that isn't there, those
    // that try give null, and the others throw an `ArgumentException`.

    std::vector<HttpRequestManager*> GetSubscribers() const;
    HttpRequestManager* TryGetSubscriber(std::string_view name) const;
    HttpRequestManager& GetSubscriber(std::string_view name) const;
    /// The manager of the route, or of the nearest above it.
    HttpRequestManager* TryGetSubscriberForRoute(const Route& route) const;
    HttpRequestManager& GetSubscriberForRoute(const Route& route) const;

    /// Readies the chains for the session that has just begun: all, or those that are `chosen`. Nothing can
    /// be sent before the first time.
    Task<> InitializeSubscriberAsync(const std::function<bool(const HttpRequestManager&)>& chosen = {});

    /// Ends the chains. What is in them is cancelled.
    void Dispose();

    Task<HttpResult> SendAsync(HttpRequest request, Options options);
    Task<HttpResult> SendAsync(HttpRequest request) { return SendAsync(std::move(request), Options()); }

private:
    struct Subscriber {
        std::unique_ptr<HttpRequestManager> Manager;
        int Priority;
    };

    const Ref<NetworkBehaviorInformation> _behavior;
    const Ref<DisabledServices> _disabledServices;
    const Ref<BackendClock> _clock;
    std::vector<Subscriber> _subscribers;
    bool _isInitialized = false;
};

}  // namespace OvrinNet
