#pragma once

#include <memory>

#include "core/Namespaces.h"

// Commands change the progress of quests and milestone events. Their replies bring what has changed, and
// nobody else may see it halfway.

namespace Havrel {

struct EventsState;
struct MilestoneEventsChangesPayload;
struct ObjectivesChangesPayload;
struct QuestsState;

/// A copy that changes by itself.
std::shared_ptr<QuestsState> GetCopy(const QuestsState& quests);

/// Takes over the quests that have changed, and the ends of the daily and weekly ones. Null changes nothing.
void ApplyQuestChanges(QuestsState& quests, const ObjectivesChangesPayload* changes);

void UpdateMilestoneEventStates(EventsState& events, const MilestoneEventsChangesPayload& changes);

}  // namespace Havrel
