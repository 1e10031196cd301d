#include <gmock/gmock.h>

#include "backend/core/errors/DisconnectionException.h"
#include "backend/game-server/IGameServer.h"
#include "backend/game-server/commands/OnlineStorageCommands.h"
#include "battle/rules/BattleController.h"
#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/FtueBattleDetails.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpPlayerProfile.h"
#include "data/RaidBossBattleDetails.h"
#include "data/ResourceState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/notifications/device/RecordingNotificationCenter.h"
#include "game/services/tracking/attribution/AttributionKit.h"
#include "game/services/tracking/attribution/DisabledAdjustService.h"
#include "game/services/tracking/balances/AnalyticsGameBalanceProvider.h"
#include "game/services/tracking/battles/BattleAutoWinTracker.h"
#include "game/services/tracking/battles/BattleEndTracking.h"
#include "game/services/tracking/characters/CharacterDi2Analytics.h"
#include "game/services/tracking/characters/CharacterItems.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/battle/BattleModel.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/injection/RootServices.h"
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

// Ids by which the game's code knows these resources. Events carry other names: Gems is reported
// as gems, and Energy as energy_campaign.
constexpr const char* Gems = "seb2yhnl";
constexpr const char* Credits = "p9imr4dk";
constexpr const char* Energy = "8fc3bdyj";

// Keeps order and repeats, so a comparison with ElementsAre also fails on an event too many.
std::vector<std::string> NamesOf(const Received& events) {
    std::vector<std::string> names;
    for (const auto& event : events)
        names.push_back(event.Name);
    return names;
}

class Tracking : public testing::Test {
protected:
    // Takes events away: a second call returns only what was tracked after the first. Tests rely
    // on this to leave the opening events out of their lists.
    Received Deliver() { return Game.TakeTrackedEvents(); }

    Received Start() {
        Game.Start();
        return Deliver();
    }

    // Goes from the map through one battle and back to the map, so it can be followed by anything
    // that starts there. The game must have been started.
    void PlayAMission() {
        OpenMap(Game);
        OpenChapter(Game, "node-docks");
        TapOnMap(Game, "mission-docks-1");
        for (const char* const button :
             {"CampaignDetailedMissionNodePopupView/Start", "Recommend", "PreBattleView/Main"})
            Game.Play().Tap(button);
        WinBattle(Game);
        LeaveResults(Game);
        WaitForMap(Game);
    }

    void Open(HomeScreen screen, const char* view) {
        // Goes through the navigation controller rather than a button, so a home context must
        // exist.
        AHomeContext::TryGet<IHomeNavigationController>()->GoTo(screen);
        Game.Play().WaitFor(view);
    }

    /// The way to another root, with the moment in which there is none.
    void AwaitRestart(const Ref<TrackingChannel>& former) {
        // The reference must be taken before the restart is set off. It turns empty when the old
        // root is destroyed, which is how the gap between the roots is noticed.
        Game.Play().WaitUntil("the root has gone", [&] { return !former; });
        // Pausing and resuming in the gap makes any handler run that outlives a root, so one that
        // needs a root would fail here.
        Game.Frames().SetPaused(true);
        Game.Frames().SetPaused(false);
        Game.WaitUntilStarted();
    }

    TestGame Game;
};

