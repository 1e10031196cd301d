#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class BaseSaleModel;
class Context;

/// With the names of what the purchase has brought.
void ShowPurchaseSuccessfulPopup(Context& root, const std::vector<std::string>& gains);
void ShowOutOfStock(Context& root);
void ShowInsufficientResources(Context& root);
/// Says why the server has refused a purchase.
void ShowRefusal(Context& root, std::int64_t remainingStock,
                 const std::optional<std::int64_t>& missingResourceCost);
/// Names the offers that have to be bought before this one. False, without a popup, when there are none.
bool ShowWhatToBuyFirst(Context& root, const BaseSaleModel& offer);

}  // namespace Havrel
