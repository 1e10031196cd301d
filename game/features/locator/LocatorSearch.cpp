/*
 * Finds the places that yield a given resource: missions, quests, shop bundles, events and the
 * battle pass. Each search takes its services and models from the context, compares rewards or
 * contents with the uid and returns the matches; an empty result, or false for the battle pass,
 * means that there are none. Nothing is stored between calls. The mission searches read living
 * world models, which is why LocatorController calls UpdateLivingWorldNodes before them.
 */
#include "game/features/locator/LocatorSearch.h"

#include "data/ChoiceNodeData.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldState.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/MissionRewardData.h"
#include "data/ResourceData.h"
#include "data/constants/StaticDataUids.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/shop/ShopService.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventsModel.h"
#include "models/events/MilestoneEventModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

// Presence alone decides; the amount is not looked at.
bool Contains(const PotentialRewards& rewards, std::string_view uid) {
    for (const auto& [resource, amount] : rewards) {
        if (resource->Uid == uid) return true;
    }
    return false;
}

bool Grants(const std::optional<RewardObject>& reward, std::string_view uid) {
    // Checked from the outside in, since the reward may be absent and its reference may lead to no
    // record.
    return reward && reward->Resource.Reference() && reward->Resource.Reference()->Uid == uid;
}

// Adds one entry for each difficulty that yields the item, so a mission that does so at two of
// three appears twice. The entries point to node and mission without owning them; both must
// outlive the result.
void LocateIn(CampaignNodeModel& node, LivingWorldMissionModel& mission, std::string_view uid,
              const IDatabaseService& database, const ResourceUtil& multipliers,
              std::vector<LocatedMission>& found) {
    if (!mission.MissionData()) return;
    const auto isItem = [&](const auto& reward) { return reward.Resource && reward.Resource->Uid == uid; };
    for (const auto& [difficulty, content] : mission.MissionData()->ContentByDifficulty) {
        const auto reward = database.Get<MissionRewardData>(content->RewardId);
        if (!reward) continue;
        // The last argument is true while the mission is not yet completed at this difficulty, so
        // the rewards of a first win can be told from those of a repeat.
        const auto possible =
            GetPotentialRewardsForCampaign(*reward, database, !mission.IsCompleted(difficulty));
        if (std::ranges::none_of(possible, isItem)) continue;

        auto rewards = multipliers.GetResourceAmountsAndMultipliersForLivingWorldNodeType(
            LivingWorldNodeType::Campaign, possible);
        // false sorts before true, hence the negations. The item as a first-time reward gives
        // (false, false) and leads, followed by the item otherwise, then other first-time rewards,
        // then the rest. Being stable, the sort keeps the given order within each of these groups.
        std::ranges::stable_sort(rewards, {}, [&](const MultipliedReward& each) {
            return std::pair(!isItem(each), !each.IsFirstTime);
        });
        found.push_back({&node, &mission, difficulty, std::move(rewards)});
    }
}

/// At how many of its difficulties the mission yields the item.
int CountYields(const LivingWorldMission& mission, std::string_view uid, const IDatabaseService& database) {
    const auto data = database.Get<MissionData>(mission.Data.Uid);
    if (!data) return 0;
    int count = 0;
    for (const auto& [difficulty, content] : data->ContentByDifficulty) {
        const auto reward = database.Get<MissionRewardData>(content->RewardId);
        // Adds 1 or 0, the bool being converted to int; missing reward data ends the expression
        // before it is dereferenced. Completion plays no part here, unlike in LocateIn.
        count += reward && Contains(GetPotentialRewards(*reward, database, true), uid);
    }
    return count;
}

}  // namespace

bool LocatedMission::IsUnlocked() const {
    // Node and mission must both be open: a playable node is not enough if the mission is locked
    // at this difficulty. A node that is not playable now still passes if one of its missions was
    // completed at Normal.
    return (Node->IsPlayable() || Node->HasCompletedAnyMission(MissionDifficulty::Normal)) &&
           Mission->IsMissionUnlocked(Difficulty);
}

std::optional<int> GetWinRefreshCost(Context& context, const LocatedMission& mission) {
    const auto state = context.GetBinding<LivingWorldService>()->GetMissionState(
        mission.Node->Location()->Uid(), mission.Node->Uid(), mission.Mission->Mission()->Data.Uid,
        mission.Difficulty);
    if (!state) return std::nullopt;
    return LivingWorldService::GetWinRefreshCost(
        *state, *context.GetBinding<IDatabaseService>()->GetConfig<LivingWorldConfig>());
}

void LocatorSearch::UpdateLivingWorldNodes(Context& context) {
    context.GetBinding<PlayerStateService>()->InvokeUpdate<LivingWorldState>();
}

std::vector<LocatedMission> LocatorSearch::FetchCampaignNodes(Context& context, std::string_view uid) {
    const auto database = context.GetBinding<IDatabaseService>();
    const auto multipliers = context.GetBinding<ResourceUtil>();
    std::vector<LocatedMission> found;
    for (const LivingWorldLocationModel* const location :
         context.GetBinding<LivingWorldModel>()->PlayableLocations()) {
        for (CampaignNodeModel* const node : location->GetAllNodesOfType<CampaignNodeModel>()) {
            for (const auto& mission : node->Missions())
                LocateIn(*node, *mission, uid, *database, *multipliers, found);
        }
    }
    // Puts what can be played now first without disturbing the order otherwise: locked A, open B,
    // locked C, open D becomes B, D, A, C. Locked missions stay in the result.
    std::ranges::stable_partition(found, &LocatedMission::IsUnlocked);
    return found;
}

