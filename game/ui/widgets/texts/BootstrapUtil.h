#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// The tips that are shown while the game starts.
namespace BootstrapUtil {

/// Up to the first number that has no text.
int GetMaxNumberOfTips();
/// The key of one of them, by chance.
std::string GenerateTip();

}  // namespace BootstrapUtil

}  // namespace Havrel
