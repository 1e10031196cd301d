#pragma once

#include <string>

#include "core/life/Trackable.h"

namespace Havrel {

/// What is known of the game as a whole.
struct AppModel : Trackable {
    /// The version of the server, which the profile shows.
    std::string ServerExtensionVersion;
};

}  // namespace Havrel
