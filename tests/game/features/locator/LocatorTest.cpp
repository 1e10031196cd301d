/*
 * Checks the locator, which lists where an item can be got, and the ways that lead out of it and
 * back. A test sets up the player and the server's state with StartWith, often with
 * WinTheFirstMission or OpenEverything, and then opens the locator with Locate or LocateComponent,
 * which return once the lookup has finished. From there it taps panels and compares what they show
 * with the player's amounts and the server's journal. Tests about slow answers hold a request in
 * Faults, act meanwhile and then release it.
 */
#include "data/ChoiceNodeData.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldNodeState.h"
#include "data/PlayerLevelConfig.h"
#include "data/PublicPlayerState.h"
#include "data/player/PlayerLevels.h"
#include "engine/ui/controls/Button.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/roster/RosterModel.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/game/features/shop/kit/Customer.h"

namespace Havrel {
namespace {

using testing::EndsWith;
using testing::HasSubstr;

// The request's name, by which the tests hold it back and count it in the journal.
constexpr auto AutoWin = "hv.livingWorld.autoWin";
constexpr auto Close = "BottomNavigationBarView/Close";
constexpr auto City = "map-verrowick";

// The tests of auto-win start from this, as it is a mission already won that they repeat. One win
// is thereby used: of five, the locator shows four left.
void WinTheFirstMission(StandIn::Call& call) {
    LocationStateOf(call, City)->CurrentSectorIndex = 0;
    RecordWin(call, FindMapMission(call, City, "node-docks", "mission-docks-1", MissionDifficulty::Normal),
              3);
}

/// At the fifth level, with a node that the scanner has found.
void OpenEverything(StandIn::Call& call) {
    // Counts from zero, so 4 goes with the fifth level, whose experience is set below. The two
    // must agree.
    call.Own<PublicPlayerState>().LastClaimedLevelIndex = 4;
    call.Own<ResourceState>().Resources.Set(
        Customer::UidOf(call.Design(), "player-xp"),
        GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), 5));
    const auto city = call.Design().Get<LivingWorldLocationData>(City);
    // The time of activation is what marks the node as found, and the server's own clock supplies
    // it.
    NodeStateOf(call, City, *city->ChoiceNodes->front()).ActivationTimestamp = call.Now;
}

struct Locator : Customer {
    std::shared_ptr<const ResourceData> Item(std::string_view name) {
        return Game.Get<IDatabaseService>()->Get<ResourceData>(UidOf(name));
    }

    // Waits for the views first and then for the spinner to go, so a caller can read the panels at
    // once. An onLeave that is left out is an empty handler.
    void Locate(LocatorQuery query, Handler<> onLeave = {}) {
        Ways()->OpenLocator(std::move(query), std::move(onLeave));
        Settle();
        Play().WaitUntilGone("LocatorView/Spinner");
    }
    // Also says which gear item the component is for and who wears it. With that the header counts
    // what is held against what is needed, such as "0/2", whereas a plain lookup of scrap has no
    // header.
    void LocateComponent(std::string_view component, std::string_view of, Handler<> onLeave = {}) {
        Locate({.Resource = Item(component),
                .MainGearItem = Item(of),
                .Character = Game.Get<RosterModel>()->GetCharacter("9i4x4g3u")},
               std::move(onLeave));
    }
};

