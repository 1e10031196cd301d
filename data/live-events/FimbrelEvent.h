#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "data/live-events/TimeTable.h"
#include "data/live-events/payloads/Required.h"

namespace Havrel {

/// Something that the live-ops service has scheduled: a shop tab, a quest, a summon. Those who read it share
/// it as a constant. What stands here comes from the schedule; each kind adds its payload.
struct FimbrelEvent {
    virtual ~FimbrelEvent() = default;

    std::string Name;
    TimeTable Global;  // as planned
    TimeTable Actual;  // for this player
    std::optional<std::int64_t> Acquired;
    std::optional<std::int64_t> SpinUp;
    std::optional<std::int64_t> Decay;
    std::string TrackingId;  // see `GetEventIds`
    std::int64_t Revision = 0;
    std::string TemporalName;

    /// What its kind is for, in the words that authors see.
    std::string_view GetDescription() const;
};

/// Does nothing: for the part of an experiment that gets no event.
struct PlaceboEvent : FimbrelEvent {
    static void Fields(auto& /*self*/, auto&& /*field*/) {}
};

}  // namespace Havrel
