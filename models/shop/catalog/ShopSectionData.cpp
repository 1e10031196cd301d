/*
 * Builds the sales and bundles of one shop section from its event object and later merges override
 * events into them. The constructor and ModifyData both write the section's Id into their copy of
 * the origin and pass that to an OfferFactory, which makes each offer and keeps invalid ones out
 * of the lists. TakeSettings merges the section's own settings in both cases.
 */
#include "models/shop/catalog/ShopSectionData.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/ShopState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "data/logging/HvLogger.h"
#include "data/requirements/RequirementObjectExtensions.h"
#include "models/requirements/LiveRequirements.h"

namespace Havrel {
namespace {

/// Makes the offers of one section of one event.
struct OfferFactory {
    const OfferOrigin& Origin;
    const ShopState* State;
    const IDatabaseService& Database;

    template <class Data>
    std::shared_ptr<Data> Make(const auto& object) const {
        // The local keeps the offer's state alive while the constructor reads the raw pointer.
        // Without a shop state the offer is made with null.
        const auto state = State ? GetShopOfferState(*State, Origin.Directory, IdOf(object.Token)) : nullptr;
        return std::make_shared<Data>(object, Origin, state.get(), Database);
    }

    template <class Data>
    void Add(std::vector<std::shared_ptr<Data>>& offers, const auto& object) const {
        if (auto offer = Make<Data>(object); offer->IsValid) offers.push_back(std::move(offer));
    }

    // The new offer takes the place of the old one, so the order of the list is kept.
    template <class Data>
    void Replace(std::vector<std::shared_ptr<Data>>& offers, const auto& object) const {
        const auto found = std::ranges::find(offers, IdOf(object.Token), &Data::Id);
        // HasSaleData looks through both lists, so a sale whose id belongs to a bundle gets here,
        // and the other way round. It is reported and left out.
        if (found == offers.end()) {
            HvLogger::LogHvError(
                fmt::format("Sale to modify not found in SectionData.\nSaleId[{}]\nEventId[{}]",
                            IdOf(object.Token), Origin.Directory.EventTrackingId));
            return;
        }
        *found = Make<Data>(object);
        (*found)->IsOverride = true;
        // An invalid override takes the old offer away as well: A, B, C with an invalid B becomes
        // A, C. Erasing comes last because it invalidates the iterator.
        if (!(*found)->IsValid) offers.erase(found);
    }
};

}  // namespace

ShopSectionData::ShopSectionData(const ShopSectionObject& object, OfferOrigin origin, const ShopState* state,
                                 const IDatabaseService& database)
    : Id(IdOf(object.Token)), Requirements(ToRequirements(object.Requirements, RequirementOwner{})) {
    // This has to come before any offer is made, since the factory refers to this origin and looks
    // up states by its directory.
    origin.Directory.SectionId = Id;
    DirectoryInfo = origin.Directory;
    TakeSettings(object);

    const OfferFactory factory{origin, state, database};
    for (const auto& sale : object.SaleObjects)
        factory.Add(SaleObjects, sale);
    for (const auto& bundle : object.BundleObjects)
        factory.Add(BundleObjects, bundle);
}

bool ShopSectionData::HasSaleData(std::string_view saleId) const {
    const auto isIt = [&](const auto& offer) { return offer->Id == saleId; };
    return std::ranges::any_of(SaleObjects, isIt) || std::ranges::any_of(BundleObjects, isIt);
}

// Offers that the override doesn't name stay as they are, and so do DirectoryInfo and
// Requirements. Replaced and added offers are made with the override's origin.
void ShopSectionData::ModifyData(const ShopSectionObject& object, OfferOrigin origin, const ShopState* state,
                                 const IDatabaseService& database) {
    origin.Directory.SectionId = Id;
    const OfferFactory factory{origin, state, database};
    const auto takeOver = [&](auto& offers, const auto& objects) {
        // The lists are searched anew for each offer, so a second one with the same id replaces
        // the first that was just added.
        for (const auto& offer : objects)
            HasSaleData(IdOf(offer.Token)) ? factory.Replace(offers, offer) : factory.Add(offers, offer);
    };
    takeOver(SaleObjects, object.SaleObjects);
    takeOver(BundleObjects, object.BundleObjects);
    TakeSettings(object);
}

// A later event can turn a flag on but not off, since true | false stays true. A time of 0 means
// unset: after 5, a 0 leaves 5 and an 8 gives 8.
void ShopSectionData::TakeSettings(const ShopSectionObject& object) {
    if (object.SectionType != SaleType::None) SectionType = object.SectionType;
    if (object.AutoScrollTime != 0) AutoScrollTime = object.AutoScrollTime;
    IsInfoButtonAvailable |= object.IsInfoButtonAvailable;
    IsSpecialOfferStacked |= object.IsSpecialOffersStacked;
    IsFeatured |= object.IsFeatured;
    IsAutoScrollActivated |= object.IsAutoScroll;
}

}  // namespace Havrel
