#pragma once

#include "data/MissionDifficulty.h"
#include "data/QuestType.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/events/HubEventModel.h"
#include "models/shop/BaseSaleModel.h"

namespace Havrel {

class Context;

/// A mission at one difficulty.
struct LocatedMission {
    Ref<CampaignNodeModel> Node;
    Ref<LivingWorldMissionModel> Mission;
    MissionDifficulty Difficulty{};
    /// The item first, then what only a first win brings.
    std::vector<MultipliedReward> PossibleRewards;

    bool IsUnlocked() const;
};

/// In gems. None for a mission that has never been played.
std::optional<int> GetWinRefreshCost(Context& context, const LocatedMission& mission);

// Where the item with a uid can be had now.
namespace LocatorSearch {

/// The two searches of the map go by what this leaves.
void UpdateLivingWorldNodes(Context& context);
/// Those that can be played first.
std::vector<LocatedMission> FetchCampaignNodes(Context& context, std::string_view uid);
/// A node once for each of its missions and difficulties that yields the item.
std::vector<Ref<ChoiceNodeModel>> FetchChoiceMissions(Context& context, std::string_view uid);

std::vector<QuestType> FetchQuestsInfo(Context& context, std::string_view uid);
/// Not those that hold nothing else.
std::vector<std::shared_ptr<ShopBundleModel>> FetchShopBundleInfo(Context& context, std::string_view uid);
std::vector<std::shared_ptr<HubEventModel>> FetchCharacterEvents(Context& context, std::string_view uid);
std::vector<std::shared_ptr<HubEventModel>> FetchMilestoneEvents(Context& context, std::string_view uid);
bool FetchBattlePass(Context& context, std::string_view uid);

}  // namespace LocatorSearch

}  // namespace Havrel
