#include <gmock/gmock.h>

#include "battle/rules/BattleController.h"
#include "data/AccountState.h"
#include "data/CharacterState.h"
#include "data/GearItemResource.h"
#include "data/MilestoneResource.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "engine/animation/Animator.h"
#include "engine/objects/FindObjects.h"
#include "game/features/support-desk/RecordingSupportDesk.h"
#include "game/shell/debug/CheatButton.h"
#include "game/shell/debug/assets-viewer/AssetsViewerView.h"
#include "game/shell/debug/battle/BattleCheatsView.h"
#include "game/shell/debug/cheats/CheatsBattle.h"
#include "game/shell/debug/cheats/CheatsView.h"
#include "game/shell/debug/mocks/MockServerDispatcher.h"
#include "game/shell/debug/mocks/MockService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/battle/BattleModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "stand-in/world/Call.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/battle/rules/kit/Arena.h"

namespace Havrel {
namespace {

using StaticDataUids::Tutorial::KorvashUid;
using testing::ElementsAre;
using testing::HasSubstr;

// Going to a view takes several frames, so the game is played until the opening reports that it is
// done; the view is dereferenced only after that.
template <class View>
View& Open(TestGame& game) {
    const auto opening = game.Get<NavigationManager>()->GoToView<View>();
    game.Play().WaitUntil("it is open", [&] { return opening->IsDone(); });
    return *opening.View();
}

/// The test is the screen's owner, and notes what it is asked for.
class Cheats : public testing::Test, public Trackable {
protected:
    void SetUp() override {
        Game.Start();
        // Shows that the view found later comes from Open and was not already there after the
        // start.
        ASSERT_FALSE(FindComponent<CheatsView>(true));
        View = &Open<CheatsView>(Game);
        View->Initialize(*AppContext::Binder(), 63, 9);
        View->Show();
    }

    // Writes the event's arguments into one line, with a blank after each. An event carrying 0 and
    // true becomes "0 true ", which is why the expected texts end in a blank. An event without
    // arguments still adds an entry, an empty one, so the size of Asked counts it.
    template <class... Args>
    void Note(Event<Args...>& event) {
        event += {this, [this](const Args&... args) {
                      std::string line;
                      ((line += fmt::format("{} ", args)), ...);
                      Asked.push_back(line);
                  }};
    }

    // Empties the field before typing, so that text from an earlier round cannot mix with the new
    // one. The emptying goes through SetTextWithoutNotice, which leaves the typing as the change
    // the screen hears of.
    void Retype(std::string_view field, std::string text) {
        Play().WaitFor(field).GetComponent<InputField>()->SetTextWithoutNotice({});
        Play().Type(field, std::move(text));
    }

    Driver& Play() { return Game.Play(); }

