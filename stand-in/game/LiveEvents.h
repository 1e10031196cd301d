#pragma once

#include <memory>
#include <vector>

#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/ScheduledEvent.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

/// The live events of the content. Their times count from the moment at which this world was first asked for
/// them, so events end as they would on a real schedule. An entry of `content/live-events/` reads:
///
///     {"event": "GachaEvent", "id": "basic", "start": "now:-1d", "end": "now:+30d", "data": {...}}
struct Schedule {
    explicit Schedule(Call& call);

    /// For a test: adds an entry in that form whose times are numbers, or takes an event off.
    void Add(const LooseValue& entry);
    void Remove(std::string_view id);

    struct Entry {
        ScheduledEvent Scheduled;
        /// Null for one that the client will refuse.
        std::shared_ptr<const HvFimbrelEvent> Event;
    };
    std::vector<Entry> Entries;
};

Schedule& ScheduleOf(Call& call);

/// As the client will see them.
template <class T>
std::vector<std::shared_ptr<const T>> LiveEvents(Call& call, Temporality temporality = Temporality::Present) {
    std::vector<std::shared_ptr<const T>> found;
    for (const Schedule::Entry& entry : ScheduleOf(call).Entries) {
        auto event = std::dynamic_pointer_cast<const T>(entry.Event);
        if (event && event->IsInThe(temporality)) found.push_back(std::move(event));
    }
    return found;
}

void AddLiveEventCommands(Commands& commands);

}  // namespace StandIn
