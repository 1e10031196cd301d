#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/live-events/EventIds.h"
#include "data/live-events/HubFimbrelEvent.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/live-events/payloads/Required.h"

namespace Havrel {

/// A task of the event hub, with rewards along the way.
struct MilestoneEvent : HubFimbrelEvent {
    std::optional<TaskObject> Task;
    std::optional<std::string> TaskLocalizationId;
    std::vector<ObjectiveThresholdObject> Thresholds;

    /// Fails for a tracking id of one part.
    std::string_view Id() const { return GetTrackingId(TrackingId); }

    static void Fields(auto& self, auto&& field) {
        field("task", self.Task, Required{"Task"});
        field("description", self.TaskLocalizationId, Required{"TaskLocalizationId"});
        field("tresholds", self.Thresholds);
        HubFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