TEST_F(Tracking, AFirstBootReportsWhatWaitedAndThenTheOpeningEvents) {
    // Gives the new account some gear before the client first sees it, so that the session's
    // opening balances have gear to list.
    Game.Server.Commands.OnNewAccount.push_back(
        [](StandIn::Call& call) { call.Own<ResourceState>().Resources.Set("storm-fist", 2); });
    // The former preparation is copied into the new one and called first, because the assignment
    // replaces it and its set-up would otherwise be lost.
    Game.Options.PrepareRoot = [prepare = Game.Options.PrepareRoot](Context& root) {
        prepare(root);
        // Only what is to be queued waits. This one comes too early, and is lost without harm.
        EXPECT_FALSE(root.GetBinding<ItemActionDi2Analytics>()->SendEnergyRefillEvent("campaign", "refill",
                                                                                      {{Energy, 1}}));
    };
    const Received events = Start();
    // The first event was created before anybody had signed in, and waiting in the queue must not
    // add a user to it later.
    EXPECT_TRUE(events.front()["userId"].IsNull());
    std::vector<std::string> order;
    for (const auto& event : events) {
        // Stands before the filters below, so the session is also compared for events that the
        // order leaves out.
        EXPECT_EQ(event["sessionUUID"], events.front()["sessionUUID"]) << event.Name;
        if (event.Name == "GameProgress") continue;
        // Repeats in a row count as one, except for item actions, where the number matters. Two
        // GameInteraction events in a row give one name, two ItemAction events give two.
        if (order.empty() || order.back() != event.Name || event.Name == "ItemAction")
            order.push_back(event.Name);
        // The order is pinned only up to the inventory; what follows is left open.
        if (event.Name == "UpiInventory") break;
    }
    EXPECT_THAT(order, ElementsAre("AppInit", "AppForegroundedAndInit", "ItemAction", "AppInit", "GameCustom",
                                   "GameInteraction", "ItemAction", "ItemAction", "UpiInventory"));
    const Received actions = Game.Collector.Events("ItemAction");
    // Stops the test here if there are fewer, since the lines below read up to index 2.
    ASSERT_GE(actions.size(), 3U);
    EXPECT_EQ(actions[1]["reasonForBonus"], "initial_resources");
    EXPECT_EQ(actions[2]["customData"]["context"], "session_initialization");
    EXPECT_EQ(actions[2]["userId"]["value"], std::to_string(Game.AccountId()));
    EXPECT_EQ(actions[2]["playerState"]["customStates"].If<LooseMap>()->size(), 20U);
    // Only the session's opening action may list gear. The actions before and after it carry
    // balances without it.
    for (std::size_t index = 0; index < actions.size(); ++index) {
        const bool listsGear = ToJson(actions[index]["balances"]).find("gear_resources") != std::string::npos;
        EXPECT_EQ(listsGear, index == 2) << index;
    }
}

TEST_F(Tracking, APurchaseCarriesItsChangeAndTheBalanceAfterIt) {
    Start();
    const auto resources = Game.Get<ResourceModel>();
    // Sets the balance to exactly 70 whatever the account began with: from 100 the change would be
    // -30.
    resources->ChangeResourceCount(Gems, 70 - resources->GetResourceAmount(Gems));
    // Sending the event spends nothing, so the 70 is reported as it stands and not as 20. Callers
    // have to change the resources first and report afterwards. The zero change and the unknown
    // resource are left out, which leaves one delta.
    Game.Get<ItemActionDi2Analytics>()->SendSpendHcRefreshDailyShopEvent(
        {{Gems, -50}, {Credits, 0}, {"unknown", 3}});

    const Received events = Deliver();
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction"));
    // Position 0 means that the JSON starts with these fields, so their order is checked along
    // with their values.
    EXPECT_EQ(ToJson(events[0]["customData"])
                  .find(R"({"context":"daily_shop","subcontext":"shop_refresh","collectedEnvironment")"),
              0U);
    EXPECT_EQ(events[0]["itemDeltas"].If<LooseList>()->size(), 1U);
    // The length is needed because the bytes include zeros, at the first of which a plain literal
    // would end. The hex escape stops before "gems" only because g is no hex digit; a name
    // starting with a to f would need a split literal.
    EXPECT_THAT(events[0].Bytes, HasSubstr(std::string("\x08gems\x00\x02\x02\x00\x64\x00\x8c\x01", 13)));
    EXPECT_THAT(ToJson(events[0]["balances"]), HasSubstr(R"("balance":70)"));
}

TEST_F(Tracking, ResourcesHaveTheNamesThatReportsKnow) {
    Start();
    const auto balances = Game.Get<AnalyticsGameBalanceProvider>();
    // Two ids may share a name, as both energies do. Gear goes by its own id, and an id that isn't
    // known gives an empty name instead of an error.
    const std::pair<const char*, const char*> cases[] = {{Energy, "energy_campaign"},
                                                         {"dwptitjg", "energy_campaign"},
                                                         {"knbq64do", "old_villain_reputation"},
                                                         {"storm-fist", "storm-fist"},
                                                         {"unknown", ""}};
    for (const auto& [uid, name] : cases)
        EXPECT_EQ(balances->GetResourceName(uid), name) << uid;
}

