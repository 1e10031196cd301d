/*
 * Settles which resource an item gives, how many, and the frame it is shown in. With an offer
 * state and a pool, the resource drawn for the player decides; otherwise the reward's own does.
 * Both ways end in SetResource, which keeps the three values in step. Failures are logged rather
 * than thrown, and callers are to check IsValid.
 */
#include "models/shop/catalog/ShopItemData.h"

#include <fmt/format.h>

#include "data/PoolItemData.h"
#include "data/PoolItemEntry.h"
#include "data/ResourceData.h"
#include "data/RewardConfig.h"
#include "data/ShopOfferState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/RewardObject.h"
#include "data/logging/HvLogger.h"
#include "data/rewards/RewardFrames.h"
#include "support/collections/Empty.h"

namespace Havrel {

ShopItemData::ShopItemData(const RewardObject& reward, const ShopOfferState* offerState,
                           const IDatabaseService& database)
    : PoolData(offerState ? reward.Pool.GetData(database) : nullptr) {
    // PoolData is set only when there is a state, so offerState can't be null here. If the draw
    // isn't found in the pool, Resource stays null and the item is invalid.
    if (PoolData) {
        SetResourceFromPool(OrEmpty(offerState->PooledResourceUid), database);
    } else if (reward.Resource.Reference()) {
        SetResource(reward.Resource.GetData(database), reward.Amount, database);
    } else {
        HvLogger::LogHvError(
            "Could not find Resource data for reward object. Be sure that reward object contains a valid "
            "resource reference.");
    }
}

ShopItemData::ShopItemData(std::shared_ptr<const ResourceData> resource, int amount,
                           const IDatabaseService& database) {
    SetResource(std::move(resource), amount, database);
}

void ShopItemData::SetResourceFromPool(std::string_view poolResourceUid, const IDatabaseService& database) {
    // The same draw again changes nothing, which spares the search and the frame lookup.
    if (!PoolData || (Resource && Resource->Uid == poolResourceUid)) return;
    for (const auto& entry : PoolData->ResourcePool) {
        if (entry->Resource.Uid != poolResourceUid) continue;
        // The amount is the Quantity of the pool's entry, not the Amount of the reward. If the
        // lookup finds nothing, the old resource, amount and frame stay.
        if (auto resource = GetData<ResourceData>(entry->Resource, database))
            SetResource(std::move(resource), entry->Quantity, database);
        // Leaves even after a failed lookup, as the error below is for a resource that the pool
        // doesn't list.
        return;
    }
    HvLogger::LogHvError(fmt::format("Resource:[{}] not found in Pool:[{}]", poolResourceUid,
                                     OrEmpty(PoolData->FriendlyName)));
}

void ShopItemData::SetResource(std::shared_ptr<const ResourceData> resource, int amount,
                               const IDatabaseService& database) {
    Resource = std::move(resource);
    Amount = amount;
    Frame = RewardFrames(*database.GetConfig<RewardConfig>()).GetRewardFrame(Resource.get(), database);
}

}  // namespace Havrel
