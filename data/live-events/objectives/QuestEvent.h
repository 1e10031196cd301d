/*
 * Describes quests: the shared fields stand in a base, and two derived events add the token. They
 * differ in whether the token has to be there. Both visit the token first and then the fields of
 * the base.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/QuestType.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/live-events/payloads/Required.h"

namespace Havrel {

struct BaseQuestEvent : HvFimbrelEvent {
    // Qualified twice, because inside the struct the plain name is the member and not the type.
    Havrel::QuestType QuestType = Havrel::QuestType::Daily;
    std::optional<TaskObject> Task;
    std::string DescriptionLoc;
    std::vector<ObjectiveThresholdObject> Thresholds;
    std::vector<RequirementObject> Requirements;

    static void Fields(auto& self, auto&& field) {
        field("type", self.QuestType);
        field("task", self.Task);
        field("description", self.DescriptionLoc);
        // The spelling of the key is part of the data format, and the label table repeats it.
        // Changing it in one place alone would lose the label.
        field("tresholds", self.Thresholds);
        field("requirements", self.Requirements);
        HvFimbrelEvent::Fields(self, field);
    }
};

struct QuestDefaultEvent : BaseQuestEvent {
    std::optional<QuestTokenObject> Token;

    static void Fields(auto& self, auto&& field) {
        // Required here, unlike in the override below, which may go without one.
        field("token", self.Token, Required{"Token"});
        BaseQuestEvent::Fields(self, field);
    }
};

/// Changes the quest that has the same token. Without a token it is a quest of its own.
struct QuestOverrideEvent : BaseQuestEvent {
    std::optional<QuestTokenObject> Token;

    static void Fields(auto& self, auto&& field) {
        field("token", self.Token);
        BaseQuestEvent::Fields(self, field);
    }
};

}  // namespace Havrel
