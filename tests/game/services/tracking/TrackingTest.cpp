#include <gmock/gmock.h>

#include "backend/game-server/commands/OnlineStorageCommands.h"
#include "battle/rules/BattleController.h"
#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpPlayerProfile.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/notifications/device/RecordingNotificationCenter.h"
#include "game/services/tracking/attribution/AttributionKit.h"
#include "game/services/tracking/attribution/DisabledAdjustService.h"
#include "game/services/tracking/battles/BattleAutoWinTracker.h"
#include "game/services/tracking/battles/BattleEndTracking.h"
#include "game/services/tracking/characters/CharacterDi2Analytics.h"
#include "game/services/tracking/characters/CharacterItems.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/battle/BattleModel.h"
#include "models/roster/RosterModel.h"
#include "sdk/analytics/OstrelAnalyticsService.h"
#include "sdk/common/OstrelCommonService.h"
#include "serialization/loose/LooseJson.h"
#include "stand-in/world/Call.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/battle/rules/kit/SampleBattles.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Received = std::vector<StandIn::CollectedEvent>;

constexpr const char* Gems = "seb2yhnl";
constexpr const char* Credits = "p9imr4dk";
constexpr const char* Energy = "8fc3bdyj";

std::vector<std::string> NamesOf(const Received& events) {
    std::vector<std::string> names;
    for (const auto& event : events)
        names.push_back(event.Name);
    return names;
}

class Tracking : public testing::Test {
protected:
    Received Deliver() { return Game.TakeTrackedEvents(); }

    Received Start() {
        Game.Start();
        return Deliver();
    }

    TestGame Game;
};

TEST_F(Tracking, AFirstBootReportsWhatWaitedAndThenTheOpeningEvents) {
    std::vector<std::string> order;
    for (const auto& event : Start()) {
        if (event.Name == "GameProgress") continue;
        if (order.empty() || order.back() != event.Name || event.Name == "ItemAction")
            order.push_back(event.Name);
        if (event.Name == "UpiInventory") break;
    }
    EXPECT_THAT(order, ElementsAre("AppInit", "AppForegroundedAndInit", "ItemAction", "AppInit", "GameCustom",
                                   "GameInteraction", "ItemAction", "ItemAction", "UpiInventory"));
    const Received actions = Game.Collector.Events("ItemAction");
    ASSERT_GE(actions.size(), 3U);
    EXPECT_EQ(actions[1]["reasonForBonus"], "initial_resources");
    EXPECT_EQ(actions[2]["customData"]["context"], "session_initialization");
    EXPECT_EQ(actions[2]["userId"]["value"], std::to_string(Game.AccountId()));
    EXPECT_EQ(actions[2]["playerState"]["customStates"].If<LooseMap>()->size(), 20U);
}

TEST_F(Tracking, APurchaseCarriesItsChangeAndTheBalanceAfterIt) {
    Start();
    const auto resources = Game.Get<ResourceModel>();
    resources->ChangeResourceCount(Gems, 70 - resources->GetResourceAmount(Gems));
    Game.Get<ItemActionDi2Analytics>()->SendSpendHcRefreshDailyShopEvent(
        {{Gems, -50}, {Credits, 0}, {"unknown", 3}});

    const Received events = Deliver();
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction"));
    EXPECT_EQ(ToJson(events[0]["customData"])
                  .find(R"({"context":"daily_shop","subcontext":"shop_refresh","collectedEnvironment")"),
              0U);
    EXPECT_EQ(events[0]["itemDeltas"].If<LooseList>()->size(), 1U);
    EXPECT_THAT(events[0].Bytes, HasSubstr(std::string("\x08gems\x00\x02\x02\x00\x64\x00\x8c\x01", 13)));
    EXPECT_THAT(ToJson(events[0]["balances"]), HasSubstr(R"("balance":70)"));
}

TEST_F(Tracking, TrainingIsLinkedToWhatItCost) {
    Start();
    const auto characters = Game.Get<CharacterDi2Analytics>();
    const auto before = characters->CreateUniquePlayerItemFromRosterCharacterModel(
        *Game.Get<RosterModel>()->CharacterModels().begin()->second);
    auto after = before;
    after.Level = before.Level.value() + 2;
    characters->SendCharacterTrainEvent(before, after, "Hero", {{Credits, -5}});

    const Received events = Deliver();
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction", "UpiManage"));
    EXPECT_EQ(events[1]["itemActionUUID"], events[0]["eventUUID"]);
    EXPECT_EQ(events[1]["customData"]["n_level_ups"], "2");
    EXPECT_EQ(CharacterItems::CreateUuidFromPlayerAndCharacterId("hero0001", 1000000000001).ToString(),
              "4A3F7F4ABA17555F4D5BCCF1508F42D6");
}

