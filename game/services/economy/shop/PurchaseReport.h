#pragma once

#include <string>

#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

/// A purchase, in the words of analytics.
struct PurchaseReport {
    std::string Context;
    std::string DetailedInformation;
    AmountsByUid Deltas;
    std::vector<std::string> Recruits{};
};

}  // namespace Havrel
