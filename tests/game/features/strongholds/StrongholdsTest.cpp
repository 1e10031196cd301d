#include <gmock/gmock.h>

#include "data/StrongholdRosterState.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/graphics/Image.h"
#include "game/features/strongholds/StrongholdAssets.h"
#include "game/features/strongholds/StrongholdManagementContext.h"
#include "game/features/strongholds/StrongholdManagementController.h"
#include "game/features/strongholds/XpUnit.h"
#include "game/features/strongholds/defense/CharacterSelectionPvpDefenseStronghold.h"
#include "game/features/strongholds/defense/StrongholdDefenseSection.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "stand-in/world/Call.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PreparedRoster.h"

namespace Havrel {

namespace {

using namespace std::chrono_literals;
using testing::EndsWith;

class Strongholds : public testing::Test, public PreparedRoster {
protected:
    // The tab is set before the switch, so that it is in place when the context changes. The wait
    // for a portrait at the end lets a caller tap the list at once.
    void OpenList() {
        Get<RosterModel>()->TabToFocusOnContextSwitch = 1;
        Ways()->SwitchContext(ContextId::Roster);
        Play().WaitFor("StrongholdList/lighthouse/lighthouse-portrait");
    }

    // Works from the hub as well as from the list, which it opens only if it is not in sight. It
    // returns once the model names a managed stronghold, which says nothing about the views, so a
    // test that needs a certain control still waits for it.
    void Open(const std::string& uid, const std::string& control = "Name") {
        if (!Play().Sees("StrongholdList")) OpenList();
        Play().Tap("StrongholdList/" + uid + "/" + control);
        Play().WaitUntil("it is shown", [&] {
            return static_cast<bool>(Get<StrongholdRosterModel>()->CurrentlyManagedStronghold);
        });
    }

    // Asks whether the path is in sight before reading it, so it may be called ahead of the
    // control's appearance. The text need only occur somewhere: waiting for "2" would be content
    // with "12" too.
    void WaitForText(std::string_view path, std::string_view text) {
        Play().WaitUntil(fmt::format("{} says {}", path, text), [&] {
            return Play().Sees(path) && Play().TextOf(path).find(text) != std::string::npos;
        });
    }

    /// Once the button heeds it.
    void Press(std::string_view button) {
        Play().WaitFor(button);
        // A button that has just appeared ignores taps for a moment, as the first test shows with
        // SpeedUp, so without this pause the tap would be lost.
        Play().Wait(0.6);
        Play().Tap(button);
    }

    void Look(std::string name) {
        Play().Wait(0.5);
        Play().SavePicture("strongholds/" + name);
    }

    static Ref<IHomeNavigationController> Ways() { return AHomeContext::TryGet<IHomeNavigationController>(); }
};

// Of 400 gems the 16 shown on the button are spent, which leaves 384. Backing out of the question
// costs nothing, and the two collections together bring the medals from 0 to 15.
TEST_F(Strongholds, ADoubleTapOnStartCostsNoGemsAndTheRestCostsWhatItShows) {
    Prepare({{"gems", 400}, {"arena-medals", 0}}, 1);
    OpenList();
    Look("idle");
    EXPECT_TRUE(Play().Sees("smokehouse/Locked"));
    EXPECT_FALSE(Play().Sees("smokehouse/Unlock"));
    // With the reply held back, the second tap falls while the first request is still open. The
    // journal must then show one request, not two.
    Server.Faults.Hold("hv.strongholds.resourceGeneration");
    Play().Tap("lighthouse/Start");
    Play().Tap("lighthouse/Start");
    Server.Faults.ReleaseAll();
    Play().WaitFor("lighthouse/SpeedUp");
    EXPECT_EQ(Server.Journal.Count("hv.strongholds.resourceGeneration"), 1u);
    EXPECT_EQ(Amount("gems"), 400);

    // The button has just taken the place of the one that costs nothing.
    Play().TapAt(Play().CenterOf("lighthouse/SpeedUp"));
    Play().Wait(0.6);
    EXPECT_FALSE(Play().Sees("ConfirmPurchasePopupView") || Play().Sees("InsufficientResourcesPopupView"));

    PassTime(30min);
    Press("lighthouse/Collect");
    Press("lighthouse/SpeedUp");
    Play().WaitFor("ConfirmPurchasePopupView/Confirm");
    Look("question");
    Play().Back();
    Play().WaitUntilGone("ConfirmPurchasePopupView");
    EXPECT_EQ(Amount("gems"), 400);
    EXPECT_THAT(Play().TextOf("SpeedUp/Cost"), EndsWith("16"));
    Play().Tap("lighthouse/SpeedUp");
    Play().Tap("ConfirmPurchasePopupView/Confirm");
    Press("lighthouse/Collect");
    Play().WaitFor("lighthouse/Start");
    EXPECT_EQ(Amount("gems"), 384);
    EXPECT_EQ(Amount("arena-medals"), 15);
}

TEST_F(Strongholds, OneIsUnlockedAndAReplyChangesOnlyTheOneThatItNames) {
    Prepare({{"smokehouse-shard", 30}, {"mortar", 4}}, 5);
    OpenList();
    Look("unlockable");
    Open("smokehouse", "Unlock");
    Look("locked");
    EXPECT_FALSE(Play().Sees("Slot0"));
    // He taps once more before the screen shows it.
    const Vector2 button = Play().CenterOf("Shards/Evolve");
    // The spot is read before the first tap, because the same place has to be hit again after the
    // unlocking. Evolve can also lead to LocatorView, as it does for the lighthouse in a later
    // test, and a second tap that got through would open it.
    Play().TapAt(button);
    Play().WaitUntil("it is unlocked", [&] { return Stronghold("smokehouse").StarRating() == 2; });
    Play().Wait(0.6);
    Play().TapAt(button);
    Play().WaitFor("Slot0");
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("LocatorView"));
    Play().Tap("Page/BeautyShot");
    Look("unlocked");
    // Lit stars are told by their colour: two white images for the star rating of 2 that the model
    // gave above.
    const auto stars = Play().Get("Sign/Stars").GetComponentsInChildren<Image>();
    EXPECT_EQ(std::ranges::count(stars, Color::White(), &Image::GetColor), 2);
    Play().Back();

