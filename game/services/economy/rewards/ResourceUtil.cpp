/*
 * Works out how far live events raise campaign rewards, and answers whether a node, mission or
 * character has such a bonus. The present events are fetched and filtered by the player's
 * requirements on each query, so nothing is cached here. Node type and first-time flag select a
 * distribution channel, and an event counts when it covers both that channel and the resource. The
 * yes-or-no checks for rewards, missions and locations run the same calculation as the amounts, so
 * the two can't disagree. The check for character shards is looser and looks at the event's
 * resources alone.
 */
#include "game/services/economy/rewards/ResourceUtil.h"

#include <algorithm>

#include "data/CharacterShardResource.h"
#include "data/Mission.h"
#include "data/MissionRewardData.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/rewards/Reward.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/SectorModel.h"
#include "models/requirements/RequirementService.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {
namespace {

// An event without a resource group multiplies nothing, and entries whose reference is empty are
// passed over before their uid is read.
bool Multiplies(const ResourceMultiplierEvent& event, std::string_view resourceUid) {
    return event.ResourceGroup &&
           std::ranges::any_of(event.ResourceGroup->Resources, [&](const auto& resource) {
               return resource.Reference() && resource.Reference()->Uid == resourceUid;
           });
}

// Since GetMultiplier starts at 1 and only goes up, "not 1" means a real increase. An event whose
// Multiplier is 1 doesn't count.
bool HasMultiplied(const std::vector<MultipliedReward>& rewards) {
    return std::ranges::any_of(rewards,
                               [](const MultipliedReward& reward) { return reward.Multiplier != 1; });
}

}  // namespace

ResourceUtil::ResourceUtil(Ref<FimbrelService> liveEvents, Ref<RequirementService> requirements,
                           Ref<IDatabaseService> database)
    : _liveEvents(std::move(liveEvents)),
      _requirements(std::move(requirements)),
      _database(std::move(database)) {}

ResourceUtil::Events ResourceUtil::GetResourceMultiplierEvents() const {
    Events events = _liveEvents->GetEvents<ResourceMultiplierEvent>(Temporality::Present);
    // Running isn't enough: events whose requirements this player doesn't meet are dropped here.
    // GetMultiplier doesn't test them again, so the list it is given should come from this method.
    std::erase_if(events,
                  [&](const auto& event) { return !_requirements->AreRequirementsMet(event->Requirements); });
    return events;
}

std::optional<DistributionChannel> ResourceUtil::GetDistributionChannelFromNodeType(
    LivingWorldNodeType nodeType, bool isFirstTimeReward) noexcept {
    // Choice nodes have a single channel, so the first-time flag makes no difference to them.
    if (nodeType == LivingWorldNodeType::Choice) return DistributionChannel::ChoiceNode;
    // Other node types have no channel, which leaves their multiplier at 1.
    if (nodeType != LivingWorldNodeType::Campaign) return std::nullopt;
    return isFirstTimeReward ? DistributionChannel::CampaignNodeFirstTime
                             : DistributionChannel::CampaignNodeRepeat;
}

int ResourceUtil::GetMultiplier(LivingWorldNodeType nodeType, const Events& events,
                                std::string_view resourceUid, bool isFirstTimeReward) {
    const auto channel = GetDistributionChannelFromNodeType(nodeType, isFirstTimeReward);
    // Starting from 1 keeps an event with a lower value from shrinking a reward. Multipliers don't
    // stack: matching events of 2 and 3 give 3, not 5 or 6.
    int multiplier = 1;
    for (const auto& event : events) {
        // The channel is tested first because it is dereferenced in the last condition.
        if (channel && Multiplies(*event, resourceUid) &&
            std::ranges::count(event->DistributionChannels, *channel) > 0)
            multiplier = std::max(multiplier, event->Multiplier);
    }
    return multiplier;
}

int ResourceUtil::GetMultiplierForReward(LivingWorldNodeType nodeType, std::string_view resourceUid,
                                         bool isFirstTimeReward) const {
    return GetMultiplier(nodeType, GetResourceMultiplierEvents(), resourceUid, isFirstTimeReward);
}

