#pragma once

#include <string>

namespace Havrel {

struct ShopCostData;

/// The caption of a button that buys, for `SetLocalizedText`. Without a cost it says "free".
std::string PriceText(const ShopCostData* cost);

}  // namespace Havrel
