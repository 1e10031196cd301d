#pragma once

#include <string>

#include "core/events/Event.h"
#include "core/tasks/Task.h"

namespace Havrel {

/// The platform's service for links that lead into the game, also for somebody who has yet to install it.
class IDynamicLinks : public Trackable {
public:
    virtual Task<std::string> Shorten(std::string longLink) = 0;

    /// In its long form.
    Event<std::string> LinkReceived;
};

}  // namespace Havrel