std::vector<MultipliedReward> ResourceUtil::GetResourceAmountsAndMultipliersForLivingWorldNodeType(
    LivingWorldNodeType nodeType, std::span<const CampaignReward> rewards) const {
    // Fetched once for the whole list, so that all its rewards are judged by the same events.
    const Events events = GetResourceMultiplierEvents();
    std::vector<MultipliedReward> multiplied;
    multiplied.reserve(rewards.size());
    for (const auto& [resource, amount, isFirstTime] : rewards) {
        const int multiplier = GetMultiplier(nodeType, events, UidOf(*resource), isFirstTime);
        // The amount is stored already multiplied: 50 with a multiplier of 3 becomes 150. Whoever
        // shows it must not apply Multiplier again.
        multiplied.push_back({resource, amount * multiplier, multiplier, isFirstTime});
    }
    return multiplied;
}

std::vector<MultipliedReward> ResourceUtil::GetResourceAmountsAndMultipliersForLivingWorldNodeType(
    LivingWorldNodeType nodeType, const PotentialRewards& rewards) const {
    std::vector<CampaignReward> repeated;
    for (const auto& [resource, amount] : rewards)
        repeated.push_back({resource, amount});
    return GetResourceAmountsAndMultipliersForLivingWorldNodeType(nodeType, repeated);
}

bool ResourceUtil::HasAnyRewardWithMultiplierEvent(LivingWorldNodeType nodeType,
                                                   std::span<const CampaignReward> rewards) const {
    return HasMultiplied(GetResourceAmountsAndMultipliersForLivingWorldNodeType(nodeType, rewards));
}

bool ResourceUtil::HasAnyRewardWithMultiplierEvent(LivingWorldNodeType nodeType,
                                                   const PotentialRewards& rewards) const {
    return HasMultiplied(GetResourceAmountsAndMultipliersForLivingWorldNodeType(nodeType, rewards));
}

bool ResourceUtil::HasAnyNodeWithResourceMultiplier(const LivingWorldLocationModel& location,
                                                    MissionDifficulty difficulty) const {
    for (const auto& [uid, node] : location.AllNodeByUid()) {
        // The lock is checked first, so missions in closed sectors aren't looked at, and the first
        // open node with a bonus ends the search.
        if (!node->SectorModel()->IsLocked() && HasAnyMissionWithResourceMultiplier(*node, difficulty))
            return true;
    }
    return false;
}

bool ResourceUtil::HasAnyMissionWithResourceMultiplier(const LivingWorldNodeModel& node,
                                                       MissionDifficulty difficulty) const {
    return std::ranges::any_of(node.Missions(), [&](const auto& mission) {
        // The channel depends on the node's type, so it is handed down along with the mission.
        return HasAnyRewardsWithMultiplierEvent(*mission, node.GetNodeType(), difficulty);
    });
}

bool ResourceUtil::HasAnyRewardsWithMultiplierEvent(const LivingWorldMissionModel& mission,
                                                    LivingWorldNodeType nodeType,
                                                    MissionDifficulty difficulty) const {
    const auto content = mission.GetContentForDifficulty(difficulty);
    const auto reward = content ? _database->Get<MissionRewardData>(content->RewardId) : nullptr;
    // A mission without content for this difficulty, or whose reward isn't in the database, has no
    // bonus. The last argument is true until the mission has been completed at this very
    // difficulty; a win at another one doesn't change it.
    return reward && HasAnyRewardWithMultiplierEvent(
                         nodeType, GetPotentialRewardsForCampaign(*reward, *_database,
                                                                  !mission.IsCompleted(difficulty)));
}

bool ResourceUtil::IsCharacterShardsInMultiplierEvent(const RosterCharacterModel& character) const {
    const auto& shards = character.CharacterShardResource;
    // Neither channel nor size of the multiplier is checked, so this can be true while
    // GetMultiplier returns 1 for the same shards on a given node.
    return shards && std::ranges::any_of(GetResourceMultiplierEvents(), [&](const auto& event) {
               return Multiplies(*event, UidOf(*shards));
           });
}

}  // namespace Havrel
