#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Ovrin::HostUtilities {

/// The name that the name service knows this machine by. Asks it once.
const std::string& FullyQualifiedHostname();

}  // namespace Ovrin::HostUtilities
