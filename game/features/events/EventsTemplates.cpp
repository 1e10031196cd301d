/*
 * Ties template names under views/events to the functions that build the views.
 */
#include "game/features/events/EventsTemplates.h"

#include "game/features/events/hub/EventHubView.h"
#include "game/features/events/invites/FriendInvitePopupView.h"
#include "game/features/events/maps/ChallengeEventView.h"
#include "game/features/events/maps/ThematicEventView.h"
#include "game/features/events/missions/EventMissionPopupView.h"

namespace Havrel {

// A row's name need not match its type: ChallengeEventDetailedMissionNodePopupView is built by
// EventMissionPopupView.
std::span<const TemplateRow> EventsTemplates() {
    // Static, so the span that is returned still points at live rows after the call.
    static constexpr TemplateRow rows[] = {
        {"views/events", "EventHubView", Built<EventHubView>},
        {"views/events", "ChallengeEventView", Built<ChallengeEventView>},
        {"views/events", "ThematicEventView", Built<ThematicEventView>},
        {"views/events", "ChallengeEventDetailedMissionNodePopupView", Built<EventMissionPopupView>},
        {"views/events", "FriendInvitePopupView", Built<FriendInvitePopupView>},
    };
    return rows;
}

}  // namespace Havrel