TEST_F(Locator, AMissionIsAutoWonUntilItsWinsHaveToBeBought) {
    // The energy of 17 falls short of the three wins chosen below, which is what brings up the
    // offer to buy more.
    StartWith({{"scrap", 0}, {"energy", 17}, {"gems", 400}}, WinTheFirstMission);
    int left = 0;
    LocateComponent("scrap", "boots", [&] { ++left; });
    Picture("locator/gear");
    EXPECT_EQ(Play().TextOf("LocatorView/Header/Count"), "0/2");
    EXPECT_THAT(Play().TextOf("LocatorView/Wins"), EndsWith("4/5"));

    Play().Tap("LocatorView/AutoWin");
    // The panel starts at one win, and two taps make it three. That takes the wins left from 4 to
    // 1.
    Play().Tap("AutoWinPanel/More");
    Play().Tap("AutoWinPanel/More");
    Play().Tap("AutoWinPanel/Confirm");
    Play().Tap("UpsellPopupView/Buy");
    Play().WaitUntilGone("UpsellPopupView");
    // Buying energy must not set off the auto-win by itself; the player has to confirm again.
    ASSERT_EQ(Game.Server.Journal.Count(AutoWin), 0u);

    // With the answer held back, the second tap falls while the first request is still under way.
    // It must not send another, so the journal counts one and the wins drop by three, not six.
    Game.Server.Faults.Hold(AutoWin);
    Play().Tap("AutoWinPanel/Confirm");
    Play().Tap("AutoWinPanel/Confirm");
    WaitUntilSent(AutoWin);
    Game.Server.Faults.ReleaseAll();
    Play().WaitUntil("one win is left", [&] { return Play().TextOf("LocatorView/Wins").ends_with("1/5"); });
    Play().Wait(1);
    Picture("locator/auto-win");
    EXPECT_EQ(Game.Server.Journal.Count(AutoWin), 1u);
    ASSERT_GT(Amount("scrap"), 0);
    // The reward varies, so the header is compared with the amount now held, once that is known to
    // be above zero.
    EXPECT_EQ(Play().TextOf("LocatorView/Header/Count"), fmt::format("{}/2", Amount("scrap")));

    // Uses up the last win, after which the button to refresh them appears.
    Play().Tap("AutoWinPanel/Confirm");
    Play().WaitFor("LocatorView/RefreshWins");
    Play().Back();
    EXPECT_FALSE(Play().Sees("AutoWinPanel"));
    Picture("locator/no-wins");
    // The bracket before the price closes a markup tag, so the match takes in the whole number: a
    // price of 110 would not pass.
    EXPECT_THAT(Play().TextOf("LocatorView/RefreshWins"), EndsWith(">10"));
    Play().Tap("LocatorView/RefreshWins");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    Play().WaitUntilGone("LocatorView/RefreshWins");
    EXPECT_THAT(Play().TextOf("LocatorView/Wins"), EndsWith("5/5"));
    ExpectTheServersAmounts();

    Play().Back();
    Play().WaitUntilGone("LocatorView");
    // Counts how often the handler ran: once for the locator itself, and not for the panel or the
    // popups that were closed before it.
    EXPECT_EQ(left, 1);
}

TEST_F(Locator, ALateAutoWinLeavesThePanelOfAnotherMissionAlone) {
    // Both missions have been won, so each of them offers an auto-win.
    StartWith({}, [](StandIn::Call& call) {
        WinTheFirstMission(call);
        RecordWin(call,
                  FindMapMission(call, City, "node-docks", "mission-docks-2", MissionDifficulty::Normal), 3);
    });
    Locate({.Resource = Item("tonic-small")});
    Game.Server.Faults.Hold(AutoWin);
    Play().Tap("LocatorPanelCampaignMission[0]/AutoWin");
    Play().Tap("AutoWinPanel/Confirm");
    WaitUntilSent(AutoWin);
    // Leaves the first mission's panel while its request is unanswered, and opens the second's
    // before the answer is let through.
    Play().Back();
    Play().Tap("LocatorPanelCampaignMission[1]/AutoWin");
    Game.Server.Faults.ReleaseAll();
    // One win of five was used by the setup and one by the auto-win, which leaves 3. This shows
    // that the late answer was taken in.
    Play().WaitUntil("the first one is won",
                     [&] { return Play().TextOf("LocatorPanelCampaignMission[0]/Wins").ends_with("3/5"); });
    // Gives a misplaced reward time to appear, so that its absence means something.
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("AutoWinPanel/RewardComponent"));
}

TEST_F(Locator, EachLookupListsItsOwnSourcesInPlaceOfTheLast) {
    StartWith({}, OpenEverything);
    Game.Get<HubEventStore>()->Load();
    // Names panels that must be there and panels that must not. The second list often holds what
    // an earlier case showed, such as "Quests" after element-basic, so anything left over from the
    // last lookup is noticed.
    const struct {
        const char* Item;
        std::vector<const char*> Found;
        std::vector<const char*> NotFound;
    } cases[] = {
        {"element-basic",
         {"LocatorPanelCampaignMission", "LocatorPanelChoiceMission", "Quests", "basic-elements",
          "clean-sweep"},
         {"Empty", "Header"}},
        {"korvash-shard",
         {"LocatorPanelCampaignMission/Locked", "korvash-story", "BattlePass"},
         {"Quests", "LocatorPanelChoiceMission", "Play"}},
        {"scrap",
         {"LocatorPanelCampaignMission", "LocatorPanelChoiceMission", "Quests", "scrap", "olvessa-pack",
          "korvash-story", "arms-race", "BattlePass"},
         {"Empty", "Header"}},
        {"flare", {"Header", "flares"}, {"BattlePass", "Header/Count", "LocatorPanelCampaignMission"}},
        {"tide-heart", {"Empty"}, {"flares", "Header"}}};
    // The locator isn't closed between the cases: each lookup opens while the last one is still
    // shown.
    for (const auto& [item, found, notFound] : cases) {
        Locate({.Resource = Item(item)});
        Picture(fmt::format("locator/{}", item));
        for (const std::string panel : found)
            EXPECT_TRUE(Play().Sees("LocatorView/" + panel)) << item << ": " << panel;
        for (const std::string panel : notFound)
            EXPECT_FALSE(Play().Sees("LocatorView/" + panel)) << item << ": " << panel;
    }
    // A single tap leads home, although the loop has opened five lookups.
    Play().Tap(Close);
    Play().WaitFor("BottomNavigationBarView/Shop");
}

