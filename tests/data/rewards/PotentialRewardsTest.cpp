/*
 * Checks which rewards a mission, a campaign mission or an objective may bring, and which frame a
 * reward is shown in. The helpers build the specifications: Fixed makes an amount, Of names a
 * resource by its uid, and Drop joins them for the first win and for each win. The uids are looked
 * up in the database only when the rewards are asked for. A mission leaves out a uid without a
 * record, while an objective throws.
 */
#include <gmock/gmock.h>

#include "data/BasicRewardSpecification.h"
#include "data/CoeffQuantity.h"
#include "data/CurrencyRessource.h"
#include "data/DropInfo.h"
#include "data/DropRewardSpecification.h"
#include "data/FixedQuantity.h"
#include "data/GearItemRarityData.h"
#include "data/GearItemResource.h"
#include "data/MissionRewardData.h"
#include "data/ObjectiveRewardData.h"
#include "data/ResourceRewardProperty.h"
#include "data/RewardConfig.h"
#include "data/SpriteDataRef.h"
#include "data/rewards/PotentialRewards.h"
#include "data/rewards/Reward.h"
#include "data/rewards/RewardFrames.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::Pointer;

std::shared_ptr<const BaseQuantity> Fixed(int amount) {
    auto quantity = std::make_shared<FixedQuantity>();
    quantity->Quantity = amount;
    return quantity;
}

// The uid isn't checked here, which lets the tests name resources that don't exist.
std::shared_ptr<const BaseRewardProperty> Of(std::string uid) {
    auto property = std::make_shared<ResourceRewardProperty>();
    property->Resource = DataReference(std::move(uid));
    return property;
}

/// An amount of 0 stands for no such drop.
std::shared_ptr<const DropRewardSpecification> Drop(std::string uid, int firstTime, int allTime) {
    const auto info = [](int amount) -> std::shared_ptr<const DropInfo> {
        // The missing drop is a null pointer, not a quantity of 0, so the code that reads drops
        // has to check for it.
        if (amount == 0) return nullptr;
        auto info = std::make_shared<DropInfo>();
        info->Quantity = Fixed(amount);
        return info;
    };
    auto drop = std::make_shared<DropRewardSpecification>();
    drop->Properties = {Of(std::move(uid))};
    drop->FirstTime = info(firstTime);
    drop->AllTime = info(allTime);
    return drop;
}

TEST(PotentialRewards, AddWhatTheFirstWinAndEachWinBring) {
    GameLoop game;
    RecordedReports reports;
    RecordsInMemory database;
    const auto& gold = database.Add<CurrencyRessource>("gold");
    const auto& gems = database.Add<CurrencyRessource>("gems");
    MissionRewardData mission;
    mission.FriendlyName = "M";
    // Gold appears twice, "lost" has no record, and gems come with the first win only.
    mission.MissionDropList = {Drop("gold", 0, 2), Drop("lost", 1, 1), Drop("gems", 5, 0),
                               Drop("gold", 0, 1)};

    // Counts three wins, the first one included. Gold adds up over both drops to (2 + 1) * 3 = 9;
    // gems count once, as 5.
    EXPECT_THAT(GetPotentialRewards(mission, database, true, 3),
                ElementsAre(Pair(Pointer(&gold), 9), Pair(Pointer(&gems), 5)));
    // Without the first win the gems are gone, but gold stays the same.
    EXPECT_THAT(GetPotentialRewards(mission, database, false, 3), ElementsAre(Pair(Pointer(&gold), 9)));
    // With no wins gold would come to 0, and it is left out, not listed with 0.
    EXPECT_THAT(GetPotentialRewards(mission, database, false, 0), IsEmpty());

    // Here the drops aren't added up: the two of gold stay apart with 2 and 1. The gems of the
    // first win come before them, although they were entered later.
    const auto campaign = GetPotentialRewardsForCampaign(mission, database, true);
    // Stops the test if the size is wrong, as the elements read below might not exist.
    ASSERT_EQ(campaign.size(), 3u);
    EXPECT_EQ(campaign[0].Resource.get(), &gems);
    EXPECT_TRUE(campaign[0].IsFirstTime);
    EXPECT_EQ(campaign[1].Amount, 2);
    EXPECT_EQ(campaign[2].Amount, 1);
    EXPECT_EQ(GetPotentialRewardsForCampaign(mission, database, false).size(), 2u);
    // The report names the missing uid and the mission's FriendlyName.
    EXPECT_THAT(reports.Take(), Contains("Campaign reward lost for M doesn't exist."));
}

TEST(PotentialRewards, OfObjectivesHaveToBeKnown) {
    GameLoop game;
    RecordedReports reports;
    RecordsInMemory database;
    const auto& gold = database.Add<CurrencyRessource>("gold");
    const auto reward = [](std::string uid, std::shared_ptr<const BaseQuantity> quantity) {
        auto basic = std::make_shared<BasicRewardSpecification>();
        basic->Properties = {Of(std::move(uid))};
        basic->Quantity = std::move(quantity);
        return basic;
    };
    ObjectiveRewardData objective;
    // Two rewards of the same resource become one: 5 + 7 = 12.
    objective.BasicRewardList = {reward("gold", Fixed(5)), reward("gold", Fixed(7))};
    EXPECT_THAT(GetPotentialRewards(objective, database), ElementsAre(Pair(Pointer(&gold), 12)));
    // Unlike the drop of a mission, an unknown resource isn't skipped here.
    objective.BasicRewardList = {reward("lost", Fixed(5))};
    EXPECT_THROW(GetPotentialRewards(objective, database), ArgumentNullException);
    // An amount is only known for a FixedQuantity, so another kind of quantity is refused even
    // though the resource exists.
    objective.BasicRewardList = {reward("gold", std::make_shared<CoeffQuantity>())};
    EXPECT_THROW(GetPotentialRewards(objective, database), InvalidCastException);
}

TEST(RewardFrames, AreThoseOfTheRarityForGear) {
    RecordsInMemory database;
    auto& rarity = database.Add<GearItemRarityData>("epic");
    rarity.Background = std::make_shared<SpriteDataRef>();
    GearItemResource gear;
    // Gear refers to its rarity by uid, which is why the frame can't be found without the
    // database.
    gear.Rarity = DataReference("epic");
    RewardConfig config;
    config.DefaultShadow = std::make_shared<SpriteDataRef>();
    const RewardFrames frames(config);
    // Compares pointers, so it has to be the very sprite of the rarity record.
    EXPECT_EQ(frames.GetRewardFrame(&gear, database)->Background, rarity.Background);
    const CurrencyRessource gold;
    EXPECT_EQ(frames.GetRewardFrame(&gold, database)->Shadow, config.DefaultShadow);
    // No resource at all is allowed and gets the same default frame as a resource that isn't gear.
    EXPECT_EQ(frames.GetRewardFrame(&gold, database), frames.GetRewardFrame(nullptr, database));
}

}  // namespace
}  // namespace Havrel