    TestGame Game;
    // Not owned: it points to a view that lives in Game, and is set once SetUp has opened it.
    CheatsView* View = nullptr;
    std::vector<std::string> Asked;
};

TEST_F(Cheats, AResourceIsFoundByKeywordsAndSet) {
    CheatEvents& events = View->Events;
    // Answers at once with 7, which is where the text of Current below comes from. It is
    // subscribed before the panels are added, because the panel is expected to show the amount
    // without a tap on its dropdown.
    events.ResourceDropdownValueChanged += {this, [](const auto&, const Handler<int>& show) { show(7); }};
    events.ResourceSetNewValuePressed += {this, [this](const auto& resource, int amount, const auto&) {
                                              Asked.push_back(fmt::format("{} {}", *resource->Uid, amount));
                                          }};
    const auto database = Game.Get<IDatabaseService>();
    View->AddResourcePanel(database->GetAll<GearItemResource>(), true);
    View->AddResourcePanel(database->GetAll<MilestoneResource>(), true);
    EXPECT_EQ(Play().TextOf("GearItemResource/Current"), "7");
    // Two panels were added, yet this label must be there once.
    EXPECT_EQ(Play().Count("Hide the level-up popup"), 1);
    Play().Step(5);
    Play().SavePicture("debug/resources");

    Play().Type("GearItemResource/New", "12");
    // The first search matches nothing, so Set must ask for nothing. The second finds storm-fist
    // although the case, the order of the words and the double blank differ from the uid. The
    // amount is typed once, before the loop, and serves both rounds, so the single entry is
    // "storm-fist 12".
    for (const char* const keywords : {"no such gear", "FIST  storm"}) {
        Retype("GearItemResource/Keywords", keywords);
        Play().Tap("GearItemResource/Populate");
        Play().Tap("GearItemResource/Set");
    }
    EXPECT_THAT(Asked, ElementsAre("storm-fist 12"));
}

TEST_F(Cheats, AnEmptyListHasNothingToAskFor) {
    Note(View->Events.SpawnChoiceMissionPressed);
    Note(View->Events.PlayInGameCinematicPressed);
    Play().Tap("Tabs/World");
    Play().SavePicture("debug/world");
    Play().Tap("Spawn");
    Play().Tap("Cinematics/Play");
    // Both events are noted and both buttons tapped, but one line arrives: the button with nothing
    // chosen raised no event. Had it raised one with an empty text, a second entry would show it.
    EXPECT_THAT(Asked, ElementsAre("harbour "));
}

TEST_F(Cheats, TimeIsShiftedOnlyWhenItIsApplied) {
    Note(View->Events.SendTimeOffset);
    Play().Tap("Tabs/Player");
    for (const char* const button : {"+1 day", "+1 day", "-1 hour", "Apply", "Persistent", "Reset time"})
        Play().Tap(button);
    Play().SavePicture("debug/player");
    // Two days less an hour are 47 hours, or 169,200 seconds, sent as 169,200,000 milliseconds.
    // The three shifts send nothing until Apply, and neither does ticking Persistent. Reset time
    // sends its 0 without Apply, and with the flag that was ticked just before.
    EXPECT_THAT(Asked, ElementsAre("169200000 false ", "0 true "));
}

TEST_F(Cheats, MigratingRestartsAndNamesTheVersion) {
    Play().Tap("Tabs/Player");
    Play().Drag("CheatsPlayerDataPanel/Progress", {0, 300});
    Play().Tap("Migrate");
    // The first start was attempt 1, so 2 means that a second start has begun, not that it has
    // finished; WaitUntilStarted covers the rest.
    Play().WaitUntil("it restarts", [&] { return Game.StartUp().BootstrapAttemptNb() == 2; });
    Game.WaitUntilStarted();
    Game.TakeErrors();
    // Read from the account's state on the server, so it proves that the version got there and was
    // not just shown by the game.
    EXPECT_EQ(Game.Server.Run(Game.AccountId(),
                              [](StandIn::Call& call) { return call.Own<AccountState>().MigratedVersion; }),
              "1.0.0");
}

TEST_F(Cheats, ACharacterIsSavedWholeOrNotAtAll) {
    const auto roster = Game.Get<RosterModel>();
    const auto korvash = roster->GetCharacter(KorvashUid);
    // A reference, not a copy: the expectations below look through it at what Save has written
    // since.
    const CharacterState& state = *korvash->RemoteCharacterState();
    // Taken before the form is touched, to compare with the rating once the gear is on.
    const int power = korvash->GetPowerRating();
    Note(View->Events.CloseButtonPressed);
    Play().Tap("Tabs/Characters");
    View->SetCharacterPanel(std::array{korvash}, Game.Get<ResourceModel>(), roster);
    Play().WaitFor("CharacterPortraitRoster/Gear");
    Play().Tap("CharacterPortraitRoster");
    Play().Tap("Gear 1");
    // "x" is no number, so Save must refuse the whole form, and the gear ticked just before must
    // stay off as well.
    Retype("PowerMove/Level", "x");
    Play().Tap("Save");
    EXPECT_FALSE(state.GearItemsEquipped[0]);

    // The gear tick is still in the form from before, so correcting the level is enough for both
    // to be saved. The 0 typed here ends up as level 1.
    Retype("PowerMove/Level", "0");
    Play().Tap("Save");
    Play().SavePicture("debug/character");
    EXPECT_TRUE(state.GearItemsEquipped[0]);
    EXPECT_EQ(state.PowerMoveAbilityLevel, 1);
    EXPECT_GT(korvash->GetPowerRating(), power) << "the gear counts";
    EXPECT_EQ(state.CharacterSynergyAbilityLevels.size(), 2U);

    // The first tap closes the character form and must not reach the owner; the second, with the
    // form gone, raises the event.
    Play().Tap("CheatsView/Close");
    EXPECT_TRUE(Asked.empty()) << "that closes the form";
    Play().Tap("CheatsView/Close");
    EXPECT_EQ(Asked.size(), 1U);
}

TEST_F(Cheats, AnAccountIdIsCheckedBeforeItIsLookedFor) {
    Note(View->Events.TryFindPvpOpponent);
    Play().Tap("Tabs/Battle");
    Play().Tap("PvP");
    // Each case gets one check further. "12345" fails on its length, "100000000000x" has 13
    // characters but ends in a letter, and the last has 13 digits and passes both.
    const std::pair<const char*, const char*> cases[] = {
        {"12345", "The account Id must be 13 characters long."},
        {"100000000000x", "The account Id must be a number."},
        {"1000000000001", "Looking for the account Id: 1000000000001 on server."}};
    for (const auto& [typed, message] : cases) {
        Retype("AccountId", typed);
        // From the second round on, this shows that retyping takes away the message of the search
        // before.
        EXPECT_FALSE(Play().Sees("OpponentMessage"));
        Play().Tap("Find");
        EXPECT_EQ(Play().TextOf("OpponentMessage"), message);
    }
    // Three taps on Find, one event: the two refused ids never reach the owner.
    EXPECT_THAT(Asked, ElementsAre("1000000000001 "));
}

TEST_F(Cheats, SwitchesAndFiltersFollowTheirBoxes) {
    std::vector<int> filters;
    View->Events.OnLoggerContextValueChanged +=
        {this, [&](BattleLoggerContext flags) { filters.push_back(static_cast<int>(flags)); }};
    Play().Tap("Tabs/Battle");
    Play().Tap("General");
    Play().Tap("Enemies are invincible");
    // Read from CheatsBattle itself, since this box takes effect there without the test handling
    // an event.
    EXPECT_TRUE(CheatsBattle::EnemyCharactersInvincible.IsOn());

    Play().Tap("Logger");
    Play().SavePicture("debug/battle");
    for (const char* const box : {"When/PlayersTurn", "When/All", "When/None"})
        Play().Tap(box);
    // 63 has its six lowest bits set. Unticking one box clears the bit worth 2 and gives 61, All
    // brings back 63, and None leaves 0.
    EXPECT_THAT(filters, ElementsAre(61, 63, 0));
}

TEST_F(Cheats, TheSystemPanelKnowsThePlayerAndFloodsTheServer) {
    Play().Tap("Tabs/System");
    Play().Step(2);
    Play().SavePicture("debug/system");
    EXPECT_THAT(Play().TextOf("Facts"), HasSubstr(std::to_string(Game.AccountId())));

    Play().Tap("Flood heartbeats");
    // At least 32 rather than exactly: the count may pass 32 between two looks, and an exact
    // comparison would then wait in vain.
    Play().WaitUntil("all are sent", [&] { return Game.Server.Journal.Count("hv.session.heartbeat") >= 32; });
}

TEST_F(Cheats, TheSystemPanelReachesOtherFeaturesAndReboots) {
    Play().Tap("Tabs/System");
    Play().Drag("CheatsSystemPanel/Facts", {0, 400});
    Play().Tap("Support");
    EXPECT_EQ(Game.Get<RecordingSupportDesk>()->Shown.size(), 1U);

    // The same button shows and removes the figures, so the second tap below has to wait until
    // they have been seen.
    Play().Tap("Performance");
    Play().Wait(0.6);
    EXPECT_THAT(Play().TextOf("PerformanceHUD/Figures"), HasSubstr(" fps"));
    Play().SavePicture("debug/performance");
    Play().Tap("Performance");
    Play().WaitUntilGone("PerformanceHUD");

    Play().Tap("Ask for notifications");
    Play().Tap("LocalNotificationPopupView/Refuse");
    // The popup has to be gone before the next button on the panel is tapped.
    Play().WaitUntilGone("LocalNotificationPopupView");
    Play().Tap("Flush assets");
    Play().Tap("Reboot");
    Play().WaitUntil("it restarts", [&] { return Game.StartUp().BootstrapAttemptNb() == 2; });
    Game.WaitUntilStarted();
}

TEST(BattleCheats, ChargeTheHeroesAndEndTheBattleOnce) {
    TestGame game;
    // Must be set before Start. With the tutorials on, the game comes to a battle by itself, so no
    // mission is picked here.
    game.SkipsTutorials = false;
    game.Start();
    BattlePlay& battle = WaitForBattle(game);
    // The view is made straight from its template, not through navigation, so the test has to hand
    // it the battle it acts on.
    Instantiate(TemplateOf<BattleCheatsView>())->BattleController = &battle.Battle;

    game.Play().Tap("BattleCheatsView/Cheats");
    game.Play().Tap("PlayerCharge");
    for (const IBattleCharacterModel* const hero : battle.Model.PlayerTeam.All())
        EXPECT_TRUE(hero->Special().IsFull());
    game.Play().SavePicture("debug/in-battle");

    // The panel is opened again and Win tapped a second time before the results come, yet the
    // server must hear of one end.
    game.Play().Tap("Win");
    game.Play().Tap("BattleCheatsView/Cheats");
    game.Play().Tap("Win");
    WaitForResults(game);
    EXPECT_EQ(game.Server.Journal.Count("hv.battle.end"), 1U);
}

TEST(BattleCheats, ChargingTellsPassivesWhatAHeroGainedAndWhatAnEnemyHas) {
    // Both sides field the same character, whose passive turns the amount named by a ChargeChanged
    // trigger into armor. The armor therefore shows which amount the passive was told.
    Arena arena(R"({
      "CharacterData": [{ "$like": "fighter", "uid": "eager", "passiveAbility": "@noting" }],
      "BattleData": [{ "$like": "against", "uid": "mirror", "$who": "eager" }],
      "AbilityData": [{ "$like": "passive", "uid": "noting", "$on": "ChargeChanged",
        "$effects": [{ "$t": "AddArmorEffect", "targetGraph": "@self", "formula": "=trigger.changedAmount" }] }] })");
    BattleController& battle = arena.Start("mirror", {"eager"});
    // Both stand 2 short of full. Filling the hero then reports the 2 gained, while filling the
    // enemy reports its whole charge, the maximum.
    for (IBattleCharacterModel* const each :
         std::array<IBattleCharacterModel*, 2>{&arena.Hero(), &arena.Enemy()})
        each->Special().SetCurrent(each->Special().Max() - 2);
    battle.FillCharges(true);
    EXPECT_EQ(arena.Hero().Armor().Current(), 2);
    battle.FillCharges(false);
    EXPECT_EQ(arena.Enemy().Armor().Current(), arena.Enemy().Special().Max());
}

TEST(AssetsViewer, ShowsWhatItsOwnerHasLoaded) {
    TestGame game;
    game.Start();
    auto& view = Open<AssetsViewerView>(game);
    AssetsViewerCharacter hero;
    hero.Name = "Korvash";
    hero.BundledRef = {"korvash-puppet", "characters"};
    AssetsViewerPowerMove effects;
    effects.Name = "Effects of Korvash";
    // The indexes match the places in the assets array below, because the handler looks an asset
    // up by the index it is given.
    effects.Index = 1;
    effects.AddPowerMoveVfx({"charge", "effects"});
    // The same effect as the line above, on purpose: it must be listed once, under the power move.
    effects.AddRangedVfx({"charge", "effects"});
    AssetsViewerBackground docks;
    docks.Name = "Docks";
    docks.Index = 2;
    docks.BundledRef = {"docks", "backdrops"};

    const std::array<AssetsViewerObject*, 3> assets{&hero, &effects, &docks};
    for (const AssetsViewerObject* const asset : assets)
        view.CreateAssetButton(*asset);
    // The owner loads and the view displays: the instance has to exist under its anchor before
    // DisplayAsset is called. Both pointers are parameters, so they are kept in the coroutine
    // itself while it waits.
    const auto show = [](AssetsViewerView* view, AssetsViewerObject* asset) -> Routine {
        co_yield asset->InstantiateAsset(view->GetAnchor(asset->AssetType()));
        view->DisplayAsset(*asset);
    };
    view.DisplayButtonPressed +=
        {&hero, [&](int index) { RuntimeHook::StartCoroutine(show(&view, assets.at(index))); }};
    // Next leads to index 1, the effects, and Previous to index 2, the docks.
    view.NextPressed = [](int step) { return step > 0 ? 1 : 2; };

    Driver& play = game.Play();
    play.Tap("Assets");
    play.Tap("Lists/Korvash");
    play.WaitFor("korvash-puppet");
    play.Tap("Stage/Model");
    play.Step(2);
    EXPECT_EQ(hero.AssetInstance->GetComponentInChildren<Animator>()->CurrentState(1).Name, "Hit");
    play.Wait(0.5);
    play.SavePicture("debug/asset");

    play.Tap("Next");
    play.WaitFor("PowerMove From Enemy");
    EXPECT_FALSE(play.Sees("Ranged From Player")) << "an effect counts once";
    EXPECT_FALSE(play.Sees("korvash-puppet"));
    play.Tap("Previous");
    play.WaitUntilGone("PowerMove From Enemy");
    play.SavePicture("debug/background");
}

TEST(CheatButton, IsGoneBeforeThePlayerSeesIt) {
    FrameLoop loop;
    const Ref<GameObject> button = GameObject::Create("Cheats");
    button->AddComponent<CheatButton>();
    // One frame of no length is enough for the component to remove its own object, after which the
    // Ref reads as empty.
    loop.Step(0);
    EXPECT_FALSE(button);
}

TEST(MockServerDispatcher, KnowsOnlyTheContentServer) {
    const auto read = [](std::string key) {
        OvrinNet::OnlineOptionsReadRequest request;
        request.Key = std::move(key);
        return MockServerDispatcher::ReadOnlineOption(request).Result().Value;
    };
    EXPECT_THAT(read("HV_CDNTARGET"), testing::StartsWith("http"));
    // An unknown key is not a failed call: the error text comes back as the value.
    EXPECT_THAT(read("HV_OTHER"), testing::StartsWith("Cannot fetch"));
}

TEST(MockUtility, ARollOnTheBorderGoesToTheLaterItem) {
    // Any object with a NextDouble will do as the source of chance, so the roll can be fixed.
    struct {
        double NextDouble() const { return 0.5; }
    } random;
    const std::pair<char, float> items[] = {{'a', 1}, {'b', 1}, {'c', 2}};
    // The weights add up to 4, so a roll of 0.5 lands on 2. 'a' reaches up to 1 and 'b' up to 2,
    // and as a border belongs to the item after it, 'c' wins. An empty list gives no item.
    EXPECT_EQ(MockUtility::ResolveWeightedList<char>(items, random), 'c');
    EXPECT_EQ(MockUtility::ResolveWeightedList<char>({}, random), std::nullopt);
}

}  // namespace
}  // namespace Havrel
