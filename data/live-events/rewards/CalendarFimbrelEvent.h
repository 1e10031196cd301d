/*
 * Holds the data of a login calendar: a token, conditions and a list of days with their rewards.
 * `Fields` ties the members to their payload keys for SerializationParser, and IsContentValid then
 * judges what was read.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/RewardObject.h"

namespace Havrel {

struct CalendarDayObject {
    // Optional only so that a missing reward can be noticed; a single day without one makes the
    // whole calendar invalid.
    std::optional<RewardObject> Reward;
    bool Special = false;

    static void Fields(auto& self, auto&& field) {
        field("reward", self.Reward);
        field("special", self.Special);
    }
};

/// A reward for each day on which the player logs in.
struct CalendarFimbrelEvent : HvFimbrelEvent {
    // Its id must not be empty for the content to be valid. Prerequisite has the same type but may
    // be absent.
    std::optional<CalendarEventTokenObject> Token;
    std::string TitleLoc;
    std::string CalendarImage;
    std::vector<RequirementObject> Requirements;
    std::optional<CalendarEventTokenObject> Prerequisite;
    int Priority = 0;
    std::vector<CalendarDayObject> DailyRewards;

    bool IsContentValid(std::string& error) const override;

    static void Fields(auto& self, auto&& field) {
        field("token", self.Token);
        field("name", self.TitleLoc);
        field("calendarImage", self.CalendarImage);
        field("requirements", self.Requirements);
        field("prerequisite", self.Prerequisite);
        field("priority", self.Priority);
        field("dailyRewards", self.DailyRewards);
        // Adds the members of the base under the same visitor; without this call they would be
        // left out of the payload.
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