TEST_F(Locator, EventsThatTheTownStillLocksAreNoSource) {
    // Starts without OpenEverything. With it, the same lookup of scrap also finds korvash-story
    // and arms-race.
    StartWith({});
    Game.Get<HubEventStore>()->Load();
    Locate({.Resource = Item("scrap")});
    // Shows that the lookup did find something, so the two absences below aren't those of an empty
    // list.
    EXPECT_TRUE(Play().Sees("LocatorView/scrap"));
    EXPECT_FALSE(Play().Sees("LocatorView/korvash-story"));
    EXPECT_FALSE(Play().Sees("LocatorView/arms-race"));
}

TEST_F(Locator, AnOfferShowsThePriceThatIsPaidOnceItIsConfirmed) {
    // The tokens pay for exactly one purchase at 10. The next one falls to gems at 120, which
    // takes 400 down to 280.
    StartWith({{"elite-token", 10}, {"gems", 400}});
    Locate({.Resource = Item("premium-piece")});
    Picture("locator/offers");
    EXPECT_TRUE(Play().Sees("LocatorView/recruit-kit/LocatorCountdown"));
    const auto buy = "LocatorView/premium-pieces/Buy";
    EXPECT_THAT(Play().TextOf(buy), EndsWith(" 10"));
    Play().Tap(buy);
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    WaitForAmount("elite-token", 0);
    // The amount changes first; the label needs a step more to show the new price.
    Play().Step();
    EXPECT_THAT(Play().TextOf(buy), EndsWith(" 120"));
    Play().Tap(buy);
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    WaitForAmount("gems", 280);
    Play().Step();
    // The 280 gems left would still cover 120, so it isn't the price that closes the offer.
    EXPECT_FALSE(Play().Get(buy).GetComponent<Button>()->IsInteractable());
}

TEST_F(Locator, ABundleThatRecruitsIsRevealed) {
    StartWith({{"gems", 400}});
    Locate({.Resource = Item("olvessa-shard")});
    Play().Tap("LocatorView/olvessa-pack/Buy");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    Play().WaitFor("CharacterRevealView");
    Settle();
    // Closes the reveal, under which the locator must still be open.
    Play().Tap(Close);
    Play().WaitFor("LocatorView/olvessa-pack");
    // Stops the test if the number is wrong, since the next line reads the last modal and there
    // has to be one.
    ASSERT_EQ(Game.Popups.Modals.size(), 1u);
    EXPECT_EQ(Game.Popups.Modals.back().Title, "Purchased!");
}

TEST_F(Locator, WhatARecipeLacksIsFoundAndThenCrafted) {
    StartWith({{"scrap", 0}, {"credits", 5000}});
    Ways()->GoToCharacterManagement("9i4x4g3u");
    // The gear slots belong to the managed character, so nothing is tapped before the model has
    // one.
    Play().WaitUntil("the character is shown",
                     [&] { return Game.Get<RosterModel>()->CurrentlyManagedCharacter != nullptr; });
    Settle();
    Play().Tap("Slot2");
    Play().Tap("SlotInfo/Action");
    Play().Tap("GearMenu/Action");
    Play().WaitFor("LocatorView/scrap");
    Picture("locator/from-recipe");
    // Below the missions of the campaign
    Play().Get("LocatorView/scrap/Buy").GetComponent<Button>()->Clicked();
    // The purchase brings four where the recipe needs two. Waiting for the count also makes sure
    // that the scrap has arrived before the boots are crafted.
    Play().WaitUntil("the header has counted them",
                     [&] { return Play().TextOf("LocatorView/Header/Count") == "4/2"; });

    Play().Tap(Close);
    Play().WaitUntilGone("LocatorView");
    // Back in the gear menu, the recipe that lacked scrap can now be carried out.
    Play().Tap("GearMenu/boots");
    Play().Tap("GearMenu/Action");
    WaitForAmount("boots", 1);
    ExpectTheServersAmounts();
}

