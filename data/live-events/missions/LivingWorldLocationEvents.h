/*
 * Describes two kinds of events that change the campaign's map: one names a whole location, the
 * other carries an object with single nodes, their prerequisites and their missions. Each Fields
 * method hands key and member pairs to a visitor, and the events then pass the same visitor on to
 * their base. As `self` can be const or not, one list of keys can serve both reading and writing.
 */
#pragma once

#include <optional>
#include <vector>

#include "data/database/FimbrelDataReference.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/missions/MissionObject.h"

namespace Havrel {

/// Opens a whole location of the campaign's map.
struct LivingWorldFullLocationEvent : HvFimbrelEvent {
    bool dummyBool = false;
    LivingWorldLocationDataReference Location;

    static void Fields(auto& self, auto&& field) {
        field("dummy", self.dummyBool);
        field("location", self.Location);
        // The visitor is passed as an lvalue, so the base gets the same one, and its keys stand
        // beside those above.
        HvFimbrelEvent::Fields(self, field);
    }
};

struct LivingWorldNodeObject {
    LivingWorldNodeDataReference NodeDataReference;
    std::vector<RequirementObject> Prerequisites;
    std::vector<MissionObject> Missions;

    static void Fields(auto& self, auto&& field) {
        field("node", self.NodeDataReference);
        field("prerequisite", self.Prerequisites);
        field("missions", self.Missions);
    }
};

struct LivingWorldPartialLocationEventObject {
    // The type is qualified because the member takes over its name within the struct.
    Havrel::EventDataReference EventDataReference;
    bool IsMiniCampaign = false;
    std::vector<LivingWorldNodeObject> Nodes;

    static void Fields(auto& self, auto&& field) {
        field("event", self.EventDataReference);
        field("isminicampaign", self.IsMiniCampaign);
        field("nodes", self.Nodes);
    }
};

/// Gives single nodes of the map other missions.
struct LivingWorldPartialLocationEvent : HvFimbrelEvent {
    bool dummyBool = false;
    std::optional<LivingWorldPartialLocationEventObject> Payload;

    static void Fields(auto& self, auto&& field) {
        field("dummy", self.dummyBool);
        field("eventobject", self.Payload);
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