TEST_F(Tracking, BattlesEndInTheEventsOfTheirKind) {
    Start();
    const auto end = [&](std::shared_ptr<const BattleDetailsBase> details, std::optional<bool> won,
                         bool timedOut = false) {
        BattleSetup setup = SampleBattleSetup(SampleBattleUids().front(), 1);
        setup.Details = std::move(details);
        BattleController battle(SampleBattleDesign(), std::move(setup));
        BattleModel& model = *battle.Model();
        Game.Get<BattleEndTracking>()->FillBattleTrackingDetailsAtStartup(model);
        model.BattleReportPayload->BattleDuration = 95;
        model.BattleReportPayload->HasQuit = !won;
        if (won) {
            const auto results = std::make_shared<BattleResults>();
            results->BattleWon = *won;
            model.BattleResults = results;
        }
        Game.Get<BattleEndTracking>()->SendBattleEndTrackingEvent(model, {}, timedOut);
        return Deliver();
    };

    const Received win = end(std::make_shared<LivingWorldBattleDetails>(), true);
    ASSERT_THAT(NamesOf(win), ElementsAre("ItemAction", "UpiGameplayEpisode"));
    EXPECT_EQ(win[0]["customData"]["subcontext"], "win");
    EXPECT_EQ(win[1]["itemActionUUID"], win[0]["eventUUID"]);
    EXPECT_EQ(win[1]["durationMs"].ToInteger(), 95'000);
    EXPECT_EQ(win[1]["outcome"], "Win");

    const Received flight = end(std::make_shared<LivingWorldBattleDetails>(), std::nullopt);
    ASSERT_THAT(NamesOf(flight), ElementsAre("ItemAction", "UpiGameplayEpisode"));
    EXPECT_EQ(flight[0]["customData"]["subcontext"], "defeat_compensation");
    EXPECT_EQ(flight[1]["outcome"], "Quit");

    // Without a match id, a league or a profile of the player's
    const auto match = std::make_shared<PvpBattleDetails>();
    match->OpponentProfile = std::make_shared<PvpPlayerProfile>();
    const Received draw = end(match, false, true);
    ASSERT_THAT(NamesOf(draw), ElementsAre("UpiPvpPlayer"));
    EXPECT_EQ(draw[0]["outcome"], "Draw");
    EXPECT_EQ(draw[0]["customData"]["opponentUUID"], "bot");
}

TEST_F(Tracking, AnAutoWinIsLinkedToItsRewardsAndNotToItsFee) {
    Start();
    BattleAutoWinTracker::SendAutoWinTrackerEvent(
        *Game.Get<ItemActionDi2Analytics>(), *Game.Get<UpiGameplayEpisodeDi2Analytics>(),
        {.BattleType = "campaign", .BattleId = "Docks"}, 1, 4, {{Energy, -6}, {Credits, 500}});

    const Received events = Deliver();
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction", "ItemAction", "UpiGameplayEpisode"));
    EXPECT_THAT(ToJson(events[0]["itemDeltas"]), HasSubstr(R"("debits":6)"));
    EXPECT_THAT(ToJson(events[1]["itemDeltas"]), HasSubstr(R"("credits":500)"));
    EXPECT_EQ(events[2]["itemActionUUID"], events[1]["eventUUID"]);
    EXPECT_EQ(events[2]["customData"]["level_name"], "docks");
}

TEST_F(Tracking, AMissionThatIsPlayedReportsItsFeeItsRewardsAndItsEnd) {
    Start();
    OpenMap(Game);
    OpenChapter(Game, "node-docks");
    TapOnMap(Game, "mission-docks-1");
    for (const char* const button :
         {"CampaignDetailedMissionNodePopupView/Start", "Recommend", "PreBattleView/Main"})
        Game.Play().Tap(button);
    WinBattle(Game);
    LeaveResults(Game);
    WaitForMap(Game);

    Received events = Deliver();
    std::erase_if(events, [](const auto& event) {
        return event.Name != "ItemAction" && event.Name != "UpiGameplayEpisode";
    });
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction", "ItemAction", "UpiGameplayEpisode"));
    EXPECT_EQ(events[0]["customData"]["subcontext"], "entry_fee");
    EXPECT_EQ(events[1]["customData"]["subcontext"], "win");
    EXPECT_THAT(
        ToJson(events[1]["balances"]),
        HasSubstr(fmt::format(R"("balance":{})", Game.Get<ResourceModel>()->GetResourceAmount(Credits))));
    EXPECT_EQ(events[2]["itemActionUUID"], events[1]["eventUUID"]);
    EXPECT_EQ(events[2]["outcome"], "Win");
}

TEST_F(Tracking, AScreenThatIsOpenedIsReportedOnce) {
    Start();
    AHomeContext::TryGet<IHomeNavigationController>()->GoTo(HomeScreen::Mailbox);
    Game.Play().WaitFor("MailBoxView");
    std::vector<std::string> features;
    for (const auto& event : Deliver()) {
        if (event.Name == "GameInteraction") features.push_back(*event["featureId"].If<std::string>());
    }
    EXPECT_THAT(features, ElementsAre("mailbox"));
}

TEST_F(Tracking, ALaunchByAReminderNamesItsKind) {
    Game.Options.PrepareRoot = [prepare = Game.Options.PrepareRoot](Context& root) {
        prepare(root);
        root.GetBinding<RecordingNotificationCenter>()->Opened.emplace().Group = "local_quest";
    };
    Start();
    const Received launches = Game.Collector.Events("AppForegroundedAndInit");
    ASSERT_EQ(launches.size(), 1U);
    EXPECT_EQ(launches[0]["openMethod"], "localNotification");
    EXPECT_EQ(launches[0]["openInfo"], "local_quest");
}

TEST_F(Tracking, ANewRootReportsItsExperimentsInTheSameSession) {
    const Received first = Start();
    Game.Server.Run(Game.AccountId(), [](StandIn::Call& call) {
        call.Own<OvrinNet::BasicOnlineStorage>("fmb_ab").Content =
            *ParseJson(R"({"SHOP":null,"Shop":{"s":"B","v":2}})").If<LooseMap>();
    });
    const auto former = Game.Get<TrackingChannel>();
    Game.StartUp().ReBootstrap();
    Game.Play().WaitUntil("the root has gone", [&] { return !former; });
    Game.WaitUntilStarted();

    EXPECT_THAT(NamesOf(Deliver()), testing::Not(testing::Contains("AppInit")));
    const Received groups = Game.Collector.Events("AbTestGroup");
    ASSERT_EQ(groups.size(), 1U);
    EXPECT_EQ(ToJson(groups[0]["experimentTreatments"]), R"({"shop":"b_v2"})");
    EXPECT_EQ(groups[0]["sessionUUID"], first.back()["sessionUUID"]);
    EXPECT_EQ(groups[0]["userId"]["value"], std::to_string(Game.AccountId()));
}

TEST_F(Tracking, DisabledByTheBackendItSendsNothingAndTheGameGoesOn) {
    Game.Options.PrepareRoot = [prepare = Game.Options.PrepareRoot](Context& root) {
        prepare(root);
        root.GetBinding<LoginService>()->Connected +=
            [] { AppContext::Get<OvrinNet::DisabledServices>()->Set({"TALVERAAV2"}); };
    };
    Game.Start();
    EXPECT_FALSE(Game.Get<ItemActionDi2Analytics>()->SendLevelUpEvent({{Gems, 5}}));
    EXPECT_FALSE(Game.Get<GameInteractionDi2Analytics>()->SendMailboxOpenedEvent());
    EXPECT_THAT(Game.Collector.Events(), IsEmpty());
}

TEST_F(Tracking, AMilestoneIsSentOnceForAnInstall) {
    Game.Start();
    Game.Get<AnalyticsManager>()->TrackPvpBattleOver();
    Game.Get<AnalyticsManager>()->TrackPvpBattleOver();
    EXPECT_THAT(Game.Get<AttributionKit>()->Tokens, ElementsAre("h5c6ly"));
    Game.Start();
    Game.Get<AnalyticsManager>()->TrackPvpBattleOver();
    EXPECT_THAT(Game.Get<AttributionKit>()->Tokens, IsEmpty());
}

static_assert(!std::is_abstract_v<DisabledAdjustService>, "It has to keep up with its interface.");

TEST_F(Tracking, AChildIsNeitherNamedNorAttributed) {
    Game.Popups.IsOfAge = false;
    const Received events = Start();
    ASSERT_FALSE(events.empty());
    for (const auto& event : events)
        EXPECT_TRUE(event["userId"].IsNull()) << event.Name;
    Game.Get<AnalyticsManager>()->TrackTutorialMainEnd();
    EXPECT_FALSE(Game.Get<AttributionKit>()->Started);
}

}  // namespace

}  // namespace Havrel
