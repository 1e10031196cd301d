#pragma once

#include <string_view>

#include "data/ColorType.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// For the panels that recommend a colour against a team.
namespace ColorUtil {

/// The colour that beats this one; blue for what is no basic colour.
ColorType GetRecommendedColor(ColorType against) noexcept;
/// Of equals the first; `NoColor` when there are none.
ColorType GetMostUsedColor(const OrderedDictionary<ColorType, int>& counts);
/// Empty for what is no basic colour.
std::string_view GetLocKey(ColorType color) noexcept;

}  // namespace ColorUtil

}  // namespace Havrel
