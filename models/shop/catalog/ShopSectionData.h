#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "data/SaleType.h"
#include "data/shop/ShopOffers.h"
#include "models/shop/catalog/ShopSaleData.h"

namespace Havrel {

class IDatabaseService;
struct Requirement;
struct ShopSectionObject;
struct ShopState;

/// A section of a tab with its valid offers, in the order of the event.
struct ShopSectionData {
    /// The origin names the tab; the state may be null.
    ShopSectionData(const ShopSectionObject& object, OfferOrigin origin, const ShopState* state,
                    const IDatabaseService& database);

    bool HasSaleData(std::string_view saleId) const;
    /// Takes over the offers of an override, whose states the server files under the override from then on.
    /// Of the section's own settings it takes those that are set.
    void ModifyData(const ShopSectionObject& object, OfferOrigin origin, const ShopState* state,
                    const IDatabaseService& database);

    std::string Id;
    Havrel::DirectoryInfo DirectoryInfo;
    std::vector<std::shared_ptr<ShopSaleData>> SaleObjects;
    std::vector<std::shared_ptr<ShopBundleData>> BundleObjects;
    std::vector<std::shared_ptr<const Requirement>> Requirements;

    SaleType SectionType{};
    bool IsInfoButtonAvailable = false;
    bool IsSpecialOfferStacked = false;
    bool IsFeatured = false;
    bool IsAutoScrollActivated = false;
    int AutoScrollTime = 0;  // in seconds

private:
    void TakeSettings(const ShopSectionObject& object);
};

}  // namespace Havrel
