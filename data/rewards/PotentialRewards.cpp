/*
 * Works out what missions and objectives can give from the specifications of their rewards. Each
 * function resolves the resource of a drop, then reads its fixed quantity. They differ in the
 * result: two add up the amounts per resource, while the campaign one keeps first-time and
 * repeated rewards as separate entries.
 */
#include "data/rewards/PotentialRewards.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/BasicRewardSpecification.h"
#include "data/DropInfo.h"
#include "data/DropRewardSpecification.h"
#include "data/FixedQuantity.h"
#include "data/MissionRewardData.h"
#include "data/ObjectiveRewardData.h"
#include "data/ResourceData.h"
#include "data/ResourceRewardProperty.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"

namespace Havrel {
namespace {

/// The design data could hold other kinds of quantities and properties. Nobody can tell beforehand what those
/// give.
std::int64_t AmountOf(const std::shared_ptr<const BaseQuantity>& quantity) {
    if (const auto* fixed = RecordCast<FixedQuantity>(quantity.get())) return fixed->Quantity;
    throw InvalidCastException("A reward has no fixed quantity.");
}

const DataReference& ResourceOf(const BaseRewardSpecification& reward) {
    // The first property alone decides; later ones aren't looked at.
    const auto* first = reward.Properties.empty() ? nullptr : reward.Properties.front().get();
    if (const auto* property = RecordCast<ResourceRewardProperty>(first)) return property->Resource;
    throw InvalidCastException("A reward doesn't say which resource it gives.");
}

}  // namespace

PotentialRewards GetPotentialRewards(const MissionRewardData& reward, const IDatabaseService& database,
                                     bool firstTime, int nbWins) {
    PotentialRewards rewards;
    for (const auto& drop : reward.MissionDropList) {
        const auto resource = GetData<ResourceData>(ResourceOf(*drop), database);
        // Leaves before the quantities are read, so those of a missing resource can't cause a
        // failure.
        if (!resource) continue;
        std::int64_t amount = 0;
        if (firstTime && drop->FirstTime) amount += AmountOf(drop->FirstTime->Quantity);
        // With 100 for the first time, 20 for all times and 3 wins, this makes 160, or 60 if the
        // first win is past.
        if (drop->AllTime) amount += nbWins * AmountOf(drop->AllTime->Quantity);
        // Several drops of one resource add up, and a sum of 0 makes no entry.
        if (amount != 0) rewards.GetOrAdd(resource) += amount;
    }
    return rewards;
}

std::vector<CampaignReward> GetPotentialRewardsForCampaign(const MissionRewardData& reward,
                                                           const IDatabaseService& database, bool firstTime) {
    std::vector<CampaignReward> rewards;
    // A drop that isn't there counts 0, and amounts below 1 are left out.
    const auto add = [&](const auto& resource, const auto& drop, bool isFirstTime) {
        const std::int64_t amount = drop ? AmountOf(drop->Quantity) : 0;
        if (amount >= 1) rewards.push_back({resource, amount, isFirstTime});
    };
    for (const auto& drop : reward.MissionDropList) {
        const DataReference& reference = ResourceOf(*drop);
        if (const auto resource = GetData<ResourceData>(reference, database)) {
            if (firstTime) add(resource, drop->FirstTime, true);
            add(resource, drop->AllTime, false);
        } else {
            HvLogger::LogError(fmt::format("Campaign reward {} for {} doesn't exist.", reference.Uid,
                                           reward.FriendlyName.value_or("")));
        }
    }
    // Has to be stable to keep the order of the drops within both halves: A first, A, B first, B
    // becomes A first, B first, A, B.
    std::ranges::stable_partition(rewards, &CampaignReward::IsFirstTime);
    return rewards;
}

PotentialRewards GetPotentialRewards(const ObjectiveRewardData& reward, const IDatabaseService& database) {
    PotentialRewards rewards;
    for (const auto& basicReward : reward.BasicRewardList) {
        const auto resource = GetData<ResourceData>(ResourceOf(*basicReward), database);
        // Stricter than for missions: a missing resource fails the whole call.
        ThrowIfNull(resource, "resource");
        rewards.GetOrAdd(resource) += AmountOf(basicReward->Quantity);
    }
    return rewards;
}

}  // namespace Havrel
