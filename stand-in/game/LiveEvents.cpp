#include "stand-in/game/LiveEvents.h"

#include <algorithm>

#include "content/reader/EventEntry.h"
#include "content/reader/GameContent.h"
#include "data/live-events/FimbrelHelper.h"
#include "game/services/app-core/live-ops/FimbrelEventFilterRequest.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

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
    for (const LooseValue& entry : call.Content().LiveEvents(start))
        Add(entry);
}

void Schedule::Add(const LooseValue& entry) {
    ScheduledEvent scheduled = ToScheduledEvent(entry);
    auto event =
        std::dynamic_pointer_cast<const HvFimbrelEvent>(FimbrelHelper::FromScheduledEvent(scheduled));
    if (std::string errors; event && !event->IsValid(errors)) event = nullptr;
    Entries.push_back({std::move(scheduled), std::move(event)});
}

void Schedule::Remove(std::string_view id) {
    std::erase_if(Entries, [&](const Entry& entry) { return entry.Scheduled.Name == id; });
}

Schedule& ScheduleOf(Call& call) { return call.World.Derived<Schedule>(call); }

void AddLiveEventCommands(Commands& commands) { commands.Add(Filter); }

}  // namespace StandIn
