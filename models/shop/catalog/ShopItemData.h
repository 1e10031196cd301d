#pragma once

#include <memory>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct PoolItemData;
struct ResourceData;
struct RewardFrame;
struct RewardObject;
struct ShopOfferState;

/// What an offer gives: so much of a resource, or what the server has drawn from a pool for this player.
struct ShopItemData {
    /// Without a state nothing has been drawn, and the reward's own resource holds.
    ShopItemData(const RewardObject& reward, const ShopOfferState* offerState,
                 const IDatabaseService& database);
    /// For offers that the client makes up.
    ShopItemData(std::shared_ptr<const ResourceData> resource, int amount, const IDatabaseService& database);

    bool IsValid() const noexcept { return Resource && Amount > 0; }
    /// It stays as it is without a pool, or when the pool has no such resource.
    void SetResourceFromPool(std::string_view poolResourceUid, const IDatabaseService& database);

    std::shared_ptr<const PoolItemData> PoolData;
    std::shared_ptr<const ResourceData> Resource;
    int Amount = 0;
    std::shared_ptr<const RewardFrame> Frame;

private:
    void SetResource(std::shared_ptr<const ResourceData> resource, int amount,
                     const IDatabaseService& database);
};

}  // namespace Havrel
