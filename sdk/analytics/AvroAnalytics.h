#pragma once

#include "sdk/analytics/AnalyticsIdentifiers.h"
#include "sdk/analytics/SentEvent.h"
#include "sdk/analytics/records/AvroEncoder.h"
#include "sdk/analytics/records/RecordJson.h"

namespace Talvera {

class AnalyticsSender;
class CommonSettings;

namespace Events {
struct RoundEnd;
}

/// The one way in for every event: fills what the SDK knows, encodes, stores, and tells the observers.
class AvroAnalytics final : public Trackable {
public:
    AvroAnalytics(const CommonSettings& common, const HostCallbacks& callbacks, AnalyticsIdentifiers& ids,
                  AnalyticsSender& sender);

    /// An event that can't be made is logged and dropped; it has an id all the same.
    template <EnvelopedEvent T>
    Events::UUID SendEvent(T& event, const std::function<void()>& fill, bool queue = true) {
        event.EventUUID = Events::UUID::Create();
        try {
            FillEnvelope(event);
            fill();
            if (LogsEvents()) LogEvent(T::Schema, Events::ToLooseValue(event));
            HandOn(T::Schema, event, Events::Serialize(event), queue);
        } catch (...) {
            LogDropped(T::Schema);
        }
        return event.EventUUID;
    }

    /// Sets the fields that come from the SDK and the game's callbacks, in whichever event has them.
    template <EnvelopedEvent T>
    void FillContext(T& event, const AnalyticsCallbacks& game) {
        if constexpr (requires { event.Identifiers; }) event.Identifiers = _ids.Identifiers();
        if constexpr (requires { event.PlayerState; }) event.PlayerState = game.PlayerState();
        if constexpr (requires { event.Balances; }) Assign(event.Balances, game.GameBalances(), "balances");
        if constexpr (requires { event.OpenMethod; }) event.OpenMethod = game.OpenMethod();
        if constexpr (requires { event.OpenInfo; }) event.OpenInfo = game.OpenInfo();
        if constexpr (requires { event.PushNotificationToken; })
            event.PushNotificationToken = game.DeviceToken();
        if constexpr (requires { event.AdvertisingId; }) event.AdvertisingId = _ids.AdvertisingId();
        if constexpr (requires { event.PreBalanceUUID; }) {
            Assign(
                event.PreBalanceUUID,
                std::same_as<T, Events::RoundEnd> ? _lastItemActionBeforeRoundStartUuid : _lastItemActionUuid,
                "preBalanceUUID");
        }
    }

    /// The event as it is, with its envelope and its context.
    template <EnvelopedEvent T>
    Events::UUID Send(T& event, bool queue = true) {
        return SendEvent(
            event, [&] { FillContext(event, *_callbacks); }, queue);
    }

    /// None before the first session.
    std::optional<Events::UUID> SessionUuid;
    Event<SentEvent> Observers;

private:
    /// A field that the schema requires refuses an absent value.
    template <class Field, class Value>
    static void Assign(Field& field, std::optional<Value> value, const char* name) {
        if constexpr (std::same_as<Field, Value>) {
            ThrowIfNull(value, name);
            field = std::move(*value);
        } else {
            field = std::move(value);
        }
    }

    void FillEnvelope(Events::Envelope& envelope);
    void HandOn(const Events::RecordSchema& schema, const Events::Envelope& event,
                const std::vector<std::byte>& bytes, bool queue);
    void TrackItemActions(const SentEvent& event);
    static bool LogsEvents();
    static void LogEvent(const Events::RecordSchema& schema, const LooseValue& event);
    static void LogDropped(const Events::RecordSchema& schema);

    const CommonSettings& _common;
    const HostCallbacks& _callbacks;
    AnalyticsIdentifiers& _ids;
    AnalyticsSender& _sender;
    const std::optional<Events::Game> _game;
    std::optional<Events::UUID> _lastItemActionUuid;
    std::optional<Events::UUID> _lastItemActionBeforeRoundStartUuid;
};

}  // namespace Talvera
