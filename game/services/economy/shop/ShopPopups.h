#pragma once

#include <cstdint>
#include <optional>

#include "core/Namespaces.h"

namespace Havrel {

class Context;

void ShowPurchaseSuccessfulPopup(Context& root);
void ShowOutOfStock(Context& root);
void ShowInsufficientResources(Context& root);
/// Says why the server has refused a purchase.
void ShowRefusal(Context& root, std::int64_t remainingStock,
                 const std::optional<std::int64_t>& missingResourceCost);

}  // namespace Havrel
