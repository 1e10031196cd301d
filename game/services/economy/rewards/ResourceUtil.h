#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/DistributionChannel.h"
#include "data/LivingWorldNodeType.h"
#include "data/MissionDifficulty.h"
#include "data/rewards/PotentialRewards.h"

namespace Havrel {

class FimbrelService;
class IDatabaseService;
class LivingWorldLocationModel;
class LivingWorldMissionModel;
class LivingWorldNodeModel;
class RequirementService;
class RosterCharacterModel;
struct ResourceData;
struct ResourceMultiplierEvent;
struct Reward;

/// A reward with what the live events make of it.
struct MultipliedReward {
    std::shared_ptr<const ResourceData> Resource;
    std::int64_t Amount = 0;  // multiplied
    int Multiplier = 1;
    bool IsFirstTime = false;
};

/// Applies the live events that multiply the campaign's rewards. Of several that match, the highest counts.
class ResourceUtil final : public Trackable {
public:
    using Events = std::vector<std::shared_ptr<const ResourceMultiplierEvent>>;

    ResourceUtil(Ref<FimbrelService> liveEvents, Ref<RequirementService> requirements,
                 Ref<IDatabaseService> database);

    /// Those that run now, for this player.
    Events GetResourceMultiplierEvents() const;

    static std::optional<DistributionChannel> GetDistributionChannelFromNodeType(
        LivingWorldNodeType nodeType, bool isFirstTimeReward) noexcept;
    /// Never below 1.
    static int GetMultiplier(LivingWorldNodeType nodeType, const Events& events, std::string_view resourceUid,
                             bool isFirstTimeReward);
    int GetMultiplierForReward(LivingWorldNodeType nodeType, std::string_view resourceUid,
                               bool isFirstTimeReward) const;

    // In the order given. Rewards without a mark of their own count as those of a repeated win.
    std::vector<MultipliedReward> GetResourceAmountsAndMultipliersForLivingWorldNodeType(
        LivingWorldNodeType nodeType, std::span<const CampaignReward> rewards) const;
    std::vector<MultipliedReward> GetResourceAmountsAndMultipliersForLivingWorldNodeType(
        LivingWorldNodeType nodeType, const PotentialRewards& rewards) const;
    bool HasAnyRewardWithMultiplierEvent(LivingWorldNodeType nodeType,
                                         std::span<const CampaignReward> rewards) const;
    bool HasAnyRewardWithMultiplierEvent(LivingWorldNodeType nodeType, const PotentialRewards& rewards) const;

    /// Only open sectors count.
    bool HasAnyNodeWithResourceMultiplier(const LivingWorldLocationModel& location,
                                          MissionDifficulty difficulty) const;
    bool HasAnyMissionWithResourceMultiplier(const LivingWorldNodeModel& node,
                                             MissionDifficulty difficulty) const;
    bool HasAnyRewardsWithMultiplierEvent(const LivingWorldMissionModel& mission,
                                          LivingWorldNodeType nodeType, MissionDifficulty difficulty) const;
    /// On any channel.
    bool IsCharacterShardsInMultiplierEvent(const RosterCharacterModel& character) const;

private:
    const Ref<FimbrelService> _liveEvents;
    const Ref<RequirementService> _requirements;
    const Ref<IDatabaseService> _database;
};

}  // namespace Havrel
