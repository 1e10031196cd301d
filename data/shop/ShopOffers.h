#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct ShopOfferState;
struct ShopState;

/// A place in the shop.
struct DirectoryInfo {
    std::string EventTrackingId;
    std::optional<std::string> TabId;
    std::optional<std::string> SectionId;

    friend bool operator==(const DirectoryInfo&, const DirectoryInfo&) = default;
};

/// What the player has done with the offer, or null. The section makes no difference.
std::shared_ptr<const ShopOfferState> GetShopOfferState(const ShopState& shop, const DirectoryInfo& directory,
                                                        std::string_view offerId) noexcept;

}  // namespace Havrel
