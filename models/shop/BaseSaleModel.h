#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "data/rewards/PotentialRewards.h"
#include "models/requirements/RequirementModel.h"
#include "models/shop/catalog/ShopItemData.h"
#include "models/shop/catalog/ShopSaleData.h"

namespace Havrel {

class IDatabaseService;
class ResourceModel;
struct DirectoryInfo;
struct InGameNotification;
struct ResourceData;
struct ShopCostData;
struct ShopOfferState;
struct SpriteDataRef;

/// An offer with what the player has done with it.
class BaseSaleModel {
public:
    virtual ~BaseSaleModel() = default;

    const BaseSaleData& Data() const noexcept { return *_data; }
    const std::string& Id() const noexcept { return _data->Id; }
    const Havrel::DirectoryInfo& DirectoryInfo() const noexcept { return _data->DirectoryInfo; }

    /// Null for an offer that has never been bought.
    virtual void ApplyStateData(const IDatabaseService& database, const ShopOfferState* state);
    int PurchaseCount() const noexcept { return _purchaseCount; }
    std::int64_t LastPurchaseTimestamp() const noexcept { return _lastPurchaseTimestamp; }
    // -1 for an unlimited one
    int MaxStock() const noexcept { return _data->Stock; }
    int RemainingStock() const noexcept;
    bool IsUnlimited() const noexcept { return MaxStock() == BaseSaleData::UnlimitedStock; }
    bool IsSoldOut() const noexcept { return RemainingStock() == 0; }

    /// What the player would pay now. Null for an offer without costs.
    const ShopCostData* GetCost() const;
    /// The same among the currencies of summons.
    const ShopCostData* GetGachaCurrencyCost() const;
    /// Adds a dot when it can be had for nothing now.
    void UpdateNotificationCount(InGameNotification& notification, const ShopOfferState* state) const;

    virtual std::span<const ShopItemData> GetPotentialRewards() const = 0;
    std::vector<std::shared_ptr<const ResourceData>> GetRewardTypes() const;
    /// Null when it gives none of that.
    const ShopItemData* GetItem(std::string_view resourceUid) const;
    bool OfferContainsGems() const;

    // The shop's service evaluates them, and verifies the offer once they are met.
    std::vector<RequirementModel> Requirements;
    bool Verified = false;

    /// After each state.
    Event<const BaseSaleModel*> ModelUpdate;

protected:
    BaseSaleModel(std::shared_ptr<const BaseSaleData> data, Ref<const ResourceModel> resources);

private:
    std::shared_ptr<const BaseSaleData> _data;
    Ref<const ResourceModel> _resources;
    int _purchaseCount = 0;
    std::int64_t _lastPurchaseTimestamp = 0;
};

class ShopSaleModel final : public BaseSaleModel {
public:
    ShopSaleModel(std::shared_ptr<ShopSaleData> data, Ref<const ResourceModel> resources)
        : BaseSaleModel(data, std::move(resources)), _sale(std::move(data)) {}

    const ShopSaleData& Data() const noexcept { return *_sale; }
    /// The shard of its character, or else the icon of its resource. May be null.
    std::shared_ptr<const SpriteDataRef> BundledRef() const;

    void ApplyStateData(const IDatabaseService& database, const ShopOfferState* state) override;
    std::span<const ShopItemData> GetPotentialRewards() const override { return {&_sale->Item, 1}; }

private:
    std::shared_ptr<ShopSaleData> _sale;
};

class ShopBundleModel final : public BaseSaleModel {
public:
    ShopBundleModel(std::shared_ptr<const ShopBundleData> data, Ref<const ResourceModel> resources)
        : BaseSaleModel(std::move(data), std::move(resources)) {}

    const ShopBundleData& Data() const noexcept {
        return static_cast<const ShopBundleData&>(BaseSaleModel::Data());
    }
    std::span<const ShopItemData> GetPotentialRewards() const override { return Data().Items; }
};

}  // namespace Havrel
