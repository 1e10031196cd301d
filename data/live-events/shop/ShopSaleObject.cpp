/*
 * Validates discounts and shop offers, where single items and bundles add a check of their
 * contents to the rules that both share.
 */
#include "data/live-events/shop/ShopSaleObject.h"

#include "data/live-events/payloads/Verify.h"

namespace Havrel {

bool ShopDiscountObject::IsValid(std::string& error) const {
    return Verify(DiscountPercentage >= 0 && DiscountPercentage <= 100,
                  "Discount percentage must be between 0 and 100.\n", error);
}

bool BaseShopSaleObject::IsValid(std::string& error) const {
    bool isValid = Verify(Position >= 0, "must be greater than 0,\n", error);
    isValid &= Verify(Pricing && Pricing->IsValid(error), "invalid Price object,\n", error);
    // A stock of 0 fails too, and 0 is the default, so an offer has to state its stock.
    isValid &=
        Verify(Stock > 0 || Stock == -1, "Stock is less than 0, but not marked as 'free'(-1).\n", error);
    // By it the offer is bought.
    isValid &= Verify(!IdOf(Token).empty(), "missing Token,\n", error);
    return isValid;
}

bool ShopSaleObject::IsValid(std::string& error) const {
    // Worked out before the shared checks, so that a fault in the item and one in the rest are
    // both reported in one pass.
    const bool hasItem =
        Verify(Item.has_value(), "Resource object missing in sale.\n", error) && Item->IsValid(error);
    return BaseShopSaleObject::IsValid(error) && hasItem;
}

bool ShopBundleObject::IsValid(std::string& error) const {
    // The items are looked at only when the shared checks pass, so their messages may appear only
    // after those are mended.
    return BaseShopSaleObject::IsValid(error) && AreValid(Items, error);
}

}  // namespace Havrel
