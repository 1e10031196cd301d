#include "stand-in/game/LiveEvents.h"

#include <algorithm>
#include <fmt/format.h>

#include "content/reader/GameContent.h"
#include "data/live-events/EventKind.h"
#include "data/live-events/FimbrelHelper.h"
#include "game/services/app-core/live-ops/FimbrelEventFilterRequest.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

struct Epoch {
    std::int64_t Start = 0;

    FieldTable Fields() { return {{"start", Start}}; }
};

std::string TextOf(const LooseValue& value, std::string otherwise = {}) {
    return value.Is<std::string>() ? *value.If<std::string>() : std::move(otherwise);
}

Guid TypeOf(const std::string& className) {
    for (const EventKind& kind : EventKind::All()) {
        if (ShortTypeName(*kind.Class) == className) return Guid::TryParse(kind.TypeId).value();
    }
    throw FormatException(fmt::format("There is no live event \"{}\".", className));
}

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
    const std::string id = TextOf(entry["id"]);
    ScheduledEvent scheduled{.Type = TypeOf(TextOf(entry["event"])),
                             .Name = id,
                             .Data = entry["data"].IsNull() ? LooseMap() : entry["data"],
                             .Start = entry["start"].ToInteger().value_or(0),
                             .End = entry["end"].ToInteger().value_or(0),
                             .TrackingId = TextOf(entry["trackingId"], fmt::format("sample/{0}/{0}", id))};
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
