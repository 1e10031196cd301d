/*
 * Does the parts of sending that don't depend on the event's type, for the templates of the class.
 * SendEvent has the envelope filled first, then the caller's fields, and passes the encoded bytes
 * to HandOn. The ids of item actions noted there become the PreBalanceUUID of later events.
 */
#include "sdk/analytics/AvroAnalytics.h"

#include "sdk/analytics/settings/AnalyticsPrefs.h"
#include "sdk/analytics/upload/AnalyticsSender.h"
#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/settings/CommonSettings.h"
#include "sdk/events/ItemAction.h"
#include "sdk/events/RoundStart.h"
#include "serialization/loose/LooseJson.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {

constexpr Logger AvroLog(AnalyticsPrefs::EventLogCategory);

std::optional<Events::Game> GameOf(const CommonSettings& common) {
    if (!common.AnalyticsGameName || !common.AnalyticsMarket()) return std::nullopt;
    // By name: the two enumerations number the markets differently.
    return Events::Game{*common.AnalyticsGameName,
                        FromJsonValue<Events::Market>(EnumName(*common.AnalyticsMarket()))};
}

}  // namespace

AvroAnalytics::AvroAnalytics(const CommonSettings& common, const HostCallbacks& callbacks,
                             AnalyticsIdentifiers& ids, AnalyticsSender& sender)
    : _common(common), _callbacks(callbacks), _ids(ids), _sender(sender), _game(GameOf(common)) {}

void AvroAnalytics::FillEnvelope(Events::Envelope& envelope) {
    Assign(envelope.Game, _game, "game");
    envelope.DeviceId = _ids.DeviceId();
    envelope.UserId = _ids.UserId();
    envelope.AppVersion = _common.ApplicationVersion;
    envelope.OptimizationEvaluationUUID = _ids.OptimizationEvaluationUuid();
    envelope.ConfigFingerprint = _ids.ConfigFingerprint();
    envelope.ClientEpochMs = WallClock::NowMs();
    Assign(envelope.SessionUUID, SessionUuid, "sessionUUID");
}

void AvroAnalytics::HandOn(const Events::RecordSchema& schema, const Events::Envelope& event,
                           const std::vector<std::byte>& bytes, bool queue) {
    // The sender comes first: if it throws, the event is neither tracked nor observed. Tracking
    // precedes the observers, so an event that one of them sends in turn finds the item action ids
    // current.
    _sender.SendEvent(schema, bytes, queue);
    const SentEvent sent{schema, event, bytes};
    TrackItemActions(sent);
    Observers(sent);
}

// After item action A, a round start, item action B and a round end, the round end gets A as its
// PreBalanceUUID, while other events after B get B. Before any round start, the first item action
// serves for both.
void AvroAnalytics::TrackItemActions(const SentEvent& event) {
    if (event.As<Events::ItemAction>()) _lastItemActionUuid = event.Envelope.EventUUID;
    if (event.As<Events::RoundStart>() || !_lastItemActionBeforeRoundStartUuid)
        _lastItemActionBeforeRoundStartUuid = _lastItemActionUuid;
}

bool AvroAnalytics::LogsEvents() { return AvroLog.IsLevelEnabled(LogLevel::Debug); }

void AvroAnalytics::LogEvent(const Events::RecordSchema& schema, const LooseValue& event) {
    AvroLog.Debug("{}\n{}", schema.Name, ToIndentedJson(event));
}

void AvroAnalytics::LogDropped(const Events::RecordSchema& schema) {
    // current_exception gives the error only while it is being handled, so this has to be called
    // from the catch block.
    AvroLog.Error(std::current_exception(), "An error occurred serializing a {} event", schema.Name);
}

}  // namespace Talvera
