#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// In the device's browser. Where there is none, a popup tells the player the address.
void OpenWebPage(const std::string& address);

}  // namespace Havrel