    // Four mortars reach level 3, and no further however often it is asked for.
    Play().Tap("Level/LevelUp");
    Play().Tap("TrainMenu/More");
    Look("levels");
    EXPECT_EQ(Play().TextOf("TrainMenu/Target"), "Lv 3");
    // The reply for the smokehouse is held until Stage/Next has moved on to the lighthouse. When
    // it arrives, the smokehouse reaches level 3, while the name, the level 1 and the target Lv 2
    // must remain those of the lighthouse.
    Server.Faults.Hold("hv.strongholds.levelUp");
    Play().Tap("TrainMenu/Train");
    Play().Tap("Stage/Next");
    Server.Faults.ReleaseAll();
    Play().WaitUntil("it has arrived", [&] { return Stronghold("smokehouse").Level() == 3; });
    EXPECT_EQ(Play().TextOf("Header/Name"), "The Lighthouse");
    EXPECT_EQ(Stronghold("lighthouse").Level(), 1);
    EXPECT_EQ(Play().TextOf("TrainMenu/Target"), "Lv 2");

    Play().Tap("TrainMenu/Train");
    Play().WaitUntilGone("Header");
    Play().WaitFor("Header");
    Play().Back();
    EXPECT_EQ(Play().TextOf("Level/Number"), "2");
    Play().Back();
    Play().WaitFor("smokehouse/Start");
    EXPECT_EQ(OnClient(), OnServer());
}

TEST_F(Strongholds, TheWayBackIsThereAlsoWhenALinkHasCutTheShowOfANewLevelShort) {
    Prepare({{"mortar", 4}}, 5);
    Open("lighthouse");
    Play().Tap("Level/LevelUp");
    Play().Tap("TrainMenu/Train");
    // The header is away while the new level is shown, so its absence is the sign that the link
    // will interrupt that show. Back must later bring the header back.
    Play().WaitUntilGone("Header");
    Ways()->GoTo(HomeScreen::Inventory);
    Play().WaitFor("InventoryView");
    Play().Wait(1);
    Play().Back();
    Play().WaitFor("Header");
    Play().Tap("BottomNavigationBarView/Close");
    Play().WaitUntilGone("TrainMenu");
}

TEST_F(Strongholds, TheGameStartsAnewAlsoFromAScreenOverTheirs) {
    Prepare({}, 5);
    Open("lighthouse");
    Play().Tap("Shards/Evolve");
    Play().WaitFor("LocatorView/lighthouse-plans");
    StartUp().ReBootstrap();
    WaitUntilStarted();
}

TEST_F(Strongholds, ALevelBeyondThePlayersOwnNamesTheOneThatIsNeeded) {
    // A hundred mortars keep the supply from being the limit, so the player's own level 1 is. The
    // first More still goes to Lv 3, and the second is answered with the level that he would need,
    // 4.
    Prepare({{"mortar", 100}}, 1);
    Open("lighthouse");
    Play().Tap("Level/LevelUp");
    Play().Tap("TrainMenu/More");
    EXPECT_EQ(Play().TextOf("TrainMenu/Target"), "Lv 3");
    Play().Tap("TrainMenu/More");
    WaitForText("FloatingNotificationObject", "Reach level 4 yourself to go further.");
    Look("level-cap");
}

TEST_F(Strongholds, TechIsCraftedEquippedAndRaisedATier) {
    Prepare({{"timber", 6}, {"rivets", 6}}, 5, [](StandIn::Call& call) {
        call.Own<StrongholdRosterState>().StrongholdStates["lighthouse"]->Level = 3;
    });
    Open("lighthouse");
    Look("main");
    EXPECT_FALSE(Play().Sees("Sign"));
    Play().Tap("Page/BeautyShot");
    Look("stage");
    EXPECT_EQ(Play().TextOf("Sign/Name"), "The Lighthouse");
    Play().Tap("Page/BeautyShot");
    Play().WaitFor("Header");
    Play().Tap("Slot2");
    // One button with two stages: the first tap crafts, after which its label turns to Equip, and
    // the second equips and closes the menu. The label is awaited in between so that the second
    // tap finds the new stage.
    Play().Tap("TechMenu/Action");
    WaitForText("TechMenu/Action", "Equip");
    Play().Tap("TechMenu/Action");
    Play().WaitUntilGone("TechMenu");
    Play().Tap("Tech/Middle");
    WaitForText("Tech/Middle", "Tier up");
    Play().Tap("Tech/Middle");
    WaitForText("Tier/Number", "2");
    EXPECT_EQ(OnClient(), OnServer());

    // All is used up, so the tower opens on the first of its parts that is made of others.
    Play().Tap("Slot0");
    WaitForText("TechMenu/Component", "Palisade");
    Play().WaitUntilGone("TechMenu/Flying");
    Play().Tap("TechMenu/Up");
    Play().WaitFor("TechMenu/Info/Main");
    Look("tech");
    // No timber is left, so the menu offers Find in place of Action.
    Play().Tap("Components/timber");
    Play().WaitFor("TechMenu/Find");
    EXPECT_FALSE(Play().Sees("TechMenu/Action"));
    Play().Tap("TechMenu/Find");
    Play().WaitFor("LocatorView/timber");
    Look("find-tech");
    EXPECT_EQ(Play().TextOf("LocatorView/Header/Name"), "Ship's Timber");
    Play().Back();
    Play().WaitUntilGone("LocatorView");
    Play().Tap("TechMenu/Needed/StrongholdPortraitTech");
    EXPECT_FALSE(Play().Sees("TechMenu"));
    Play().Tap("Shards/Evolve");
    Play().WaitFor("LocatorView/lighthouse-plans");
    Play().Back();
    Play().WaitUntilGone("LocatorView");
    Play().Back();
    Play().WaitUntilGone("StrongholdManagementView");
}

TEST_F(Strongholds, TechOfSeveralPartsThatIsHeldOrEquippedIsShownItself) {
    // Without timber or rivets the parts are lacking, so the one watchtower that is held must be
    // enough for the menu to open on the tower itself.
    Prepare({{"watchtower", 1}, {"timber", 0}, {"rivets", 0}, {"credits", 5000}}, 5, [](StandIn::Call& call) {
        const auto lighthouse = call.Own<StrongholdRosterState>().StrongholdStates["lighthouse"];
        lighthouse->Level = 5;
        lighthouse->TechTier = 2;
    });
    Open("lighthouse");
    Play().Tap("Slot0");
    // An absence is checked here, which can't be waited for, so a fixed pause gives a component
    // the time to appear.
    Play().Wait(1);
    Look("held-tech");
    EXPECT_FALSE(Play().Sees("TechMenu/Component"));
    Play().Tap("TechMenu/Action");
    Play().WaitUntilGone("TechMenu");
    Play().Tap("Slot0");
    Play().Wait(1);
    Look("equipped-tech");
    EXPECT_FALSE(Play().Sees("TechMenu/Component"));
}

TEST_F(Strongholds, AScreenThatFailedToLoadOpensAtTheNextTapAndLeadsHomeToTheMap) {
    Start();
    OpenList();
    // Puts a recipe that throws in the place of the real one. The catalog outlives this step, so
    // RegisterStrongholdAssets must put the real one back before the screen can open.
    AssetCatalog::Add("views/strongholdmanagement", "StrongholdManagementScene",
                      [](const AssetRecipe&) -> Asset { throw FormatException("It is damaged."); });
    Play().Tap("StrongholdList/lighthouse/Name");
    Play().WaitUntil("the load has failed", [&] { return !TakeErrors().empty(); });
    Play().Wait(0.5);
    TakeErrors();

    RegisterStrongholdAssets();
    Open("lighthouse");
    Play().Tap("BottomNavigationBarView/Home");
    WaitForMap(*this);
    EXPECT_FALSE(Get<StrongholdRosterModel>()->CurrentlyManagedStronghold);
}

TEST_F(Strongholds, NothingOpensOnTheScreenThatHeHasJustLeft) {
    Start();
    Open("lighthouse");
    Play().WaitFor("Slots/Left/Slot0");
    const Vector2 slot = Play().CenterOf("Slots/Left/Slot0");
    // The taps follow each other without a wait, so the second lands where the slot was while the
    // screen is on its way out. If the slot still answered, a Close button would be left over at
    // the end.
    Play().TapAt(Play().CenterOf("BottomNavigationBarView/Close"));
    Play().TapAt(slot);
    Play().WaitUntilGone("StrongholdManagementView");
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("BottomNavigationBarView/Close"));
}

