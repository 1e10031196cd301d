#pragma once

#include "sdk/analytics/AnalyticsSession.h"
#include "sdk/analytics/EventBuilder.h"
#include "sdk/events/DeepLink.h"

namespace Talvera {

namespace Events {
struct UserGift;
}

/// What a game reports through. Once a call that sends has returned, the event reaches the collector even if
/// the process dies. Nothing that sends throws. For the main thread.
class AnalyticsService final : public Trackable {
public:
    using StatusTypes = std::span<const AnalyticsStatusType>;

    AnalyticsService(AnalyticsSession::Pipeline pipeline, AnalyticsSession& session)
        : _pipeline(pipeline), _session(session) {}

    /// Sends the event as it is, so that lists and maps which aren't set go as absent. The envelope, but for
    /// its custom data, and fields like `PlayerState` and `Balances` are filled here.
    template <GameEvent T>
    Events::UUID Send(T event) {
        return _pipeline.Avro.Send(event);
    }

    template <GameEvent T>
    EventBuilder<T> Builder(T event = {}) {
        return {_pipeline.Avro, std::move(event)};
    }

    /// For a link that the player has opened.
    EventBuilder<Events::DeepLink> DeepLinkEventBuilder(std::string linkId, const Events::UUID& invocation,
                                                        Events::DeepLinkExecutionResult result) {
        return Builder(Events::DeepLink{.LinkId = std::move(linkId),
                                        .LinkInvocationUUID = invocation,
                                        .ExecutionResult = result,
                                        .InteractionType = Events::DeepLinkInteractionType::Open});
    }

    /// A record for inside an event, as a builder makes it: with all its lists and maps there. A gift gets
    /// the player as its giver.
    template <Events::AvroRecord T>
    T Build(T value = {}) {
        if constexpr (std::same_as<T, Events::UserGift>) value.UserId = _pipeline.Ids.UserId();
        return Events::WithCollections(std::move(value));
    }

    /// The game is ready to answer its callbacks. To be called after every `Init`.
    void AppInitialized();
    /// Posts what is queued without waiting for the timers.
    void Flush();
    Events::UUID SessionUuid() const { return *_pipeline.Avro.SessionUuid; }

    // Every later event carries these two, in later runs as well. The empty GUID stands for none.
    void SetOptimizationEvaluationUuid(const Guid& id);
    void SetConfigFingerprint(std::optional<std::string> fingerprint);

    /// The handler is also called at once.
    void AddStatusHandler(const Handler<AnalyticsStatus>& handler,
                          StatusTypes types = AnalyticsStatus::AllNotifications);
    void RemoveStatusHandler(const Handler<AnalyticsStatus>& handler,
                             StatusTypes types = AnalyticsStatus::AllNotifications);

    void AddEventObserver(Handler<SentEvent> observer) { _pipeline.Avro.Observers += std::move(observer); }
    void RemoveEventObserver(const Handler<SentEvent>& observer) { _pipeline.Avro.Observers -= observer; }

    /// One of a map, of a single pair or of a future map. An event for which that isn't there at once goes
    /// without.
    template <std::invocable Provider>
    ProviderId AddIdentifierProvider(Provider provider) {
        return _pipeline.Ids.Providers().AddProvider(std::move(provider));
    }
    void RemoveIdentifierProvider(ProviderId provider);

private:
    const AnalyticsSession::Pipeline _pipeline;
    AnalyticsSession& _session;
};

}  // namespace Talvera
