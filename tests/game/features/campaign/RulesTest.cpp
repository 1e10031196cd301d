/*
 * Checks the campaign's rules where numbers or an order matter: how strong enemies are, which
 * reward multiplier applies, and how notices follow each other. The first two are worked out by
 * calling the functions with made-up data, without a map. The others run the client, to see that
 * the popup agrees with what is paid and that closing one notice brings up the next.
 */
#include <gtest/gtest.h>

#include "data/BattleEnemyData.h"
#include "data/DistributionChannel.h"
#include "data/LivingWorldNodeType.h"
#include "data/MilestoneResource.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/MissionDifficulty.h"
#include "data/MissionState.h"
#include "data/database/FimbrelDataReference.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "engine/application/PlayerSettings.h"
#include "game/features/campaign/map/nodes/ChoiceNode.h"
#include "game/features/campaign/missions/MissionStart.h"
#include "game/features/campaign/notices/ReputationGameNotice.h"
#include "game/features/campaign/notices/VillainCampaignGameNotice.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/navigation/notices/IGameNotice.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "stand-in/world/World.h"
#include "support/time/WallClock.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/game/features/campaign/MapTest.h"

namespace Havrel {
namespace {

using Rules = MapTest;

TEST_F(Rules, TheEnemiesOfAChoiceFollowThePlayersStrength) {
    Game.Start();
    LivingWorldNodeModel* const node = World().GetNode("incident-cargo");
    LivingWorldMissionModel& mission = *node->Missions().front();
    const auto average = std::make_shared<BattleEnemyData>();
    average->Level = 7;
    const auto state = std::make_shared<MissionState>();
    state->AverageStats = average;
    state->DifficultyMultiplier = 1.5;
    mission.ApplyStateByDifficulty(MissionDifficulty::Normal, state);

    // With the difficulty's multiplier, health is 2 x 1.5 = 3, and a stat multiplier of 2 gives
    // level 2 x 1.5 = 3, while none gives level 1. Without it, health stays at 2 and the average
    // level of 7 counts: a stat multiplier of 2 makes it 14, whereas 1.5 and 0.5 both leave it at
    // 7.
    const struct {
        bool UsesMultiplier;
        std::optional<double> StatMultiplier;
        int Level;
        double Hp;
    } cases[] = {{true, std::nullopt, 1, 3},
                 {true, 2, 3, 3},
                 {false, 1.5, 7, 2},
                 {false, 2, 14, 2},
                 {false, 0.5, 7, 2}};
    for (const auto& [usesMultiplier, statMultiplier, level, hp] : cases) {
        // A fresh copy for each case, so the multipliers set here don't change the mission that
        // the next case starts from.
        Mission content = *mission.GetContentForDifficulty(MissionDifficulty::Normal);
        content.EnemyHpMultiplier = 2;
        content.EnemyStatMultiplier = statMultiplier;
        const auto payload = MakePreBattlePayload({node, mission.Mission(), "hero"}, content, usesMultiplier);
        EXPECT_EQ(payload.DefaultEnemyLevel, level);
        EXPECT_EQ(payload.DefaultEnemyHpModifier, hp);
    }
}

TEST(RewardMultipliers, TheHighestOnTheRewardsChannelCounts) {
    using enum DistributionChannel;
    // Each event covers gold only and a single channel, so a result can be traced to one event.
    const auto event = [](int multiplier, DistributionChannel channel) {
        const auto made = std::make_shared<ResourceMultiplierEvent>();
        made->ResourceGroup = {{ResourceDataReference("gold")}};
        made->DistributionChannels = {channel};
        made->Multiplier = multiplier;
        return made;
    };
    const ResourceUtil::Events events{event(3, CampaignNodeRepeat), event(2, CampaignNodeRepeat),
                                      event(5, ChoiceNode)};
    // Two events share this channel with 3 and 2. The higher one counts alone; they are neither
    // added to 5 nor multiplied to 6.
    EXPECT_EQ(ResourceUtil::GetMultiplier(LivingWorldNodeType::Campaign, events, "gold", false), 3);
    // The last argument turns the repeat channel off for a campaign node. No other event fits, so
    // the reward stays as it is, with a multiplier of 1.
    EXPECT_EQ(ResourceUtil::GetMultiplier(LivingWorldNodeType::Campaign, events, "gold", true), 1);
    EXPECT_EQ(ResourceUtil::GetMultiplier(LivingWorldNodeType::Campaign, events, "tin", false), 1);
    EXPECT_EQ(ResourceUtil::GetMultiplier(LivingWorldNodeType::Choice, events, "gold", true), 5);
    EXPECT_EQ(ResourceUtil::GetMultiplier(LivingWorldNodeType::Event, events, "gold", false), 1);
}

TEST_F(Rules, WhileAnEventMultipliesARewardThePopupShowsWhatTheServerPays) {
    Game.Start();
    // The clock is moved before the map opens, as the raised reward depends on an event that runs
    // at that time.
    Game.PassTime(std::chrono::days(4));
    OpenBefore("mission-docks-2");
    OpenChapter(Game, "node-docks");
    // The first mission is already won in this preparation, so its popup offers the automatic win,
    // which pays without a battle.
    OpenMission("mission-docks-1");
    Player().Wait(1);
    EXPECT_EQ(Player().TextOf(std::string(Popup) + "/RewardComponent"), "400");

    const std::int64_t credits = Game.Amount("credits");
    TapOnPopup("AutoWin");
    Player().Tap("AutoWinPanel/Confirm");
    Player().WaitFor("AutoWinPanel/RewardComponent");
    EXPECT_EQ(Game.Amount("credits"), credits + 400);
}

TEST_F(Rules, ANoticeThatIsClosedWithTheBackKeyLetsTheNextOneShow) {
    OpenBefore("mission-docks-2");
    std::vector<std::string> heard;
    // Makes a handler that only writes down its word, so the list shows which handlers ran and in
    // what order.
    const auto note = [&](const char* what) {
        return Handler<>(this, [&heard, what] { heard.emplace_back(what); });
    };
    const auto notices = Game.Get<GameNoticeManager>();
    notices->Register(std::make_shared<VillainCampaignGameNotice>(note("closed")));
    notices->Register(std::make_shared<ReputationGameNotice>(
        Game.Get<IDatabaseService>()->GetAll<MilestoneResource>().front(), World().CurrentLocation,
        note("go"), note("back"), false));
    notices->RaisePopupAtLocation(GameNoticeLocation::LivingWorld);
    // The notice registered second is shown first, so the order of registration doesn't decide
    // here.
    WaitForText("ReputationMissionPopupView/Title", "Verrowick");
    Player().Wait(0.5);
    // The Back key has to run the notice's "back" handler and also free the way for the next. The
    // tap below can succeed only once that one is shown.
    Player().Back();
    Player().Tap("VillainCampaignPopupView/Ok");
    Player().WaitUntilGone("VillainCampaignPopupView");
    EXPECT_THAT(heard, testing::ElementsAre("back", "closed"));
    // The notice also records in the player's settings that it has been seen.
    EXPECT_EQ(PlayerSettings::GetInt("VillainCampaignPopupSeen"), 1);
}

}  // namespace

}  // namespace Havrel