TEST_F(Locator, LeadsIntoAMissionAndBack) {
    StartWith({}, WinTheFirstMission);
    LocateComponent("scrap", "boots");
    Play().Tap("LocatorView/Play");
    Play().WaitFor("PreBattleView");
    Settle();
    // Back from the battle's preparation leads to the locator, which then has to be closed by
    // itself.
    Play().Back();
    Play().WaitUntilGone("PreBattleView");
    Play().Tap(Close);
    Play().WaitUntilGone("LocatorView");
}

TEST_F(Locator, LeadsToOtherScreensWhichLeadBack) {
    StartWith({}, OpenEverything);
    Game.Get<HubEventStore>()->Load();
    // The shards of korvash come twice, because two of their sources lead to different screens.
    const struct {
        const char* Item;
        std::string Panel;
        const char* Screen;
    } cases[] = {{"hero-piece", "clean-sweep", "EventHubView"},
                 {"basic-piece", "Quests", "QuestsView"},
                 {"korvash-shard", "korvash-story", "ThematicEventView"},
                 {"korvash-shard", "BattlePass", "BattlePassView"}};
    for (const auto& [item, panel, screen] : cases) {
        Locate({.Resource = Item(item)});
        Play().Tap("LocatorView/" + panel + "/Go");
        Play().WaitFor(screen);
        Settle();
        Play().Back();
        Play().WaitUntilGone(screen);
        // The way back must end at the same lookup, with the panel that was left.
        Play().WaitFor("LocatorView/" + panel);
    }
}

TEST_F(Locator, LeadsInACircleThroughThePassAndItsCharacter) {
    StartWith({}, OpenEverything);
    // Waits until the roster manages the very character that it holds under this uid, then for the
    // views to come to rest.
    const auto waitForCharacter = [&](std::string_view uid) {
        Play().WaitUntil(fmt::format("{} is shown", uid), [&] {
            const auto roster = Game.Get<RosterModel>();
            return roster->CurrentlyManagedCharacter == roster->GetCharacter(uid);
        });
        Settle();
    };
    Ways()->GoToCharacterManagement("olvessa");
    waitForCharacter("olvessa");
    // The first round starts from olvessa, the second from the character to whom the pass led, so
    // the second goes over the same screens again.
    for (int round = 0; round < 2; ++round) {
        Locate({.Resource = Item("korvash-shard")});
        Play().Tap("LocatorView/BattlePass/Go");
        Play().WaitFor("BattlePassView/Spotlight");
        Settle();
        Play().Tap("BattlePassView/Spotlight");
        waitForCharacter("9i4x4g3u");
    }
    // Two rounds have opened the locator and the pass twice, yet three steps back reach home. A
    // screen that is visited again must therefore not be stacked a second time.
    for (const std::string below : {"BattlePassView", "LocatorView", "BottomNavigationBarView/Shop"}) {
        Play().Back();
        Play().WaitFor(below);
        Settle();
    }
}

TEST_F(Locator, AnAutoWinMarksTheRewardThatAnEventMultiplies) {
    // The order counts: the schedule is asked for first, then four days go by, and only then does
    // the player start.
    Game.Server.Run(0, [](StandIn::Call& call) { StandIn::ScheduleOf(call); });
    Game.PassTime(std::chrono::days(4));
    StartWith({{"credits", 0}}, WinTheFirstMission);
    LocateComponent("scrap", "boots");
    Play().Tap("LocatorView/AutoWin");
    Play().Tap("AutoWinPanel/Confirm");
    Play().WaitFor("AutoWinPanel/Multiplier");
    Play().Wait(1);
    Picture("locator/payday");
    EXPECT_EQ(Play().Count("AutoWinPanel/Multiplier"), 1) << "only the credits";
    // The credits started at zero, so the amount held now is just what this win has paid.
    EXPECT_EQ(Play().TextOf("AutoWinPanel/Multiplier"), std::to_string(Amount("credits")));
}

TEST_F(Locator, AChoiceLeadsToItsNodeOnTheMap) {
    StartWith({}, OpenEverything);
    Locate({.Resource = Item("element-basic")});
    // Below the missions of the campaign
    Play().Get("LocatorView/LocatorPanelChoiceMission/Go").GetComponent<Button>()->Clicked();
    // Being on the map isn't enough: it must also have finished loading and have taken the command
    // that names the node, or the test would end before the node was handled.
    Play().WaitUntil("the map has taken the command", [&] {
        return Ways()->IsContextActive(ContextId::LivingWorld) && !Ways()->IsLoading() &&
               !Game.Get<ControllerCommandsModel>()->HasCommand();
    });
    EXPECT_FALSE(Play().Sees("LocatorView"));
}

}  // namespace

}  // namespace Havrel