TEST_F(Tracking, TrainingIsLinkedToWhatItCost) {
    Start();
    const auto characters = Game.Get<CharacterDi2Analytics>();
    // Any character will do, so the first is taken; the roster must not be empty.
    const auto before = characters->CreateUniquePlayerItemFromRosterCharacterModel(
        *Game.Get<RosterModel>()->CharacterModels().begin()->second);
    auto after = before;
    // The level is optional, and value() throws if it is missing. Two levels more must come out as
    // "2" in n_level_ups, which is text.
    after.Level = before.Level.value() + 2;
    characters->SendCharacterTrainEvent(before, after, "Hero", {{Credits, -5}});

    const Received events = Deliver();
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction", "UpiManage"));
    EXPECT_EQ(events[1]["itemActionUUID"], events[0]["eventUUID"]);
    EXPECT_EQ(events[1]["customData"]["n_level_ups"], "2");
    // The whole value is pinned because the id is computed: the same player and character must
    // give the same one in each run, or reports couldn't follow a character.
    EXPECT_EQ(CharacterItems::CreateUuidFromPlayerAndCharacterId("hero0001", 1000000000001).ToString(),
              "4A3F7F4ABA17555F4D5BCCF1508F42D6");
}

/// The item action's context and sub-context, then the battle's type and outcome.
std::string Describe(const Received& events) {
    std::string words;
    for (const auto& event : events) {
        const LooseValue& data = event["customData"];
        // Fields that are missing or aren't text add nothing. Each word is followed by a space,
        // which is why the expected strings end in one.
        const auto add = [&](const LooseValue& word) {
            if (const auto* const text = word.If<std::string>()) words += *text + " ";
        };
        if (event.Name == "ItemAction") {
            add(data["context"]);
            add(data["subcontext"]);
        }
        // Asked of each event, whatever its name. "campaign win campaign Win " is therefore an
        // item action's two words, then the end event's type and outcome.
        add(data["battle_type"]);
        add(event["outcome"]);
    }
    return words;
}

std::shared_ptr<const BattleDetailsBase> OnTheMap(
    LivingWorldNodeType type, std::optional<PseudoEnums::Faction> faction = std::nullopt) {
    const auto details = std::make_shared<LivingWorldBattleDetails>();
    details->NodeType = type;
    // Without a faction the field keeps its default, as on nodes where no side is chosen.
    if (faction) details->FactionUid = DataReference(std::string(PseudoEnumConverter::GetUid(*faction)));
    return details;
}

std::shared_ptr<const BattleDetailsBase> InAnEvent(MissionEventType type) {
    const auto details = std::make_shared<MissionEventBattleDetails>();
    details->EventType = type;
    return details;
}

std::shared_ptr<const BattleDetailsBase> AgainstABot() {
    // Without a match id, a league or a profile of the player's
    const auto details = std::make_shared<PvpBattleDetails>();
    // The profile exists but is left blank, and the end event is then expected to name the
    // opponent "bot".
    details->OpponentProfile = std::make_shared<PvpPlayerProfile>();
    return details;
}

