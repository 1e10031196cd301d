/*
 * Holds the unread count, with an event for its changes.
 */
#pragma once

#include "core/events/Event.h"

namespace Havrel {

struct SupportDeskModel final : Trackable {
    int UnreadMessageCount = 0;
    Event<> UnreadMessageCountUpdated;
};

}  // namespace Havrel
