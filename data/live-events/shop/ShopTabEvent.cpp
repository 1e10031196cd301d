/*
 * Validates shop tabs from the top down and works out what a manual refresh costs. A tab checks
 * its sections, a section its sales and bundles, and all of them share one error text. Faults that
 * would make further checks pointless end a check early, while the others are gathered so that one
 * pass reports as many as possible. The tab kinds with a header rule run the common check first
 * and then add their own.
 */
#include "data/live-events/shop/ShopTabEvent.h"

#include <algorithm>
#include <fmt/format.h>
#include <string_view>

#include "core/errors/Errors.h"
#include "data/database/UidOf.h"
#include "data/live-events/payloads/Verify.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

// A template, because the offers' IsValid isn't virtual and has to be called on the concrete type.
// With &= each offer is checked even after one has failed. The offer's own check runs before the
// line that names it is handled. An empty list is valid.
template <class Offer>
bool AreOffersValid(const std::vector<Offer>& offers, std::string_view kind, std::string& error) {
    bool isValid = true;
    for (const Offer& offer : offers)
        isValid &= Verify(offer.IsValid(error),
                          fmt::format("invalid {} [{}].\n---\n", kind, IdOf(offer.Token)), error);
    return isValid;
}

bool HasHeader(const BaseShopTabEvent& tab, std::string& error) {
    return Verify(!tab.TitleLocKey.empty() || !tab.IconId.empty(), "must have either Title or Icon id",
                  error);
}

}  // namespace

// The pointers lead into this section's own lists. They own nothing and dangle once the section is
// destroyed or either list changes.
std::vector<const BaseShopSaleObject*> ShopSectionObject::GetAllSaleObjects() const {
    std::vector<const BaseShopSaleObject*> offers;
    for (const auto& sale : SaleObjects)
        offers.push_back(&sale);
    for (const auto& bundle : BundleObjects)
        offers.push_back(&bundle);
    return offers;
}

bool ShopSectionObject::IsValid(std::string& error) const {
    if (!Verify(!TitleLocKey.empty(), "missing Title localization.\n", error)) return false;
    // A section without a token fails here without a message of its own, but its offers are still
    // checked.
    bool isValid = !IdOf(Token).empty();
    isValid &= AreOffersValid(SaleObjects, "SaleObject", error);
    isValid &= AreOffersValid(BundleObjects, "BundleObject", error);
    return isValid;
}

// The price grows with the number of refreshes up to the cap and is never below the single price.
// For a cost of 50 and a cap of 3, counts of 0 and 1 give -50, 2 gives -100 and 5 gives -150. A
// cap of 0 keeps it at -50. Which cost applies depends on the amounts passed in.
std::pair<std::string, int> BaseShopTabEvent::GetRefreshCost(
    const OrderedDictionary<std::string, std::int64_t>& resources, int timesManuallyRefreshed) const {
    const auto* cost =
        RefreshInfo && RefreshInfo->BaseCost ? RefreshInfo->BaseCost->GetPrioritizedCost(resources) : nullptr;
    if (!cost) throw InvalidOperationException("The tab has no price for a refresh.");
    // Kept as a double so that the product below can't overflow an int before it is cast.
    const double multiplier = std::max(1, std::min(timesManuallyRefreshed, RefreshInfo->PriceMultiplierCap));
    return {UidOf(cost->CurrencyRessource.Reference()), SaturatingCast<int>(-multiplier * cost->Cost)};
}

bool BaseShopTabEvent::IsContentValid(std::string& error) const {
    if (!Verify(!IdOf(Token).empty(), "missing Tab Token\n", error)) return false;
    // Has to return here, since the loop below dereferences Sections. A list that is present but
    // empty passes.
    if (!Verify(Sections.has_value(), "missing Sections\n", error)) return false;
    bool isValid = true;
    for (const auto& section : *Sections)
        isValid &=
            Verify(section.IsValid(error), fmt::format("Invalid Section [{}]\n", IdOf(section.Token)), error);
    // The refresh check stands first so that it runs even when a section was invalid.
    return (!RefreshInfo || RefreshInfo->IsValid(error)) && isValid;
}

bool ItemShopTabEvent::IsContentValid(std::string& error) const {
    // Stored first, so that the header is checked and reported even when the common check fails.
    const bool isValid = BaseShopTabEvent::IsContentValid(error);
    return HasHeader(*this, error) && isValid;
}

bool OfferShopTabEvent::IsContentValid(std::string& error) const {
    const bool isValid = BaseShopTabEvent::IsContentValid(error);
    return HasHeader(*this, error) && isValid;
}

}  // namespace Havrel
