/*
 * Turns a loose entry into the schedule's form or into a typed event, and tells what is wrong with
 * one. `KindOf` finds the kind by the entry's "event", and the kind brings the type's id and the
 * means to read and write the data. `CheckEvent` uses both forms: it tests the keys, the kind and
 * the id before it has the event read and judged.
 */
#include "content/reader/EventEntry.h"

#include <algorithm>
#include <fmt/format.h>

#include "content/reader/UnknownKeys.h"
#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "data/live-events/EventKind.h"
#include "data/live-events/FimbrelHelper.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/time/TimeUtil.h"

namespace Havrel {
namespace {

/// Of an event without an end. Some times are kept as seconds in 32 bits.
constexpr std::int64_t VeryLong = 10'000 * TimeUtil::DaysToMsLong;

const EventKind& KindOf(const LooseValue& entry) {
    const auto* const name = entry["event"].If<std::string>();
    for (const EventKind& kind : EventKind::All()) {
        if (name && ShortTypeName(*kind.Class) == *name) return kind;
    }
    throw FormatException(fmt::format("There is no kind of live event \"{}\".", name ? *name : ""));
}

std::string TextOf(const LooseValue& value) {
    const auto* const text = value.If<std::string>();
    return text ? *text : "";
}

}  // namespace

ScheduledEvent ToScheduledEvent(const LooseValue& entry) {
    const std::string id = TextOf(entry["id"]);
    const std::string trackingId = TextOf(entry["trackingId"]);
    // Neither time has to be there: the start falls back to 0, and the end to `VeryLong` after the
    // start.
    const std::int64_t start = entry["start"].ToInteger().value_or(0);
    return {.Type = Guid::TryParse(KindOf(entry).TypeId).value(),
            .Name = id,
            .Data = entry["data"].IsNull() ? LooseMap() : entry["data"],
            .Start = start,
            .End = entry["end"].ToInteger().value_or(start + VeryLong),
            .TrackingId = trackingId.empty() ? fmt::format("sample/{0}/{0}", id) : trackingId};
}

std::shared_ptr<const FimbrelEvent> ReadEvent(const LooseValue& entry) {
    return KindOf(entry).Read(entry["data"]);
}

void CheckEvent(const LooseValue& entry) {
    // The caller has to pass a map.
    for (const auto& [key, value] : *entry.If<LooseMap>()) {
        constexpr std::string_view known[] = {"event", "id", "start", "end", "data", "trackingId"};
        if (std::ranges::count(known, key) == 0)
            throw FormatException(fmt::format("An event has no \"{}\".", key));
    }
    const EventKind& kind = KindOf(entry);
    const ScheduledEvent scheduled = ToScheduledEvent(entry);
    if (scheduled.Name.empty()) throw FormatException("An event needs an \"id\".");
    // The data is read and written again; a key that the kind doesn't know is gone from the second
    // form, and so gives itself away.
    RefuseUnknownKeys(scheduled.Data, kind.Write(*kind.Read(scheduled.Data)), LeftOut::Nothing);

    const auto event = FimbrelHelper::FromScheduledEvent(scheduled);
    // Only events of this class are asked for reasons; others pass.
    const auto* const ours = dynamic_cast<const HvFimbrelEvent*>(event.get());
    if (std::string reasons; ours && !ours->IsValid(reasons)) throw FormatException(reasons);
}

}  // namespace Havrel