TEST_F(Tracking, BattlesEndInTheEventsOfTheirKind) {
    using enum LivingWorldNodeType;
    using PseudoEnums::Faction;
    enum End { Won, Lost, TimedOut, Fled };
    // Said is what Describe makes of all events of one battle. A campaign battle that is fled
    // still gives an item action, with defeat_compensation, while the raid and the timed-out duel
    // are expected to give just the words of their end event.
    const struct {
        std::shared_ptr<const BattleDetailsBase> Details;
        End How;
        const char* Said;
    } cases[] = {
        {std::make_shared<FtueBattleDetails>(), Won, "ftue win campaign Win "},
        {OnTheMap(Campaign), Won, "campaign win campaign Win "},
        {OnTheMap(Campaign), Fled, "campaign defeat_compensation campaign Quit "},
        {OnTheMap(Reputation), Lost, "reputation_mission reward campaign Lose "},
        {OnTheMap(Choice, Faction::Hero), Won, "choice_mission_hero win choice_mission_hero Win "},
        {OnTheMap(Choice, Faction::Villain), Lost,
         "choice_mission_villain defeat_compensation choice_mission_villain Lose "},
        {OnTheMap(Choice, Faction::Neutral), Won, "campaign Win "},
        {InAnEvent(MissionEventType::CharacterEvent), Won, "character_event win character_event Win "},
        {InAnEvent(MissionEventType::ChallengeEvent), Fled,
         "challenge_event defeat_compensation challenge Quit "},
        {AgainstABot(), Won, "casual_pvp pvpbattle Win "},
        {AgainstABot(), TimedOut, "Draw "},
        {std::make_shared<RaidBossBattleDetails>(), Lost, "guild_raid Lose "},
    };
    Start();
    for (const auto& [details, how, said] : cases) {
        BattleSetup setup = SampleBattleSetup(SampleBattleUids().front(), 1);
        // The details decide which kind of battle it is, so they are set before the controller
        // takes the setup over. The rest of the sample battle is the same for all rows.
        setup.Details = details;
        BattleController battle(SampleBattleDesign(), std::move(setup));
        BattleModel& model = *battle.Model();
        // Has to come before the outcome is written: the start is recorded on the same model that
        // the end event is later made from.
        Game.Get<BattleEndTracking>()->FillBattleTrackingDetailsAtStartup(model);
        model.BattleReportPayload->BattleDuration = 95;
        model.BattleReportPayload->HasQuit = how == Fled;
        // Whoever flees leaves no results behind, so the sender must cope with a model that has
        // none and go by HasQuit.
        if (how != Fled) {
            const auto results = std::make_shared<BattleResults>();
            results->BattleWon = how == Won;
            model.BattleResults = results;
        }
        // A timeout has BattleWon at false just like a defeat. Only this last argument turns
        // "Lose" into "Draw".
        Game.Get<BattleEndTracking>()->SendBattleEndTrackingEvent(model, {}, how == TimedOut);

        const Received events = Deliver();
        EXPECT_EQ(Describe(events), said);
        // The end event comes last, after the item action if there is one.
        const auto& end = events.back();
        // With a single event there is no item action to link to, so the link is checked only for
        // two or more.
        if (events.size() > 1) EXPECT_EQ(end["itemActionUUID"], events.front()["eventUUID"]) << said;
        // A duel's event keeps its duration one level deeper. The payload counts seconds and the
        // event milliseconds: 95 becomes 95'000.
        const LooseValue& duration =
            end.Name == "UpiPvpPlayer" ? end["gameplayStats"]["durationMs"] : end["durationMs"];
        EXPECT_EQ(duration.ToInteger(), 95'000) << said;
        if (end.Name == "UpiPvpPlayer") EXPECT_EQ(end["customData"]["opponentUUID"], "bot");
    }
}

TEST_F(Tracking, AnAutoWinIsLinkedToItsRewardsAndNotToItsFee) {
    Start();
    // One list holds both the fee and the rewards, and the sign separates them: -6 energy goes
    // into the first item action as debits of 6, 500 credits into the second as credits. The
    // episode links to the second.
    BattleAutoWinTracker::SendAutoWinTrackerEvent(
        *Game.Get<ItemActionDi2Analytics>(), *Game.Get<UpiGameplayEpisodeDi2Analytics>(),
        {.BattleType = "campaign", .BattleId = "Docks"}, 1, 4, {{Energy, -6}, {Credits, 500}});

    const Received events = Deliver();
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction", "ItemAction", "UpiGameplayEpisode"));
    EXPECT_THAT(ToJson(events[0]["itemDeltas"]), HasSubstr(R"("debits":6)"));
    EXPECT_THAT(ToJson(events[1]["itemDeltas"]), HasSubstr(R"("credits":500)"));
    EXPECT_EQ(events[2]["itemActionUUID"], events[1]["eventUUID"]);
    // The battle's id is reported in small letters, whatever its spelling in the request.
    EXPECT_EQ(events[2]["customData"]["level_name"], "docks");
}

TEST_F(Tracking, AMissionThatIsPlayedReportsItsFeeItsRewardsAndItsEnd) {
    Start();
    PlayAMission();
    Received events = Deliver();
    // Playing also opens screens and sets off other events. They are removed so that the list
    // shows just the fee, the rewards and the end.
    std::erase_if(events, [](const auto& event) {
        return event.Name != "ItemAction" && event.Name != "UpiGameplayEpisode";
    });
    ASSERT_THAT(NamesOf(events), ElementsAre("ItemAction", "ItemAction", "UpiGameplayEpisode"));
    EXPECT_EQ(events[0]["customData"]["subcontext"], "entry_fee");
    EXPECT_EQ(events[1]["customData"]["subcontext"], "win");
    // Compared with the model after the battle, so the rewards must have been added before their
    // event was made.
    EXPECT_THAT(
        ToJson(events[1]["balances"]),
        HasSubstr(fmt::format(R"("balance":{})", Game.Get<ResourceModel>()->GetResourceAmount(Credits))));
    EXPECT_EQ(events[2]["itemActionUUID"], events[1]["eventUUID"]);
    EXPECT_EQ(events[2]["outcome"], "Win");
}

TEST_F(Tracking, AScreenThatIsOpenedIsReportedOnce) {
    Start();
    Open(HomeScreen::Mailbox, "MailBoxView");
    std::vector<std::string> features;
    // Start has already taken the opening events, so any interaction found here comes from opening
    // the mailbox.
    for (const auto& event : Deliver()) {
        if (event.Name == "GameInteraction") features.push_back(*event["featureId"].If<std::string>());
    }
    EXPECT_THAT(features, ElementsAre("mailbox"));
}

TEST_F(Tracking, ALaunchByAReminderNamesItsKind) {
    Game.Options.PrepareRoot = [prepare = Game.Options.PrepareRoot](Context& root) {
        prepare(root);
        // Pretends that the player tapped a notification of this group. It is set while the root
        // is being prepared, because the launch event is made during the start.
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
        // The two keys differ only in case and one is null. The event is expected to hold a single
        // entry: the key in small letters, and "B" with version 2 joined to "b_v2".
        call.Own<OvrinNet::BasicOnlineStorage>("fmb_ab").Content =
            *ParseJson(R"({"SHOP":null,"Shop":{"s":"B","v":2}})").If<LooseMap>();
    });
    // Taken before the restart, since afterwards Get would return the new root's channel.
    const auto former = Game.Get<TrackingChannel>();
    Game.StartUp().ReBootstrap();
    AwaitRestart(former);

    // The app itself has kept running, so a new root mustn't report another start. The equal
    // session id below belongs to the same rule.
    EXPECT_THAT(NamesOf(Deliver()), testing::Not(testing::Contains("AppInit")));
    const Received groups = Game.Collector.Events("AbTestGroup");
    ASSERT_EQ(groups.size(), 1U);
    EXPECT_EQ(ToJson(groups[0]["experimentTreatments"]), R"({"shop":"b_v2"})");
    EXPECT_EQ(groups[0]["sessionUUID"], first.back()["sessionUUID"]);
    EXPECT_EQ(groups[0]["userId"]["value"], std::to_string(Game.AccountId()));
}

