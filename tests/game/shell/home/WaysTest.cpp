#include <gmock/gmock.h>

#include "data/FeatureData.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "engine/application/Application.h"
#include "engine/objects/FindObjects.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/notifications/device/RecordingNotificationCenter.h"
#include "game/shell/home/bars/BottomTabs.h"
#include "game/shell/home/hub/Buildings.h"
#include "game/shell/home/mail/MailBoxView.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "models/roster/RosterModel.h"
#include "models/tutorial/TutorialModel.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct WaysFromHome : Resident {
    /// Each press of the back key has to bring the player nearer.
    void BackToHub() {
        // Presses at most six times and not at all where the hub is already reached. The limit
        // ends the loop if a screen does not give way to the key; WaitForHub then has the last
        // word.
        for (int presses = 0; presses < 6 && !IsInHub(); ++presses) {
            Play().Wait(1.5);
            Play().Back();
            Settle();
        }
        WaitForHub();
    }
    // A popup can stand over the hub while MainHubView is still the last view, so the model is
    // asked for one as well.
    bool IsInHub() {
        return Views().back() == "MainHubView" && !Game.Get<NavigationManager>()->Model().CurrentPopup();
    }
    // A popup over the hub also counts as having left it. Loading has to be over, so that the next
    // press meets the new screen.
    void WaitUntilHubIsLeft() {
        Play().WaitUntil("the hub has been left", [&] { return !IsInHub() && !Ways()->IsLoading(); });
        Settle();
    }
    // Drags the square sideways to bring a building towards the middle. It starts in the sky, near
    // the height of the portrait, and needs both bars in sight to find that point. The drag is
    // limited to 0.9 of the middle: with the middle at 500, a building at 700 gives -200, but one
    // at 1200 gives -450 instead of -700 and needs a second call.
    void PanTo(const std::string& building) {
        const float middle = Play().CenterOf("BottomNavigationBarView/LivingWorld").X;
        const Vector2 sky{middle, Play().CenterOf("TopBarView/Portrait").Y * 0.85f};
        Play().DragFrom(
            sky, {std::clamp(middle - Play().CenterOf(building).X, -middle * 0.9f, middle * 0.9f), 0}, 1);
        Play().Wait(1);
    }
};

TEST_F(WaysFromHome, EveryTabOpensAndTheBackKeyLeadsToTheHub) {
    StartAtLevel(20);
    const auto atHub = Views();
    std::vector<std::size_t> objects;
    for (int round = 0; round < 3; ++round) {
        // Starts with the second tab. Each tab in the loop has to leave the hub, or the wait after
        // the tap would not end.
        for (const BottomTab& tab : std::span(BottomTabs).subspan(1)) {
            SCOPED_TRACE(tab.Name);
            Play().Tap(std::string("BottomNavigationBarView/") + tab.Name);
            WaitUntilHubIsLeft();
            BackToHub();
            EXPECT_EQ(Views(), atHub);
        }
        Play().Wait(3);
        // Taken at the hub after a rest, once per round, so that the counts compare the same
        // state.
        objects.push_back(FindComponents<Transform>(true).size());
    }
    // The first round fills the pools.
    EXPECT_EQ(objects[2], objects[1]);
}

