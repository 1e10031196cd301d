#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// Where a guild may say that it is at home, by the numbers of ISO 3166-1.
namespace Countries {

std::span<const std::string_view> AvailableCountryCodes();
/// In the player's language. Other players choose the code, so one that isn't available has the default name.
std::string NameOf(std::string_view code);

}  // namespace Countries

}  // namespace Havrel
