#include "backend/http/dispatch/RequestDispatcher.h"

#include <fmt/format.h>

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/time/BackendClock.h"
#include "backend/http/dispatch/LinkedCancellation.h"

namespace OvrinNet {
namespace {

HttpResult Failure(RequestError::Origin origin, RequestErrorReason reason, std::string message) {
    return {nullptr, std::make_shared<RequestError>(std::move(origin), reason, std::move(message))};
}

}  // namespace

RequestDispatcher::RequestDispatcher(Ref<NetworkBehaviorInformation> behavior,
                                     Ref<DisabledServices> disabledServices, Ref<BackendClock> clock)
    : _behavior(std::move(behavior)),
      _disabledServices(std::move(disabledServices)),
      _clock(std::move(clock)) {}

void RequestDispatcher::AddSubscriber(std::unique_ptr<HttpRequestManager> manager, int priority) {
    const auto present = std::ranges::find(_subscribers, &manager->Route(),
                                           [](const Subscriber& other) { return &other.Manager->Route(); });
    if (present == _subscribers.end()) {
        _subscribers.push_back({std::move(manager), priority});
    } else if (present->Priority < priority) {
        *present = {std::move(manager), priority};
    } else if (present->Priority == priority) {
        throw InvalidOperationException(
            fmt::format("\"{}\" and \"{}\" have the same priority. The priority value is \"{}\".",
                        manager->Name(), present->Manager->Name(), priority));
    }
}

std::vector<HttpRequestManager*> RequestDispatcher::GetSubscribers() const {
    if (!_isInitialized) throw InvalidOperationException("The RequestDispatcher was not initialized.");
    std::vector<HttpRequestManager*> managers;
    for (const Subscriber& subscriber : _subscribers)
        managers.push_back(subscriber.Manager.get());
    return managers;
}

HttpRequestManager* RequestDispatcher::TryGetSubscriber(std::string_view name) const {
    if (!_isInitialized) return nullptr;
    const auto subscriber = std::ranges::find(
        _subscribers, name, [](const Subscriber& each) -> const auto& { return each.Manager->Name(); });
    return subscriber == _subscribers.end() ? nullptr : subscriber->Manager.get();
}

HttpRequestManager& RequestDispatcher::GetSubscriber(std::string_view name) const {
    if (HttpRequestManager* manager = TryGetSubscriber(name)) return *manager;
    throw ArgumentException(fmt::format("The subscriber \"{}\" was never registered.", name));
}

HttpRequestManager* RequestDispatcher::TryGetSubscriberForRoute(const Route& route) const {
    if (!_isInitialized) return nullptr;
    for (const Subscriber& subscriber : _subscribers) {
        if (&subscriber.Manager->Route() == &route) return subscriber.Manager.get();
    }
    return route.Parent() ? TryGetSubscriberForRoute(*route.Parent()) : nullptr;
}

HttpRequestManager& RequestDispatcher::GetSubscriberForRoute(const Route& route) const {
    if (HttpRequestManager* manager = TryGetSubscriberForRoute(route)) return *manager;
    throw ArgumentException("Couldn't find a descriptor associated with the route.");
}

Task<> RequestDispatcher::InitializeSubscriberAsync(
    const std::function<bool(const HttpRequestManager&)>& chosen) {
    _isInitialized = true;
    std::vector<Task<>> chains;
    for (const Subscriber& subscriber : _subscribers) {
        if (!chosen || chosen(*subscriber.Manager)) chains.push_back(subscriber.Manager->InitializeAsync());
    }
    return WhenAll(std::move(chains));
}

void RequestDispatcher::Dispose() {
    _isInitialized = false;
    std::exchange(_subscribers, {}).clear();
}

Task<HttpResult> RequestDispatcher::SendAsync(HttpRequest request, Options options) {
    if (!_isInitialized) throw InvalidOperationException("The RequestDispatcher was not initialized");
    if (!request.Route) throw ArgumentException("The request doesn't have a route.", "request");
    if (const Route::Text key = request.Route->Key(); key && _disabledServices->IsDisabled(*key)) {
        co_return Failure({{}, request.Command, request.PrintedBody}, RequestErrorReason::Disabled,
                          fmt::format("The service \"{}\" is disabled.", *key));
    }
    HttpRequestManager* manager = TryGetSubscriberForRoute(*request.Route);
    if (!manager)
        throw InvalidOperationException("Couldn't find a request manager associated with the route.");

    CancellationTokenSource life;
    BackendClock::Timer lifeTimer;
    if (const auto time = options.TimeToLive ? options.TimeToLive : _behavior->HttpTimeToLive();
        time && time != TimeSpan::max())
        lifeTimer = _clock->After(*time, [life]() mutable { life.Cancel(); });
    const LinkedCancellation cancellation(options.Cancellation, life.Token());

    const RequestError::Origin origin = manager->OriginOf(request);
    try {
        co_return co_await manager->SendRequestAsync(
            {.Request = std::move(request),
             .Timeout = options.Timeout ? options.Timeout : _behavior->HttpTimeout(),
             .RateLimitCallback = std::move(options.RateLimitCallback)},
            cancellation.Token());
    } catch (const OperationCanceledException&) {
        co_return life.Token().IsCancellationRequested()
            ? Failure(origin, RequestErrorReason::TimeToLive, "Aborted by time to live.")
            : Failure(origin, RequestErrorReason::Canceled, "Canceled externally.");
    }
}

}  // namespace OvrinNet
