/*
 * Finds the state of an offer by a linear search in which offer, tab and event all have to agree.
 * The first match is returned as shared ownership.
 */
#include "data/shop/ShopOffers.h"

#include <algorithm>

#include "data/ShopOfferState.h"
#include "data/ShopState.h"

namespace Havrel {

std::shared_ptr<const ShopOfferState> GetShopOfferState(const ShopState& shop, const DirectoryInfo& directory,
                                                        std::string_view offerId) noexcept {
    const auto found = std::ranges::find_if(shop.OfferStates, [&](const auto& offer) {
        // Entries are dereferenced unchecked, so the list must not hold a null.
        return offer->OfferId == offerId && offer->TabId == directory.TabId &&
               offer->EventTrackingId == directory.EventTrackingId;
    });
    return found == shop.OfferStates.end() ? nullptr : *found;
}

}  // namespace Havrel