// The won missions come before the start, since the buildings are tapped right after it. Each is
// brought near the middle first, as it may lie beside the screen.
TEST_F(WaysFromHome, EveryBuildingOpensAndTheBackKeyLeadsToTheHub) {
    StartAtLevel(20, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-foundry-1"); });
    const auto atHub = Views();
    for (const Building& building : Buildings) {
        SCOPED_TRACE(building.Name);
        const std::string path = std::string("MainHubView/") + building.Name;
        PanTo(path);
        Play().Tap(path);
        WaitUntilHubIsLeft();
        BackToHub();
        EXPECT_EQ(Views(), atHub);
    }
}

// The second screen is asked for without waiting for the first. Both have to be kept in order: the
// key first uncovers the mailbox, then the hub.
TEST_F(WaysFromHome, ScreensThatAreOpenedAtOnceAreLeftOneByOne) {
    StartAtLevel(20);
    Ways()->GoTo(HomeScreen::Mailbox);
    Ways()->GoTo(HomeScreen::Quests);
    Play().WaitFor("QuestsView");
    Settle();
    Play().Back();
    Play().WaitFor("MailBoxView/News");
    Settle();
    Play().Back();
    WaitForHub();
}

TEST_F(WaysFromHome, AnItemThatIsTappedWhileAnotherScreenComesStaysClosed) {
    StartAtLevel(20);
    Ways()->GoTo(HomeScreen::Inventory);
    Play().WaitFor("InventoryView/Gear/Items/vest");
    Settle();
    // The place is noted while the item is in sight, since the tap below has to hit the same spot
    // after the next screen has been asked for.
    const Vector2 item = Play().CenterOf("InventoryView/Gear/Items/vest");
    Ways()->GoTo(HomeScreen::BattlePass);
    Play().TapAt(item);
    Play().WaitFor("BattlePassView");
    Settle();
    // Had the tap opened the item, its view would be the last one here, or would show up on the
    // way back.
    EXPECT_EQ(Views().back(), "BattlePassView");
    Play().Back();
    Play().WaitFor("InventoryView");
    Settle();
    Play().Back();
    WaitForHub();
}

TEST_F(WaysFromHome, AScreenThatThePlayerHasLeftBeforeItCameStaysAway) {
    StartAtLevel(20);
    // Called before each of the two moves, so that the roster is asked for while the event is
    // still on its way.
    Game.DelayNavigation();
    Ways()->GoTo(HomeScreen::ThematicEvent);
    Game.DelayNavigation();
    Ways()->SwitchContext(ContextId::Roster);
    bool hasCome = false;
    Play().WaitUntil("the roster is open", [&] {
        // Looks at every check of the wait and keeps what it saw. A screen that came and went
        // again would be missed by a single look at the end.
        hasCome |= std::ranges::count(Views(), "ThematicEventView") > 0;
        return Views().back() == "RostersView";
    });
    EXPECT_FALSE(hasCome);
}

TEST_F(WaysFromHome, TheTopBarShowsTheSameWhateverAScreenCovers) {
    StartAtLevel(20);
    // Opens a screen over whatever is open and returns four facts about the top bar, which can be
    // compared as one value.
    const auto topBarOf = [&](HomeScreen screen) {
        Ways()->GoTo(screen);
        Play().WaitUntil("it is open", [&] { return Ways()->FindScreen(screen) != nullptr; });
        Settle();
        const auto bar = AtHome<ITopBar>();
        return std::tuple(bar->IsShown(), bar->IsShowing(TopBarResourceEnum::CampaignEnergy),
                          bar->IsShowing(TopBarResourceEnum::Coins), Play().Sees("TopBarView/Portrait"));
    };
    using enum HomeScreen;
    for (const HomeScreen screen : {Challenge, EventHub, Inventory, Mailbox, PlayerProfile, ThematicEvent}) {
        const auto overHub = topBarOf(screen);
        // Without this, bars that are hidden in both cases would pass as equal.
        EXPECT_TRUE(std::get<0>(overHub));
        for (const HomeScreen below : {BattlePass, ThematicEvent}) {
            // Clears the way first, so that the screen then covers just the one below it and not
            // those of the round before.
            Ways()->LeaveAllScreens();
            WaitForHub();
            topBarOf(below);
            EXPECT_EQ(topBarOf(screen), overHub) << static_cast<int>(screen);
        }
        Ways()->LeaveAllScreens();
        WaitForHub();
    }
}

TEST_F(WaysFromHome, TheBackKeyLeadsFromTheArenasShopBackToTheArena) {
    StartAtLevel(5);
    Ways()->SwitchContext(ContextId::PvpCasual);
    WaitUntilHubIsLeft();
    Play().Tap("PvpCasualMainView/Shop");
    // The shop and the arena are contexts here, not screens over one another, so the test asks
    // which context is active.
    Play().WaitUntil("the shop is open", [&] { return Ways()->IsContextActive(ContextId::ItemShop); });
    Settle();
    Play().Back();
    Play().WaitUntil("the arena is open", [&] { return Ways()->IsContextActive(ContextId::PvpCasual); });
    BackToHub();
}

TEST_F(WaysFromHome, TheBackKeyChangesNothingWhileAnotherTabLoads) {
    StartAtLevel(5);
    Play().Tap("BottomNavigationBarView/Shop");
    WaitUntilHubIsLeft();
    Play().Tap("BottomNavigationBarView/LivingWorld");
    // Makes sure that the loading has begun. Otherwise the loop below would press no key and the
    // test would show nothing.
    EXPECT_TRUE(Ways()->IsLoading());
    // Presses the key for as long as the map loads; the map has to come nevertheless.
    while (Ways()->IsLoading())
        Play().Back();
    WaitForMap(Game);
}

TEST_F(WaysFromHome, ABattleLeavesNoObjectsBehind) {
    StartAtLevel(5, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-docks-2"); });
    OpenMap(Game);
    OpenChapter(Game, "node-docks");
    std::vector<std::size_t> counts;
    // The chapter is opened only once, before the loop. Each battle has to lead back to where the
    // mission can be tapped again.
    for (int battle = 0; battle < 3; ++battle) {
        TapOnMap(Game, "mission-docks-1");
        Play().Tap("CampaignDetailedMissionNodePopupView/Start");
        Play().Tap("Recommend");
        Play().Tap("PreBattleView/Main");
        FleeBattle(Game);
        WaitForMap(Game);
        Play().Wait(3);
        counts.push_back(FindComponents<Transform>(true).size());
    }
    // The first fills the pools.
    EXPECT_EQ(counts[2], counts[1]);
}

TEST_F(WaysFromHome, ATabWhoseFeatureIsSwitchedOffStaysAwayAlsoAfterGoingBack) {
    Game.Start();
    // Changes the data of the running client in place, hence the cast, and after the start. The
    // bar has to take it into account by the time the player is back from the mailbox.
    const_cast<FeatureData&>(*FeatureOf(*AHomeContext::Current(), PseudoEnums::Feature::Shop)).IsEnabled =
        false;
    Ways()->GoTo(HomeScreen::Mailbox);
    WaitUntilHubIsLeft();
    BackToHub();
    EXPECT_FALSE(Play().Sees("BottomNavigationBarView/Shop"));
    // Another tab in sight shows that the bar is there, so the missing shop is not just a hidden
    // bar.
    EXPECT_TRUE(Play().Sees("BottomNavigationBarView/Recruit"));
}

/// Somewhere that a player may be when a counter's plus, an upsell or a link takes him elsewhere.
struct Place {
    const char* Name;
    // Read only where Further is There: a context is switched to, a screen is opened over the hub.
    // The two places on the map are reached by taps instead.
    std::variant<ContextId, HomeScreen> Destination;
    enum { There, ToMission, ToPreBattle } Further = There;
};

const Place AllPlaces[] = {
    {"Roster", ContextId::Roster},
    {"Guild", ContextId::Guild},
    {"Arena", ContextId::PvpCasual},
    {"Summons", ContextId::Gacha},
    {"Mission", ContextId::LivingWorld, Place::ToMission},
    {"PreBattle", ContextId::LivingWorld, Place::ToPreBattle},
    {"BattlePass", HomeScreen::BattlePass},
    {"Challenges", HomeScreen::Challenge},
    {"EventHub", HomeScreen::EventHub},
    {"Events", HomeScreen::ThematicEvent},
    {"Inventory", HomeScreen::Inventory},
    {"Profile", HomeScreen::PlayerProfile},
    {"Quests", HomeScreen::Quests},
};

struct Detours : WaysFromHome, testing::WithParamInterface<Place> {
    void SetUp() override {
        // The won missions let GoThere reach mission-docks-1 on the map; the views of the hub are
        // noted before any test leaves it.
        StartAtLevel(20, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-docks-2"); });
        AtHub = Views();
    }
    // Has to start from the hub, since WaitUntilHubIsLeft would otherwise be content at once.
    // ToPreBattle goes the way of ToMission and one tap further.
    void GoThere() {
        const Place& place = GetParam();
        if (place.Further != Place::There) {
            OpenMap(Game);
            OpenChapter(Game, "node-docks");
            TapOnMap(Game, "mission-docks-1");
            Play().WaitFor("CampaignDetailedMissionNodePopupView");
            if (place.Further == Place::ToPreBattle) Play().Tap("CampaignDetailedMissionNodePopupView/Start");
        } else if (const auto* const id = std::get_if<ContextId>(&place.Destination)) {
            Ways()->SwitchContext(*id);
        } else {
            Ways()->GoTo(std::get<HomeScreen>(place.Destination));
        }
        WaitUntilHubIsLeft();
        Play().Wait(1);
    }
    void WaitUntilOnTop(const std::string& view) {
        Play().WaitUntil(view + " is on top", [&] { return Views().back() == view && !Ways()->IsLoading(); });
        Settle();
    }

    std::vector<std::string> AtHub;
};

// The two shops behave differently. The gem shop lies over the place, and closing it has to
// restore views and bars; the item shop takes the place's room, so the way from it leads to the
// hub.
TEST_P(Detours, TheGemShopGivesThePlaceBackAndTheItemShopLeavesNothingOfIt) {
    GoThere();
    const auto there = Views();
    const auto bars = [&] {
        return std::array{Play().Sees("TopBarView"), Play().Sees("TopBarView/Portrait"),
                          Play().Sees("BottomNavigationBarView/Close")};
    };
    const auto barsThere = bars();
    Game.Get<ShopService>()->OpenOfferShop("test", PseudoEnums::ShopTab::Gems);
    WaitUntilOnTop("OfferShopView");
    Play().Tap("BottomNavigationBarView/Close");
    WaitUntilOnTop(there.back());
    EXPECT_EQ(Views(), there);
    EXPECT_EQ(bars(), barsThere);

    Game.Get<ShopService>()->OpenItemShop("test");
    Play().WaitFor("ItemShopView");
    Settle();
    auto atShop = AtHub;
    // Expects the views of the hub with just the last one exchanged: MainHubView gives way to
    // ItemShopView, and nothing of the place remains between.
    atShop.back() = "ItemShopView";
    EXPECT_EQ(Views(), atShop);
    Play().Tap("BottomNavigationBarView/MainHub");
    WaitForHub();
    EXPECT_TRUE(IsInHub());
    EXPECT_EQ(Views(), AtHub);
    // Going there once more shows that the place opens as it did the first time after it has been
    // thrown away.
    GoThere();
    EXPECT_EQ(Views(), there);
}

// The place has to be gone for good: after the way back the views equal those noted before it was
// opened.
TEST_P(Detours, ALinkLeadsAwayAndLeavesNothingOfThePlace) {
    GoThere();
    Application::DeepLinkActivated()("mirovantis://Mailbox");
    WaitUntilOnTop("MailBoxView");
    BackToHub();
    EXPECT_EQ(Views(), AtHub);
}

INSTANTIATE_TEST_SUITE_P(, Detours, testing::ValuesIn(AllPlaces),
                         [](const auto& row) { return row.param.Name; });

// One address with the level of the player who follows it. The level can decide: "Guild" leads
// nowhere at level 1 and to GuildView at level 20.
struct Link {
    const char* Name;
    const char* Path;
    int Level;
    /// What shows then. Null where the link leads nowhere.
    const char* Shows;
};

constexpr Link AllLinks[] = {
    {"Quests", "Quests", 20, "QuestsView"},
    {"BattlePass", "BattlePass", 20, "BattlePassView"},
    {"Events", "EventHub", 20, "EventHubView"},
    {"Roster", "Roster/Strongholds", 20, "RostersView"},
    {"ShopTab", "ItemShop/itemdaily", 20, "ItemShopView"},
    {"UnknownShopTab", "ItemShop/none", 20, nullptr},
    {"Offers", "OfferShop/offers", 20, "OfferShopView"},
    {"Summons", "Gacha", 20, "GachaView"},
    {"Map", "LivingWorld", 20, "LivingWorldView"},
    {"GuildTooEarly", "Guild", 1, nullptr},
    {"Guild", "Guild", 20, "GuildView"},
    {"Unknown", "Nowhere", 1, nullptr},
};

struct Links : WaysFromHome, testing::WithParamInterface<Link> {
    std::string Address() { return std::string("mirovantis://") + GetParam().Path; }
    void ExpectItsScreenAndAWayBack() {
        // The view may stand anywhere among the open ones. Without a view there is nothing to wait
        // for, and the test only checks that the hub can still be reached.
        if (const char* const view = GetParam().Shows)
            Play().WaitUntil(view, [&] { return std::ranges::count(Views(), view) > 0; });
        Settle();
        BackToHub();
    }
};

// The address has to be set before the start, which is when the client is launched with it.
TEST_P(Links, LeadThereAtTheStart) {
    Game.LaunchAddress = Address();
    StartAtLevel(GetParam().Level);
    ExpectItsScreenAndAWayBack();
}

// The same addresses, but given to a running client that has the mailbox open. Where the link
// leads nowhere, the way back starts from the mailbox.
TEST_P(Links, LeadThereFromAnOpenScreen) {
    StartAtLevel(GetParam().Level);
    Ways()->GoTo(HomeScreen::Mailbox);
    WaitUntilHubIsLeft();
    Application::DeepLinkActivated()(Address());
    ExpectItsScreenAndAWayBack();
}

INSTANTIATE_TEST_SUITE_P(, Links, testing::ValuesIn(AllLinks),
                         [](const auto& row) { return row.param.Name; });

TEST_F(WaysFromHome, AHeldCardExplainsItselfAlsoWhereALinkHasLedPastTheTown) {
    Game.LaunchAddress = "mirovantis://Gacha";
    StartAtLevel(20);
    Play().Hold("GachaView/premium/GachaItemCharacter", 0.8);
    Play().WaitFor("CharacterTooltipView");
}

TEST_F(WaysFromHome, ALinkThatComesInABattleOpensOverThePlaceAfterIt) {
    StartAtLevel(20);
    Game.Get<IContextSwitches>()->ReturnFromBattleContext(ContextId::Roster, nullptr, false);
    // The link has to come while there is no home that could open it. It is kept until the new one
    // stands, and Quests then lies over the roster.
    Play().WaitUntil("the home has gone", [] { return !AHomeContext::Current(); });
    Application::DeepLinkActivated()("mirovantis://Quests");
    Play().WaitFor("QuestsView");
    Settle();
    Play().Back();
    Settle();
    EXPECT_EQ(Views().back(), "RostersView");
}

TEST_F(WaysFromHome, ALinkThatComesInATutorialOpensAtItsEnd) {
    Game.Start();
    // Kept in a variable of its own, since its status is changed further down through this same
    // pointer.
    const auto section = std::make_shared<TutorialStateData>();
    section->TutorialUid.Uid = StaticDataUids::Tutorial::FtueMain;
    section->Status = TutorialActiveStatus::Started;
    const auto state = std::make_shared<TutorialState>();
    state->SectionStates = {section};
    Game.Get<TutorialModel>()->ApplyStateData(state);
    Application::DeepLinkActivated()("mirovantis://Quests");
    // Gives the link time to open its screen wrongly; the hub has to be on top still.
    Play().Wait(1);
    EXPECT_EQ(Views().back(), "MainHubView");

    section->Status = TutorialActiveStatus::Done;
    // The end of the tutorial is only written into the data here, so the test itself asks the home
    // to take up the link that was held back.
    AHomeContext::Current()->ConsumeLastReceivedDeeplink();
    Play().WaitFor("QuestsView");
}

TEST_F(WaysFromHome, ATappedNotificationLeadsToItsScreenOnce) {
    Game.Start();
    // Puts a notification in place as the opened one and fills it through the reference, before
    // the client comes back to the front.
    DeviceNotification& tapped = Game.Get<RecordingNotificationCenter>()->Opened.emplace();
    tapped.Id = 7;
    tapped.IntentData = "mirovantis://Quests";
    // Pausing and resuming stands for a player who leaves the client and returns to it.
    const auto comeBack = [&] {
        Game.Frames().SetPaused(true);
        Game.Frames().SetPaused(false);
    };
    comeBack();
    Play().WaitFor("QuestsView");
    Settle();
    Play().Back();
    WaitForHub();
    // Returns a second time without a new tap. The notification has been used up, so the hub has
    // to stay.
    comeBack();
    Play().Wait(1);
    EXPECT_EQ(Views().back(), "MainHubView");
}

TEST_F(WaysFromHome, BackingOutLeavesMenusAndTabsButAnswersNoQuestion) {
    StartAtLevel(10);
    const auto openRoster = [&] {
        Ways()->SwitchContext(ContextId::Roster);
        WaitUntilHubIsLeft();
    };
    openRoster();
    // Takes whichever hero comes first in the model; the test needs some hero's screen, not a
    // certain one.
    Ways()->GoToCharacterManagement(Game.Get<RosterModel>()->CharacterModels().begin()->first);
    Play().Tap("CharacterManagementView/Left/Slot0");
    Play().Wait(1);
    // Has to close the menu of the slot, the hero's screen and the roster in one go, and to have
    // ended before the view is checked.
    Game.Ended(Game.Get<NavigationManager>()->BackOutUntilTopBar()).Wait();
    EXPECT_EQ(Views().back(), "MainHubView");

    openRoster();
    AtHome<IBottomBar>()->ShowConfirmation(true);
    // With a confirmation due, backing out has to fail rather than choose an answer, and the
    // question stays open for the player.
    EXPECT_TRUE(Game.Ended(Game.Get<NavigationManager>()->BackOutUntilTopBar()).IsFaulted());
    EXPECT_TRUE(Play().Sees("ModalTwoChoicesPopupView"));
}

TEST_F(WaysFromHome, ALinkLeadsAwayFromUnsavedChangesOnceTheyAreGivenUp) {
    StartAtLevel(10);
    Ways()->SwitchContext(ContextId::Roster);
    WaitUntilHubIsLeft();
    AtHome<IBottomBar>()->ShowConfirmation(true);
    // The order matters: "Secondary" keeps the player in the roster, so the question can come
    // again, while "Primary" leaves it. The link is sent anew in each round.
    for (const std::string answer : {"Secondary", "Primary"}) {
        Application::DeepLinkActivated()("mirovantis://Quests");
        Play().Tap("ModalTwoChoicesPopupView/" + answer);
        Play().Wait(2);
        EXPECT_EQ(Views().back(), answer == "Primary" ? "QuestsView" : "RostersView");
    }
}

TEST_F(WaysFromHome, ALinkToWhatANewLevelOpensWaitsUntilThatIsClaimed) {
    Game.ShowsShellPopups = true;
    Game.LaunchAddress = "mirovantis://Guild";
    // Leaves one level less claimed than reached, so that the popup of the new level is due at the
    // start and the link has to wait behind it.
    StartAtLevel(5, [](StandIn::Call& call) { --call.Own<PublicPlayerState>().LastClaimedLevelIndex; });
    Play().Tap("PlayerLevelUpPopupView/Ok");
    Play().WaitFor("GuildView");
}

TEST_F(WaysFromHome, AClientThatStartsAnewDoesNotFollowItsLastLinkAgain) {
    Game.LaunchAddress = "mirovantis://Quests";
    Game.Start();
    Play().WaitFor("QuestsView");
    // The address of the launch is still set when the client starts anew, but it has been followed
    // already, so the hub has to stay on top.
    Game.StartUp().ReBootstrap();
    Game.WaitUntilStarted();
    Play().Wait(3);
    EXPECT_EQ(Views().back(), "MainHubView");
}

TEST_F(WaysFromHome, ASecretCodePaysOnce) {
    Game.Start();
    // Sends the same code twice. The first time there is something to collect, the second time
    // only a message to close, and after both the client's amounts have to match those of the
    // server.
    for (const std::string button : {"Collect", "Ok"}) {
        Application::DeepLinkActivated()("mirovantis://campaign?campaignId=WELCOME");
        Play().Tap("RedeemablePopupView/" + button);
        Play().WaitUntilGone("RedeemablePopupView");
        ExpectTheServersAmounts();
    }
}

TEST_F(WaysFromHome, ALinkOfAnotherSchemeIsReportedAndOpensNothing) {
    Game.LaunchAddress = "file:///etc/hosts";
    Game.Start();
    // Exactly one error is expected, and taking it here keeps it apart from errors that were not
    // foreseen.
    EXPECT_THAT(Game.TakeErrors(), ElementsAre(HasSubstr("need to start with")));
    EXPECT_THAT(Game.OpenedLinks, ElementsAre());
    WaitForHub();
}

TEST_F(WaysFromHome, EachPlusOfTheTopBarLeadsToMoreOfItsKind) {
    StartAtLevel(10);
    // A different view is expected for each slot. The upsell may be a popup over the hub, which
    // BackToHub closes as well, since IsInHub looks for popups.
    const std::pair<std::string, const char*> slots[] = {
        {"Slot1", "UpsellPopupView"}, {"Slot2", "ItemShopView"}, {"Slot3", "OfferShopView"}};
    for (const auto& [slot, view] : slots) {
        Play().Tap("TopBarView/" + slot + "/Plus");
        Play().WaitFor(view);
        Settle();
        BackToHub();
    }
}

TEST_F(WaysFromHome, AScreenThatIsAskedForWhileATabOpensComesAfterIt) {
    StartAtLevel(10);
    Ways()->SwitchContext(ContextId::LivingWorld);
    // Asked for at once, while the map still loads. The screen has to wait for the tab rather than
    // get lost or be swept away by it.
    Ways()->GoTo(HomeScreen::OfferShop);
    Play().WaitUntil("the map is there", [&] { return !Ways()->IsLoading(); });
    Play().WaitFor("OfferShopView");
    Settle();
    BackToHub();
    EXPECT_THAT(Game.TakeErrors(), ElementsAre());
}

TEST_F(WaysFromHome, TheHeroesInTheSquareOpenTheirScreens) {
    StartAtLevel(10);
    const auto atHub = Views();
    for (const std::string hero : {"MainHubView/Featured", "MainHubView/ShowcaseLeft"}) {
        PanTo(hero);
        // One drag is limited in length, so a hero far to the side comes near the middle only with
        // the second. Where the first was enough, this one hardly moves.
        PanTo(hero);
        Play().Tap(hero);
        Play().WaitFor("CharacterManagementView");
        Settle();
        BackToHub();
        EXPECT_EQ(Views(), atHub);
        EXPECT_TRUE(Play().Sees("TopBarView/Portrait"));
    }
}

TEST_F(WaysFromHome, EachPlaceHasItsMusicAlsoAfterABattle) {
    constexpr double SecondsToFade = 4;
    StartAtLevel(10, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-docks-2"); });
    const auto sounds = Game.Get<HvSoundController>();
    // Waits before it asks, so that the music of the place before has had its time to fade out.
    // Each question therefore costs four seconds.
    const auto hears = [&](Music music) {
        Play().Wait(SecondsToFade);
        return sounds->IsMusicPlaying(music);
    };
    EXPECT_TRUE(hears(Music::MenuBackgroundMusicLayer1));
    OpenMap(Game);
    EXPECT_FALSE(hears(Music::MenuBackgroundMusicLayer1)) << "but that of the map";
    OpenChapter(Game, "node-docks");
    TapOnMap(Game, "mission-docks-1");
    Play().Tap("CampaignDetailedMissionNodePopupView/Start");
    Play().Tap("Recommend");
    EXPECT_TRUE(hears(Music::PreBattleBackground));
    Play().Tap("PreBattleView/Main");
    WaitForBattle(Game);
    // Asked without the wait of hears(), since WaitForBattle has already let the battle begin.
    EXPECT_TRUE(sounds->IsMusicPlaying(Music::NormalBattleBackgroundLoop)) << "from its first move on";
    FleeBattle(Game);
    WaitForMap(Game);
    EXPECT_FALSE(hears(Music::NormalBattleBackgroundLoop));

    Ways()->SwitchContext(ContextId::PvpCasual);
    EXPECT_TRUE(hears(Music::MenuBackgroundMusicLayer3));
    // Starts the music of a battle by hand, so that the return below has something to replace
    // without another battle being fought.
    sounds->PlayMusic(Music::NormalBattleBackgroundLoop);
    EXPECT_TRUE(hears(Music::NormalBattleBackgroundLoop));
    const auto before = AHomeContext::Current();
    Game.Get<IContextSwitches>()->ReturnFromBattleContext(ContextId::PvpCasual, nullptr, false);
    // The handle to the old home turns empty once that is gone. Without this check the old home,
    // still standing, could end the wait at once.
    Play().WaitUntil("home is built anew", [&] { return !before && Ways() && !Ways()->IsLoading(); });
    EXPECT_TRUE(hears(Music::MenuBackgroundMusicLayer3));
    EXPECT_FALSE(sounds->IsMusicPlaying(Music::NormalBattleBackgroundLoop));
}

TEST_F(WaysFromHome, WhomABattleHasBroughtIsRevealedOnceBeforeTheHub) {
    Game.Start();
    // Notes the first hero of the roster as brought by a battle of any mode and outcome, so that
    // the next return has someone to reveal.
    Game.Get<NavigationTrackingService>()->UpdateOrAddTrigger(
        BaseNavigationTrigger::ForGameMode(GameModeSubTrigger::Any, GameModeOutcomeSubTrigger::Any,
                                           {Game.Get<RosterModel>()->CharacterModels().begin()->first}));
    // Returns twice with a single trigger. The first return has to use it up, so that the second
    // leads to the hub without a reveal.
    for (const bool reveals : {true, false}) {
        const auto before = AHomeContext::Current();
        Game.Get<IContextSwitches>()->ReturnFromBattleContext(ContextId::None, nullptr, false);
        Play().WaitUntil("home is built anew", [&] { return !before && Ways(); });
        if (reveals) {
            Play().WaitUntil("the reveal is open",
                             [&] { return Ways()->FindScreen(HomeScreen::CharacterReveal) != nullptr; });
            // Presses until the screen is gone, with a second before each press, since the reveal
            // may take more than one.
            Play().WaitUntil("it has been pressed away", [&] {
                Play().Wait(1);
                Play().Back();
                return !Ways()->FindScreen(HomeScreen::CharacterReveal);
            });
        }
        WaitForHub();
        // A tap that opens the profile shows that nothing invisible is left over the hub to catch
        // it.
        Play().Tap("TopBarView/Portrait");
        Play().WaitFor("PlayerProfileView");
    }
}

}  // namespace
}  // namespace Havrel
