/*
 * Lays out the content's live events in runs that follow one another, and answers the client's
 * request for those within a span of time. Other code comes through ScheduleOf, which first
 * appends the runs that are due, so the list grows as time passes.
 */
#include "stand-in/game/LiveEvents.h"

#include <algorithm>

#include "content/reader/EventEntry.h"
#include "content/reader/GameContent.h"
#include "data/live-events/FimbrelHelper.h"
#include "game/services/app-core/live-ops/FimbrelEventFilterRequest.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

constexpr std::int64_t LongestLookAhead = 8 * TimeUtil::DaysToMsLong;

struct Epoch {
    std::int64_t Start = 0;

    FieldTable Fields() { return {{"start", Start}}; }
};

void Filter(Call& call, const FimbrelEventFilterRequest& request, FimbrelEventFilterResponse& response) {
    for (const auto& [scheduled, event] : ScheduleOf(call).Entries) {
        if (scheduled.End >= request.DateStart && scheduled.Start <= request.DateEnd)
            response.Events.push_back({scheduled});
    }
}

}  // namespace

Schedule::Schedule(Call& call) {
    std::int64_t& start = call.Shared<Epoch>().Start;
    if (start == 0) start = call.Now;
    // Rounds down to a whole day: a start at day 2.5 gives day 2.
    _runBegin = start - start % TimeUtil::DaysToMsLong;
    for (const LooseValue& entry : call.Content().LiveEvents(_runBegin)) {
        // An entry without an end can't lengthen the run. The length begins at one day, so it
        // stays positive and the loop in GoOn ends.
        _runLength = std::max(_runLength, entry["end"].ToInteger().value_or(0) - _runBegin);
        Add(entry);
    }
}

void Schedule::GoOn(Call& call) {
    // On day 0 with runs of 7 days, 7 <= 8 adds the second run and 14 <= 8 stops.
    while (_runBegin + _runLength <= call.Now + LongestLookAhead) {
        _runBegin += _runLength;
        for (const LooseValue& entry : call.Content().LiveEvents(_runBegin, ++_run)) {
            if (!entry["end"].IsNull() && entry["start"].ToInteger().value_or(0) >= _runBegin) Add(entry);
        }
    }
}

void Schedule::Add(const LooseValue& entry) {
    ScheduledEvent scheduled = ToScheduledEvent(entry);
    auto event =
        std::dynamic_pointer_cast<const HvFimbrelEvent>(FimbrelHelper::FromScheduledEvent(scheduled));
    // The entry stays without its event: Filter still sends it, LiveEvents passes over it.
    if (std::string errors; event && !event->IsValid(errors)) event = nullptr;
    Entries.push_back({std::move(scheduled), std::move(event)});
}

void Schedule::Remove(std::string_view id) {
    std::erase_if(Entries, [&](const Entry& entry) { return entry.Scheduled.Name == id; });
}

Schedule& ScheduleOf(Call& call) {
    Schedule& schedule = call.World.Derived<Schedule>(call);
    schedule.GoOn(call);
    return schedule;
}

void AddLiveEventCommands(Commands& commands) { commands.Add(Filter); }

}  // namespace StandIn
