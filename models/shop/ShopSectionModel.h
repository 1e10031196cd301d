#pragma once

#include <memory>
#include <vector>

#include "core/life/Ref.h"
#include "models/requirements/RequirementModel.h"
#include "models/shop/BaseSaleModel.h"
#include "models/shop/catalog/ShopSectionData.h"

namespace Havrel {

class IDatabaseService;
class ResourceModel;
struct DirectoryInfo;
struct ShopState;

/// A section of a tab. Its offers are sorted by position, and of several with one id it has the first.
class ShopSectionModel {
public:
    ShopSectionModel(std::shared_ptr<const ShopSectionData> data, const Ref<const ResourceModel>& resources,
                     const ShopState& state, const IDatabaseService& database);

    const ShopSectionData& Data() const noexcept { return *_data; }
    const Havrel::DirectoryInfo& DirectoryInfo() const noexcept { return _data->DirectoryInfo; }
    const std::vector<std::shared_ptr<ShopSaleModel>>& Offers() const noexcept { return _offers; }
    const std::vector<std::shared_ptr<ShopBundleModel>>& Bundles() const noexcept { return _bundles; }
    /// The offers, then the bundles.
    std::vector<std::shared_ptr<BaseSaleModel>> GetAllSales() const;

    bool IsAvailable() const { return AreAllMet(Requirements) && HasOffersToPurchase(); }
    /// Whether any is verified and not hidden.
    bool HasOffersToPurchase() const;

    std::vector<RequirementModel> Requirements;

private:
    std::shared_ptr<const ShopSectionData> _data;
    std::vector<std::shared_ptr<ShopSaleModel>> _offers;
    std::vector<std::shared_ptr<ShopBundleModel>> _bundles;
};

}  // namespace Havrel