TEST_F(Tracking, WhoeverSignsInNextIsNamedWithHisOwnBalancesInTheSameSession) {
    const Received first = Start();
    const std::int64_t guest = Game.AccountId();
    const auto resources = Game.Get<ResourceModel>();
    // A number that is easy to recognise in the JSON. The check on the guest's own event proves
    // that it would show up, which gives its absence below a meaning.
    resources->ChangeResourceCount(Gems, 4321 - resources->GetResourceAmount(Gems));
    Game.Get<ItemActionDi2Analytics>()->SendLevelUpEvent({{Gems, 4321}});
    EXPECT_THAT(ToJson(Deliver().back()["balances"]), HasSubstr("4321"));

    const auto former = Game.Get<TrackingChannel>();
    // Raises the disconnection that leads to the popup in which accounts can be switched.
    Game.Get<OvrinNet::IGameServer>()->Disconnect(
        std::make_exception_ptr(OvrinNet::DisconnectionBumpException()));
    Game.Play().WaitUntil("he may switch accounts", [&] { return !Game.Popups.Choices.empty(); });
    Game.Popups.Method = LoginType::Facebook;
    // The list is emptied before the callback runs. Otherwise the old choice would satisfy the
    // next wait at once, and the wrong popup would be answered.
    std::exchange(Game.Popups.Choices, {}).front().SecondaryCallback();
    Game.Play().WaitUntil("he hears that this account is new", [&] { return !Game.Popups.Choices.empty(); });
    Game.Popups.Choices.front().PrimaryCallback();
    AwaitRestart(former);
    // If the account were still the guest's, the comparisons below would prove nothing.
    ASSERT_NE(Game.AccountId(), guest);

    // Drops what the restart itself has sent, so that the loop sees only the two events that
    // follow.
    Deliver();
    Game.Get<GameInteractionDi2Analytics>()->SendQuestClickedEvent();
    Game.Get<ItemActionDi2Analytics>()->SendLevelUpEvent({});
    for (const auto& event : Deliver()) {
        EXPECT_EQ(event["userId"]["value"], std::to_string(Game.AccountId())) << event.Name;
        EXPECT_EQ(event["sessionUUID"], first.back()["sessionUUID"]) << event.Name;
        EXPECT_EQ(ToJson(event["balances"]).find("4321"), std::string::npos) << event.Name;
    }
    // Both belong to the first boot, whose order of events names AppInit twice. Switching accounts
    // has added none.
    EXPECT_EQ(Game.Collector.Events("AppInit").size(), 2U);
}

