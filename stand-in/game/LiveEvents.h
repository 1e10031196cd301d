#pragma once

#include <memory>
#include <vector>

#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/ScheduledEvent.h"
#include "data/time/TimeUtil.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

/// The live events of the content. Their times count from the beginning of the day on which this world was
/// first asked for them, so events end as they would on a real schedule. An entry of `content/live-events/`
/// reads:
///
///     {"event": "MissionEvent", "id": "run:drill", "start": "now:", "end": "now:+7d", "data": {...}}
///
/// Its tracking id is "sample/drill/drill" unless it has a "trackingId", and its name is its id. One without
/// an end stays. When the last of the others is over, they all come again, but for those that had begun
/// before the first day.
class Schedule {
public:
    explicit Schedule(Call& call);

    /// Adds the runs that clients may see by now.
    void GoOn(Call& call);

    /// For a test: adds an entry in that form whose times are numbers, or takes an event off.
    void Add(const LooseValue& entry);
    void Remove(std::string_view id);

    struct Entry {
        ScheduledEvent Scheduled;
        /// Null for one that the client will refuse.
        std::shared_ptr<const HvFimbrelEvent> Event;
    };
    std::vector<Entry> Entries;

private:
    std::int64_t _runBegin;
    std::int64_t _runLength = TimeUtil::DaysToMsLong;
    int _run = 0;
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