std::vector<Ref<ChoiceNodeModel>> LocatorSearch::FetchChoiceMissions(Context& context, std::string_view uid) {
    const auto database = context.GetBinding<IDatabaseService>();
    // A node can occur here several times, once for each mission and difficulty that yields the
    // item. A mission that does so at two difficulties inserts it twice, one that never does
    // inserts it zero times.
    std::vector<Ref<ChoiceNodeModel>> found;
    for (const auto& location : context.GetBinding<LivingWorldModel>()->Locations()) {
        // Has to come before the active nodes are asked for, so that they are picked by their
        // current status.
        location->UpdateChoiceNodesStatus();
        for (ChoiceNodeModel* const node : location->GetActiveChoiceNodes()) {
            if (node->IsCompleted(MissionDifficulty::Normal)) continue;
            for (const auto& [faction, missions] : node->Data()->MissionsByFaction) {
                // Begins at the current mission, so those before it are left out. The same index
                // applies to the list of each faction, and a null list ends the loop at once.
                for (auto index = static_cast<std::size_t>(node->CurrentMissionIndex());
                     missions && index < missions->size(); ++index)
                    found.insert(found.end(),
                                 static_cast<std::size_t>(CountYields(*(*missions)[index], uid, *database)),
                                 node);
            }
        }
    }
    return found;
}

std::vector<QuestType> LocatorSearch::FetchQuestsInfo(Context& context, std::string_view uid) {
    const auto database = context.GetBinding<IDatabaseService>();
    std::vector<QuestType> found;
    for (const auto& [id, quest] : context.GetBinding<QuestsModel>()->AllQuestModelsById()) {
        const auto* const threshold = quest->GetCurrentThreshold();
        // A quest without a current threshold is skipped. So is one whose type is already listed,
        // which keeps each type unique and saves working out its rewards.
        if (!threshold || std::ranges::count(found, quest->QuestType()) > 0) continue;
        // Only the current threshold counts; an item that comes with a later one is not reported
        // yet.
        if (Contains(threshold->GetPotentialRewards(*database), uid)) found.push_back(quest->QuestType());
    }
    return found;
}

std::vector<std::shared_ptr<ShopBundleModel>> LocatorSearch::FetchShopBundleInfo(Context& context,
                                                                                 std::string_view uid) {
    auto bundles = context.GetBinding<ShopService>()->FetchAllSpecialOffers();
    // A bundle of exactly one item is dropped even if that is the item sought; the others stay
    // only if they contain it.
    std::erase_if(bundles, [&](const auto& bundle) {
        return bundle->Data().Items.size() == 1 || !bundle->GetItem(uid);
    });
    return bundles;
}

std::vector<std::shared_ptr<HubEventModel>> LocatorSearch::FetchCharacterEvents(Context& context,
                                                                                std::string_view uid) {
    // No character events are reported before the FtueMain tutorial has been entered.
    if (!context.GetBinding<TutorialModel>()->IsInTutorialOrCompleted(StaticDataUids::Tutorial::FtueMain))
        return {};
    const auto database = context.GetBinding<IDatabaseService>();
    const auto yields = [&](const auto& mission) {
        return !mission->IsCompleted() && Contains(mission->GetPotentialRewards(*database), uid);
    };
    std::vector<std::shared_ptr<HubEventModel>> found;
    for (const auto& event : context.GetBinding<EventsModel>()->CharacterEvents) {
        // The event must still be uncompleted at Normal, and one uncompleted mission that yields
        // the item is enough.
        if (!event->IsCompleted(MissionDifficulty::Normal) && std::ranges::any_of(event->Missions(), yields))
            found.push_back(event);
    }
    return found;
}

std::vector<std::shared_ptr<HubEventModel>> LocatorSearch::FetchMilestoneEvents(Context& context,
                                                                                std::string_view uid) {
    const auto database = context.GetBinding<IDatabaseService>();
    std::vector<std::shared_ptr<HubEventModel>> found;
    for (const auto& event : context.GetBinding<EventsModel>()->MilestoneEvents) {
        for (int index = 0; const auto& threshold : event->Progress().Thresholds()) {
            // The increment sits in the first operand, which is evaluated on each pass, so index
            // keeps step with the thresholds even when the loop continues. Behind the || it would
            // fall back after each claimed threshold.
            if (event->Progress().IsThresholdClaimed(index++) ||
                !Contains(threshold.GetPotentialRewards(*database), uid))
                continue;
            found.push_back(event);
            // One unclaimed threshold is enough; without the break an event would be listed once
            // for each threshold that matches.
            break;
        }
    }
    return found;
}

bool LocatorSearch::FetchBattlePass(Context& context, std::string_view uid) {
    const auto season = context.GetBinding<BattlePassService>()->GetActiveBattlePassEvent();
    // The order matters: the season is tested before its basic pass is read, and both before the
    // pass is dereferenced below.
    if (!season || !season->BasicBattlePass || !CheckFeature(context, PseudoEnums::Feature::BattlePass))
        return false;
    const BattlePassObject& track = *season->BasicBattlePass;
    for (int index = 0; index < track.GetTotalTiersCount(); ++index) {
        const BattlePassTierObject& tier = track.GetTierOrEndlessTierAtIndex(index);
        // Either of a tier's two rewards counts, and the first match ends the search.
        if (Grants(tier.Reward, uid) || Grants(tier.BonusReward, uid)) return true;
    }
    return false;
}

}  // namespace Havrel