TEST_F(Strongholds, ARecruitmentShowsItsStarsAndGivesTheScreenBack) {
    Start();
    Open("lighthouse");
    const auto screen = Ways()
                            ->CurrentContext()
                            ->FindChildContext<StrongholdManagementContext>()
                            ->GetBinding<StrongholdManagementController>();
    int timesLeft = 0;
    // Counts through a reference to a local, so the view must be gone before the test returns. The
    // first Back stays within the recruitment and must not count; the one after EndRecruitment
    // leaves the screen, which gives 1.
    screen->BackoutAction = [&] { ++timesLeft; };
    screen->SetStronghold("lighthouse", true);
    EXPECT_FALSE(Play().Sees("BottomNavigationBarView"));
    Play().Back();
    Play().WaitFor("BottomNavigationBarView");
    Look("recruited");
    EXPECT_FALSE(Play().Sees("Header"));
    Play().TapAt(Play().CenterOf("EndRecruitment"));
    Play().WaitFor("Header");
    Play().Back();
    Play().WaitUntilGone("StrongholdManagementView");
    EXPECT_EQ(timesLeft, 1);
}

TEST_F(Strongholds, TheWidgetsOfADefenseShowWhoTheyAreGiven) {
    Start();
    Open("lighthouse");
    const Builder room(*Play().Get("StrongholdManagementView/Parts").GetRectTransform());
    const auto page = room.Panel("Defense").Cover();
    const std::vector heroes{Get<RosterModel>()->GetCharacter("9i4x4g3u"),
                             Get<RosterModel>()->GetCharacter("h9yooh31")};

    auto& section = *Instantiate(TemplateOf<StrongholdDefenseSection>(), &page.Self());
    section.SetupDefenseTeam(heroes);
    section.SetupMinionsLockedPortrait(heroes, 9);
    auto& unit = *Instantiate(TemplateOf<StrongholdXpUnit>(), &page.Self());
    unit.SetCount(7);
    unit.SetClickedAction([](const Ref<StrongholdXpUnit>& clicked) { clicked->SetCount(6); });
    auto& list = *Instantiate(TemplateOf<CharacterSelectionPvpDefenseStronghold>(), &page.Self());
    // Given before the canvas is set up and filled, since it is what puts a hero on a card when
    // his place comes into sight.
    list.SetOnIndexVisibleAction(
        [](const auto& character, auto& card) { card.Initialize(character, false, false); });
    list.InitVirtualCanvas();
    list.UpdateCharacters(heroes);
    list.SetData();
    Look("defense");
    // One of the two heroes has a bonus, hence the single Bonus expected below. UpdatePortraits
    // follows so that the cards take it up.
    list.UpdateGroupBonusesMap({{heroes[1], true}});
    list.UpdatePortraits();

    Play().Tap("StrongholdXpUnit");
    EXPECT_EQ(Play().TextOf("StrongholdXpUnit"), "6");
    EXPECT_EQ(Play().TextOf("DefensePower"),
              std::to_string(heroes[0]->GetPowerRating() + heroes[1]->GetPowerRating()));
    EXPECT_EQ(Play().Count("Minions/RequirementLocked"), 2);
    EXPECT_EQ(Play().Count("CharacterSelectionPvpDefenseStronghold/Bonus"), 1);
}

}  // namespace

}  // namespace Havrel
