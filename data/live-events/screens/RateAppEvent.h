/*
 * Holds the settings of a request to rate the game, with its rewards and the battles that can set
 * it off. In both structs, Fields hands each data key and its member to the caller's visitor. The
 * event visits its own members first and then those of its base.
 */
#pragma once

#include <vector>

#include "data/database/FimbrelDataReference.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RewardObject.h"

namespace Havrel {

/// The battle after which the player is asked.
struct RateAppTriggerObject {
    LivingWorldNodeDataReference Node;
    // No position in a list is -1, so an index that was never set can't be mistaken for the first
    // mission, 0.
    int NodeMissionIndex = -1;
    bool CanTriggerAny = false;
    bool UseInapp = false;
    bool TriggerOnAndroid = true;
    bool TriggerOniOS = true;

    static void Fields(auto& self, auto&& field) {
        field("node", self.Node);
        field("nodeMissionIndex", self.NodeMissionIndex);
        field("canTriggerAny", self.CanTriggerAny);
        field("useInapp", self.UseInapp);
        field("androidSupported", self.TriggerOnAndroid);
        field("iosSupported", self.TriggerOniOS);
    }
};

/// Asks the player to rate the game.
struct RateAppEvent : HvFimbrelEvent {
    int ReminderDays = 7;
    std::vector<RewardObject> FeedbackRewards;
    std::vector<RateAppTriggerObject> Triggers;

    static void Fields(auto& self, auto&& field) {
        field("reminderDays", self.ReminderDays);
        field("feedbackrewards", self.FeedbackRewards);
        field("triggers", self.Triggers);
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
