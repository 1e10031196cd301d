#pragma once

#include <memory>

#include "data/live-events/ScheduledEvent.h"

namespace Havrel {

struct FimbrelEvent;

/// An entry of `live-events/`, whose times are numbers, as the schedule lists it. Without an end it lasts.
/// Its tracking id is "sample/basic/basic" for the id "basic", unless it has one of its own. Throws a
/// FormatException for a kind of event that doesn't exist.
ScheduledEvent ToScheduledEvent(const LooseValue& entry);

/// As clients have it, but for its times.
std::shared_ptr<const FimbrelEvent> ReadEvent(const LooseValue& entry);

/// Throws an exception that says why, if clients would pass over the event or over any of its keys.
void CheckEvent(const LooseValue& entry);

}  // namespace Havrel
