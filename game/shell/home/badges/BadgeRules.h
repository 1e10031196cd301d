#pragma once

#include "models/notifications/IBadges.h"

namespace Havrel {

class Context;

/// What the badge shows, by the models as they are now. The context is the home, or one below it.
InGameNotification CountBadge(Badge badge, Context& home);

}  // namespace Havrel
