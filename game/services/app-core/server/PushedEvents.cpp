/*
 * Delivers what the server sends unasked. HandleEvent finds the message type by its id, reads the
 * joined data into one record and passes it to the entries with that id whose owner still lives;
 * the frame update drives the timeouts. Both loops walk a copy of _entries, since listeners and
 * timeout callbacks may register or unregister while they run.
 */
#include "game/services/app-core/server/PushedEvents.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/BattlePassUpdateEvent.h"
#include "data/PvpBattleEndEvent.h"
#include "data/RetrievePvpSeasonalData.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/server/Payloads.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "serialization/interop/TirroSerializerInterop.h"

namespace Havrel {
namespace {

constexpr std::int64_t TimeOutCheckIntervalMS = 2000;
constexpr std::int64_t EventTimeOutMS = 10000;

struct EventKind {
    std::string_view Id;
    const std::type_info& Type;
    std::shared_ptr<const Record> (*Read)(std::string_view json);
};

template <class Message>
EventKind KindOf() {
    return {EventOf<Message>::Name, typeid(Message),
            [](std::string_view json) -> std::shared_ptr<const Record> {
                return TirroSerializerInterop::ReadJson<std::shared_ptr<const Message>>(json);
            }};
}

const EventKind* FindKind(std::string_view id) {
    // A message type has to stand here to be delivered; an id that is not in the list ends in the
    // warning of HandleEvent, even if somebody has registered for it.
    static const EventKind kinds[] = {KindOf<PvpBattleEndEvent>(), KindOf<RetrievePvpSeasonalData>(),
                                      KindOf<BattlePassUpdateEvent>()};
    const auto kind = std::ranges::find(kinds, id, &EventKind::Id);
    return kind == std::end(kinds) ? nullptr : kind;
}

}  // namespace

PushedEvents::PushedEvents() { RuntimeHook::OnUpdate += Bind<&PushedEvents::CheckEventTimeOut>(this); }

void PushedEvents::Register(std::string_view id, Trackable& owner, EventListenerOptions options,
                            std::function<void(const Record&)> listener) {
    // Entries whose owner is gone are skipped by both loops and leave the list here, at the next
    // registration.
    std::erase_if(_entries, [](const auto& entry) { return !entry->Owner; });
    _entries.push_back(std::make_shared<const Entry>(
        Entry{id, &owner, std::move(options), std::move(listener), TimeUtil::GetUtcUnixTimestampMs()}));
}

bool PushedEvents::Unregister(std::string_view id, const Trackable& owner) {
    const auto first = std::ranges::find_if(
        _entries, [&](const auto& entry) { return entry->Id == id && entry->Owner.Get() == &owner; });
    if (first == _entries.end()) return false;
    // One entry goes for a call: an owner that registered twice for the same event has to
    // unregister twice.
    _entries.erase(first);
    return true;
}

void PushedEvents::HandleEvent(std::string_view id, std::span<const std::string> data,
                               const std::optional<ServerError>& error) {
    const EventKind* const kind = FindKind(id);
    if (!kind) return HvLogger::LogHvWarning(fmt::format("Received event with unregistered id: {}", id));
    if (error) {
        return HvLogger::LogError(fmt::format("Server response {} received with error. {} : {}",
                                              TypeName(kind->Type), error->Type,
                                              error->Message.value_or("No Message")));
    }
    try {
        const auto message = kind->Read(JoinPayload(data));
        for (const auto& entry : std::vector(_entries)) {
            if (entry->Id != id || !entry->Owner) continue;
            entry->Listener(*message);
            // Compared by pointer, so a registration that the listener has just made for the same
            // event stays.
            if (entry->Asked.UnregisterOnReceive) std::erase(_entries, entry);
        }
    } catch (const std::exception& failure) {
        HvLogger::LogError(fmt::format("Failed to handle data event for event type: {}. {}",
                                       TypeName(kind->Type), failure.what()));
    }
}

void PushedEvents::CheckEventTimeOut() {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    if (now - _previousTimeoutCheck < TimeOutCheckIntervalMS) return;
    _previousTimeoutCheck = now;
    const auto isOverdue = [&](const auto& entry) {
        // The timestamp stays that of the registration. With checks at 9000, 11000 and 13000 ms,
        // an entry made at 0 is overdue at 11000 and, if it is still in the list, again at 13000.
        return entry->Owner && entry->Asked.OnTimeout && now - entry->RegistrationTimestamp >= EventTimeOutMS;
    };
    if (std::ranges::none_of(_entries, isOverdue)) return;
    for (const auto& entry : std::vector(_entries)) {
        if (!isOverdue(entry)) continue;
        // Erased first, so that a callback that throws is not called again at the next check; the
        // copy keeps the entry alive for the call.
        if (entry->Asked.UnregisterOnReceive) std::erase(_entries, entry);
        entry->Asked.OnTimeout();
    }
}

}  // namespace Havrel
