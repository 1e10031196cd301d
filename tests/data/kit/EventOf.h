/*
 * Builds a typed live event by the same conversion from ScheduledEvent that FimbrelHelper offers,
 * so that a test only writes the payload. Start and end are in milliseconds, by default ten days
 * apart.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "core/errors/Errors.h"
#include "data/live-events/EventKind.h"
#include "data/live-events/FimbrelHelper.h"
#include "data/live-events/ScheduledEvent.h"
#include "data/time/TimeUtil.h"
#include "serialization/loose/LooseJson.h"
#include "support/bytes/Guid.h"

namespace Havrel {

/// A live event of that class as the server would schedule it, from the JSON of its payload.
template <class T>
std::shared_ptr<const T> EventOf(std::string_view json, std::string trackingId = "campaign/tracking/event",
                                 std::int64_t start = 0, std::int64_t end = 10 * TimeUtil::DaysToMsLong) {
    ScheduledEvent scheduled;
    // The type id comes from a default-constructed T, and value() throws if it is no Guid.
    scheduled.Type = Guid::TryParse(EventKind::Of(T()).TypeId).value();
    scheduled.Name = "test";
    scheduled.Data = ParseJson(json);
    scheduled.Start = start;
    scheduled.End = end;
    scheduled.TrackingId = std::move(trackingId);
    auto event = std::dynamic_pointer_cast<const T>(FimbrelHelper::FromScheduledEvent(scheduled));
    // The cast gives null when the conversion made another class; throwing here lets callers
    // dereference the result unchecked.
    ThrowIfNull(event, "json");
    return event;
}

}  // namespace Havrel
