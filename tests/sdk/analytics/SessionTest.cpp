/*
 * Checks which events a session consists of, how long it lasts through pauses, and whose identity
 * its events carry. Boot starts the game and reports it as initialized, while Start stops short of
 * that; PauseFor then sends it to the background and back. SchemaIds gives the order in which
 * events reached the collector, so Game->Deliver has to come first where events are still queued.
 */
#include "sdk/events/AppInit.h"
#include "tests/sdk/analytics/Analytics.h"

namespace Talvera {
namespace {

using namespace std::chrono_literals;
using Events::IdType;
using testing::Each;
using testing::ElementsAre;

class Session : public Analytics {
protected:
    // Moves the date alone while the loop is paused and plays no time, so the length of the pause
    // can be learned only from the wall clock.
    void PauseFor(Milliseconds length) {
        Game->Loop.SetPaused(true);
        SimulatedDate::Set(WallClock::NowMs() + length.count());
        Game->Loop.SetPaused(false);
    }

    std::vector<int> SchemaIds() const {
        std::vector<int> ids;
        for (const auto& event : Collector.Events())
            ids.push_back(event.SchemaId);
        return ids;
    }
};

LooseValue Id(const char* type, std::string value) {
    return LooseMap{{"type", type}, {"value", std::move(value)}};
}

TEST_F(Session, AStartIsToldInFourEvents) {
    Game->Common.SetAnalyticsMarket(AnalyticsMarket::Samsung);
    Game->Common.TimezoneOffset = -330min;
    Game->Settings.LibraryVersions = {{"game", "7"}};
    Game->Callbacks.Identifiers = [] { return IdentifierValues{{IdType::PlayerId, "p"}}; };
    Game->Callbacks.OpenMethod = [] { return Events::AppOpenMethod::LocalNotification; };
    AnalyticsService& service = Boot();
    // Boot has already reported this, and the repeat adds no event: four are still expected.
    service.AppInitialized();
    Game->Deliver();

    ASSERT_THAT(SchemaIds(), ElementsAre(916, 915, 934, 916));
    EXPECT_THAT(Received("timeline", "AppInit"), ElementsAre("LoadStart", "LoadEnd"));
    EXPECT_THAT(Received("sessionUUID"), Each(service.SessionUuid().ToString()));
    EXPECT_THAT(Received("game"), Each(LooseValue(LooseMap{{"gameName", "hv"}, {"market", "Samsung"}})));
    const LooseValue player = Id("PlayerId", "p"), empty = LooseMap();
    // The first event, LoadStart, carries no user id yet; the later ones have the id from the
    // callback.
    EXPECT_THAT(Received("userId"), ElementsAre(LooseValue(), player, player, player));
    EXPECT_THAT(Received("customData"), ElementsAre(empty, empty, LooseValue(), empty));

    const auto opened = Collector.Events()[1];
    EXPECT_EQ(opened["clientEpochMs"], Begin);
    EXPECT_EQ(opened["deviceId"]["type"], "Nopra");
    EXPECT_EQ(opened["identifiers"], LooseValue(LooseList{player, opened["deviceId"]}));
    EXPECT_EQ(opened["openMethod"], "localNotification");
    EXPECT_EQ(opened["currentTZOffsetMinutes"], -330);
    EXPECT_EQ(opened["locale"], "en-US");
    EXPECT_EQ(opened["deviceFamily"], "Desktop");
    EXPECT_EQ(opened["libraryVersions"]["game"], "7");
    EXPECT_EQ(opened["libraryVersions"]["Talvera_AnalyticsSdk"], "4.8.0");
    EXPECT_THAT(Log.Types, Each(LogType::Log));
}

TEST_F(Session, TheLegacyStartNeedsNoCallAndTellsOfNoLoading) {
    Game->Settings.LegacyAppInit = true;
    // Without a call to AppInitialized, the legacy start still sends 915 and 934, and it leaves
    // out both 916 events.
    Game->Start();
    Game->Deliver();
    EXPECT_THAT(SchemaIds(), ElementsAre(915, 934));
}

TEST_F(Session, OutlastsTwoMinutesInTheBackgroundAndNoMore) {
    AnalyticsService& service = Boot();
    const Events::UUID first = service.SessionUuid();
    Game->Play(1000);
    PauseFor(120'000ms);
    EXPECT_EQ(service.SessionUuid(), first);
    EXPECT_EQ(Game->Status()->Session(), AnalyticsStatusSession::Initial);
    Game->Deliver();

    Game->Play(40);
    PauseFor(120'001ms);
    EXPECT_NE(service.SessionUuid(), first);
    EXPECT_EQ(Game->Status()->Session(), AnalyticsStatusSession::Changed);
    Game->Deliver();
    // The duration counts from the last start or return to the foreground, so the second pause
    // reports 40 and not 1040, though both fall in the same session.
    EXPECT_THAT(Received("sessionDurationMS", "AppBackgrounded"), ElementsAre(1000, 40));
    EXPECT_EQ(Received("sessionUUID", "AppForegroundedAndInit").back(), service.SessionUuid().ToString());
}

TEST_F(Session, EndsWhenTheComputerFallsAsleepAndNotWhenItWakes) {
    AnalyticsService& service = Boot();
    const Events::UUID first = service.SessionUuid();
    Game->Play(1000);
    // The date jumps while the loop still counts as running. The nine hours are taken as
    // background time, so the session changes, and its duration stays at the 1000 ms played.
    SimulatedDate::Advance(9h);
    PauseFor(0ms);
    EXPECT_NE(service.SessionUuid(), first);
    Game->Deliver();
    EXPECT_THAT(Received("sessionDurationMS", "AppBackgrounded"), ElementsAre(1000));
}

TEST_F(Session, BeginsAlsoWhenTheClockHasBeenReset) {
    SimulatedDate::Set(0);
    Boot();
    EXPECT_THAT(SchemaIds(), ElementsAre(916, 915, 934, 916));
}

TEST_F(Session, APauseBeforeTheGameIsReadyAsksItNothing) {
    // A call to this would throw, so the 913 event with its empty balances shows that it was not
    // asked.
    Game->Callbacks.GameBalances = []() -> Events::GameBalances { throw InvalidOperationException(); };
    Game->Start();
    PauseFor(1s);
    Game->Deliver();
    ASSERT_THAT(SchemaIds(), ElementsAre(916, 913));
    EXPECT_EQ(Collector.Events()[1]["connection"], "Offline");
    EXPECT_EQ(Collector.Events()[1]["balances"]["allBalances"], LooseValue(LooseList()));
    EXPECT_EQ(TimesLogged("App was backgrounded before AppInitialized() was called!"), 1);
}

TEST_F(Session, GoesOnWithTheCallbacksOfTheNextBoot) {
    struct Root : Trackable {
        std::string Account;
    };
    const auto bootAs = [&](const char* account) {
        auto root = std::make_unique<Root>();
        root->Account = account;
        Game->Callbacks.Owner = root.get();
        // The lambda holds a bare pointer, so it must not be called once root is gone; Owner
        // points at the same object.
        Game->Callbacks.Identifiers = [at = root.get()] {
            return IdentifierValues{{IdType::PlayerId, at->Account}};
        };
        Boot();
        return root;
    };
    // The returned root is dropped here, so the callbacks have lost their owner before the pause.
    // The 913 event goes out without a user id, and 915 waits for the next boot, whose account it
    // then carries.
    bootAs("former");
    PauseFor(1s);
    Game->Deliver();
    const auto root = bootAs("next");
    Game->Send();
    Game->Deliver();

    ASSERT_THAT(SchemaIds(), ElementsAre(916, 915, 934, 916, 913, 915, 926));
    const std::vector<LooseValue> users = Received("userId");
    EXPECT_THAT(std::span(users).last(4), ElementsAre(Id("PlayerId", "former"), LooseValue(),
                                                      Id("PlayerId", "next"), Id("PlayerId", "next")));
    EXPECT_THAT(Received("sessionUUID"), Each(Received("sessionUUID").front()));
}

TEST_F(Session, TurningOutUnderAgeEndsItAndLeavesNothingButTheRestrictedId) {
    Game->Callbacks.Identifiers = [] { return IdentifierValues{{IdType::PlayerId, "p"}}; };
    const Events::UUID before = Boot().SessionUuid();
    Game->Send("before");
    OstrelCoppaService::Service().SetCoppaType(CoppaType::UnderAge);
    // The change closes the old session's box, with 926 and 913, before 915 and the next 926 go
    // into another. IP masking is set for a whole box, so events from both sides must not share
    // one.
    Game->WaitUntil([&] { return Collector.Boxes().size() == 2; });
    Game->Send("after");
    Game->Deliver();

    const auto boxes = Collector.Boxes();
    ASSERT_THAT(SchemaIds(), ElementsAre(916, 915, 934, 916, 926, 913, 915, 926));
    EXPECT_FALSE(boxes[1].MasksIpAddress);
    EXPECT_TRUE(boxes[2].MasksIpAddress);
    const LooseValue restricted =
        Id("CoppaRestrictedDeviceId", *OstrelCoppaService::Service().CoppaState().CoppaId);
    EXPECT_EQ(boxes[2].Events[0]["identifiers"], LooseValue(LooseList{restricted}));
    for (const auto& event : boxes[2].Events) {
        EXPECT_EQ(event["deviceId"], restricted);
        EXPECT_TRUE(event["userId"].IsNull());
        EXPECT_NE(event["sessionUUID"], before.ToString());
    }
}

}  // namespace
}  // namespace Talvera