TEST_F(Tracking, DisabledByTheBackendItSendsNothingAndTheGameGoesOn) {
    Game.Options.PrepareRoot = [prepare = Game.Options.PrepareRoot](Context& root) {
        prepare(root);
        // The service is switched off as soon as the login connects, which is after the first
        // events have been queued. The empty collector at the end shows that those are held back
        // too.
        root.GetBinding<LoginService>()->Connected +=
            [] { RootServices::Get<OvrinNet::DisabledServices>()->Set({"TALVERAAV2"}); };
    };
    Game.Start();
    PlayAMission();
    // The result tells the caller that the event was refused; nothing is thrown.
    EXPECT_FALSE(Game.Get<ItemActionDi2Analytics>()->SendLevelUpEvent({{Gems, 5}}));
    EXPECT_FALSE(Game.Get<GameInteractionDi2Analytics>()->SendMailboxOpenedEvent());
    EXPECT_THAT(Game.Collector.Events(), IsEmpty());
}

TEST_F(Tracking, WithoutACollectorTheGameGoesOn) {
    // A local port where no collector is running, so each delivery fails while the game is being
    // played.
    Game.Options.Configuration.Set("AnalyticsCollectorUrl", "http://127.0.0.1:1/v1/messages");
    Game.Start();
    Game.Play().Tap("BottomNavigationBarView/Shop");
    Game.Play().WaitFor("ItemShopView");
    Open(HomeScreen::Mailbox, "MailBoxView");
    // True means that the event was accepted for sending, not that it has arrived.
    EXPECT_TRUE(Game.Get<ItemActionDi2Analytics>()->SendLevelUpEvent({{Gems, 5}}));
}

TEST_F(Tracking, AMilestoneIsSentOnceForAnInstall) {
    Game.Start();
    Game.Get<AnalyticsManager>()->TrackPvpBattleOver();
    Game.Get<AnalyticsManager>()->TrackPvpBattleOver();
    EXPECT_THAT(Game.Get<AttributionKit>()->Tokens, ElementsAre("h5c6ly"));
    // Starts the same install again. The kit's list is new, so its being empty shows that the
    // milestone was remembered across the start and not just within one run.
    Game.Start();
    Game.Get<AnalyticsManager>()->TrackPvpBattleOver();
    EXPECT_THAT(Game.Get<AttributionKit>()->Tokens, IsEmpty());
}

// No test here creates the class, so a method that it fails to implement would otherwise go
// unnoticed in these tests.
static_assert(!std::is_abstract_v<DisabledAdjustService>, "It has to keep up with its interface.");

TEST_F(Tracking, AChildIsNeitherNamedNorAttributed) {
    // Must be set before the start, because the age is asked for while the game boots.
    Game.Popups.IsOfAge = false;
    const Received events = Start();
    // Events are still sent for a child, only without a user. An empty list would let the loop
    // pass without checking anything.
    ASSERT_FALSE(events.empty());
    for (const auto& event : events)
        EXPECT_TRUE(event["userId"].IsNull()) << event.Name;
    // Reaching a milestone must not start the attribution kit either.
    Game.Get<AnalyticsManager>()->TrackTutorialMainEnd();
    EXPECT_FALSE(Game.Get<AttributionKit>()->Started);
}

}  // namespace

}  // namespace Havrel
