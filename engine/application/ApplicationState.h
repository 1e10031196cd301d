#pragma once

#include <map>
#include <string>
#include <utility>

#include "core/events/Event.h"
#include "engine/application/ApplicationOptions.h"

namespace Ostrel {

/// What `Application` and `PlatformMessages` keep for one frame loop.
struct ApplicationState {
    ApplicationOptions Options;
    std::string AbsoluteUrl;
    Event<std::string> DeepLinkActivated;
    Event<> LowMemory;
    std::map<std::pair<std::string, std::string>, Event<std::string>> Receivers;
};

}  // namespace Ostrel
