/*
 * Adds to a live event what a list of events needs to show it, rank it and restrict it to some
 * players. It only holds the data and maps it to payload keys; filtering and sorting are left to
 * its readers.
 */
#pragma once

#include <string>
#include <vector>

#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"

namespace Havrel {

/// An event that the event hub lists, the higher priorities first, for players who meet its requirements.
struct HubFimbrelEvent : HvFimbrelEvent {
    std::vector<RequirementObject> Requirements;
    std::string EventNameLoc;
    std::string EventDescriptionLoc;
    std::string EventTagLoc;
    std::string EventRewardLoc;
    std::string EventImage;
    std::string BadgeImage;
    int Priority = 0;

    // The keys belong to the payload format and differ from the members: "tagDescription" fills
    // EventTagLoc. Renaming a member mustn't change its key.
    static void Fields(auto& self, auto&& field) {
        field("requirements", self.Requirements);
        field("eventName", self.EventNameLoc);
        field("eventDescription", self.EventDescriptionLoc);
        field("tagDescription", self.EventTagLoc);
        field("eventReward", self.EventRewardLoc);
        field("eventImage", self.EventImage);
        field("badgeImage", self.BadgeImage);
        field("priority", self.Priority);
        // This `Fields` hides the inherited one, so without the call preview, review and hours
        // would be left out.
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
