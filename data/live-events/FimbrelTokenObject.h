#pragma once

#include <optional>
#include <string>

#include "support/collections/Empty.h"

namespace Havrel {

/// An id that authors choose to tie content together: an offer to its interstitial, a quest to its override.
struct FimbrelTokenObject {
    std::string TokenId;

    static void Fields(auto& self, auto&& field) { field("tokenid", self.TokenId); }
};

using SaleObjectToken = FimbrelTokenObject;
using ShopContentToken = FimbrelTokenObject;
using ShopSectionToken = FimbrelTokenObject;
using ShopTabToken = FimbrelTokenObject;
using QuestTokenObject = FimbrelTokenObject;
using MissionEventTokenObject = FimbrelTokenObject;
using CalendarEventTokenObject = FimbrelTokenObject;

/// Empty for a token that is absent or null.
inline const std::string& IdOf(const std::optional<FimbrelTokenObject>& token) {
    if (token) return token->TokenId;
    return Empty;
}

}  // namespace Havrel
