/*
 * Checks the screen on which a team is chosen before a battle: editing and saving teams,
 * recommending one, restrictions, items, and the start itself. SetUp starts the game; a test then
 * recruits characters and sets Side where needed, both before Open, which builds the mission's
 * payload and waits for the screen. Edit and SaveTeam enclose a change to the team. What is on
 * screen is read by Shown and what the server holds by Saved, both as five names in the order of
 * the slots, so that they can be compared with the same list.
 */
#include <gmock/gmock.h>

#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/pre-battle/PreBattleTemplates.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/portraits/CharacterPortrait.h"
#include "models/battle/BattleModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldPreBattlePayload.h"
#include "models/characters/CleanCharacterName.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/BattleItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/tutorial/TutorialModel.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/PlayerStates.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

using PseudoEnums::Faction;
using testing::ElementsAre;
using Names = std::vector<std::string>;

// Start and Save name the server's requests, which the tests count in the journal and hold back or
// refuse through Faults.
const std::string Start = "hv.battle.battle.start";
const std::string Save = "hv.livingWorld.saveBattleTeam";
const std::string Energy(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign));
// The team that a hero's mission shows before anything is saved, in the order of its slots.
const Names Starters{"korvash", "feskel", "skarvel", "wyssandra", "poltrane"};

class PreBattle : public testing::Test {
protected:
    void SetUp() override { Game.Start(); }

    Driver& Player() { return Game.Play(); }
    Ref<PreBattleService> Service() { return AHomeContext::TryGet<PreBattleService>(); }

    // Recruits on the server and then repeats it in the client's model, which isn't reloaded. The
    // level is set in the client alone. Values computed earlier are dropped, or power and order
    // would still go by the old level.
    void Recruit(std::string_view uid, int level = 1) {
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) { StandIn::Recruit(call, uid); });
        const auto character = Game.Get<RosterModel>()->GetCharacter(uid);
        character->RemoteCharacterState()->Recruited = true;
        character->RemoteCharacterState()->Level = level;
        character->ClearCachedComputedValues();
    }

    /// A mission of the first chapter, with that battle.
    void Open(std::string battle, std::string mission = "mission-docks-1", int cost = 6) {
        // Mission and battle are chosen separately, so a test can put any battle into an open
        // mission. The node stays the same whatever the mission.
        LivingWorldPreBattlePayload payload;
        payload.Node = Game.Get<LivingWorldModel>()->GetNode("node-docks");
        payload.LivingWorldLocationUid = payload.LocationUid = payload.Node->Location()->Uid();
        payload.MissionUid = std::move(mission);
        payload.BattleUid = std::move(battle);
        // Side is read here, so a test has to change it before it calls Open.
        payload.FactionUid = PseudoEnumConverter::GetUid(Side);
        payload.DefaultEnemyLevel = payload.DefaultEnemyGearTier = 1;
        payload.DefaultEnemyPowerMoveAbilityLevel = payload.DefaultEnemyPassiveAbilitylevel = 1;
        payload.DefaultEnemyHpModifier = payload.DefaultEnemyAttackModifier =
            payload.DefaultEnemyDefenseModifier = 1;
        payload.BattleCost = cost;
        payload.BattleCostResource = DataReference(Energy);
        Service()->GoToPreBattle(payload);
        WaitForScreen();
    }

    // The view can be there while input is still blocked, so both are waited for, in this order.
    void WaitForScreen() {
        Player().WaitFor("PreBattleView");
        Player().WaitUntilGone("BlockInput");
    }

    // An empty slot gives an empty name instead of being left out, so the position in the list is
    // the number of the slot.
    Names Shown(int team = 0) {
        Names names;
        for (int slot = 0; slot < 5; ++slot) {
            const auto& member = Player()
                                     .Get(fmt::format("Team{}/Slot{}", team, slot))
                                     .GetComponent<CharacterPortrait>()
                                     ->Model();
            names.push_back(member ? CleanCharacterName(member->Data()->FriendlyName()) : "");
        }
        return names;
    }

    // Copies the account's teams out of the server's state, so that a test sees what was really
    // saved and not what the client believes.
    TeamsState Saved() {
        TeamsState saved;
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) { saved = call.Own<TeamsState>(); });
        return saved;
    }

    // Gives the same form as Shown, with empty names for empty slots, but from the server's team.
    Names NamesOf(const TeamState& team) {
        Names names;
        for (const auto& slot : team.CharacterTeamStates)
            names.push_back(IsReferenceNull(slot->Character)
                                ? ""
                                : CleanCharacterName(Game.Get<RosterModel>()
                                                         ->GetCharacter(slot->Character->Uid)
                                                         ->Data()
                                                         ->FriendlyName()));
        return names;
    }

    // The tap on the first slot only opens the list and leaves its member in place. Once the list
    // is open, the same tap takes him out.
    void Edit() {
        Player().Tap("Team0/Slot0");
        Player().WaitFor("Available/korvash");
    }

    // While a team is edited, the main button saves it. The count is compared with the one before,
    // so this works for a second save too. It waits for the request and not for its answer, so it
    // also returns while Faults holds the answer back.
    void SaveTeam() {
        const auto before = Game.Server.Journal.Count(Save);
        Player().Tap("PreBattleView/Main");
        Player().WaitUntil("it is saved", [&] { return Game.Server.Journal.Count(Save) > before; });
        Player().Wait(0.3);
    }

    // Asks whether the main button can be pressed, which outside of editing is the one that starts
    // the battle.
    bool CanStart() { return Player().Get("PreBattleView/Main").GetComponent<Button>()->IsInteractable(); }

    TestGame Game;
    // The faction whose mission Open prepares; a test of villains changes it first.
    Faction Side = Faction::Hero;
};

TEST(PreBattleGallery, ShowsAllTemplates) { ShowInGallery(PreBattleTemplates()); }

TEST_F(PreBattle, EditsAreSavedOrDroppedAndNeverLeakIntoAnotherTeam) {
    Recruit("brumhald");
    Recruit("tessmor");
    Open("battle-drones");
    Player().Tap("ObjectivesTab");
    Player().Wait(0.3);
    Player().SavePicture("pre-battle/screen");
    EXPECT_EQ(Shown(), Starters);
    // Kept to show later that a dropped edit also brings back the old power.
    const std::string power = Player().TextOf("TeamPower");

    Edit();
    EXPECT_FALSE(Player().Sees("Available/tessmor")) << "A hero's mission takes no villains";
    // Feskel is in the team already, so this tap takes him out, and the power changes with him.
    Player().Tap("Available/feskel");
    EXPECT_NE(Player().TextOf("TeamPower"), power);
    Player().Wait(0.3);
    Player().SavePicture("pre-battle/editing");
    // Leaving with the back key drops the edit, and the team is the one from before.
    Player().Back();
    Player().WaitUntilGone("EditTeamPanel");
    EXPECT_EQ(Shown(), Starters);
    EXPECT_EQ(Player().TextOf("TeamPower"), power);

    Edit();
    // Frees the second slot, which brumhald then takes, being put into the first free one. The
    // others keep their places.
    Player().Tap("Team0/Slot1");
    Player().Tap("Available/brumhald");
    SaveTeam();
    const Names changed{"korvash", "brumhald", "skarvel", "wyssandra", "poltrane"};
    EXPECT_EQ(NamesOf(*Saved().FactionsTeams[PseudoEnumConverter::GetUid(Faction::Hero)]->Teams[0]), changed);
    EXPECT_TRUE(CanStart());

    // This edit is never saved. Moving on to the second team must drop it, so the first is found
    // as it was last saved.
    Edit();
    Player().Tap("Team0/Slot0");
    Player().Drag("Team0/Slot2", {-200, 0});
    Player().Wait(0.3);
    EXPECT_EQ(Player().TextOf("TeamName"), "Team 2");
    EXPECT_EQ(Shown(0), changed);
    // Ends the editing, so that the main button stands for the start again and can be asked about
    // the second team.
    Player().Back();
    EXPECT_FALSE(CanStart()) << "That team is empty";
    Player().Drag("Team1/Slot2", {200, 0});
    Player().Wait(0.3);
    EXPECT_TRUE(CanStart());

    Player().Back();
    Player().WaitUntilGone("PreBattleView");
    // A different battle of the same faction starts from the saved team.
    Open("battle-thugs");
    EXPECT_EQ(Shown(), changed);
    EXPECT_FALSE(Player().Sees("ObjectivesTab"));
}

TEST_F(PreBattle, ATeamWhoseSaveIsAnsweredAfterTheScreenHasClosedIsThereTheNextTime) {
    Recruit("brumhald");
    Open("battle-drones");
    Edit();
    Player().Tap("Team0/Slot1");
    Player().Tap("Available/brumhald");
    // Held before the save, so the request goes out but stays unanswered while the screen closes.
    Game.Server.Faults.Hold(Save);
    SaveTeam();
    Player().Back();
    Player().WaitUntilGone("PreBattleView");
    Game.Server.Faults.ReleaseAll();
    Player().Wait(0.3);
    Open("battle-thugs");
    // Only the slot that was changed is looked at: feskel stood there before the save.
    EXPECT_EQ(Shown()[1], "brumhald");
}

TEST_F(PreBattle, APortraitThatIsHeldLeadsToItsCharacterAndBackToTheTeamBeingEdited) {
    Open("battle-drones");
    Edit();
    Player().Tap("Available/feskel");
    // Feskel has been taken out but nothing is saved, so this differs from both the starters and
    // the server's team.
    const Names edited = Shown();
    // A long press opens the character. It must not count as a tap too, which would take korvash
    // out of the team; the comparison with the edited team below would show it.
    Player().Hold("Available/korvash", 0.8);
    Player().WaitFor("CharacterManagementView");
    Player().Wait(0.5);
    Player().Back();
    Player().WaitUntilGone("CharacterManagementView");
    Player().Wait(0.5);
    Player().SavePicture("pre-battle/back-from-character");
    EXPECT_TRUE(Player().Sees("Available/korvash"));
    EXPECT_EQ(Shown(), edited);

    // A further step back leaves the editing itself and drops the change.
    Player().Back();
    Player().WaitUntilGone("EditTeamPanel");
    EXPECT_EQ(Shown(), Starters);
}

TEST_F(PreBattle, TheStrongestTeamMovesItsMembersAndLeavesNoDoubles) {
    Recruit("brumhald", 20);
    // Poltrane is a starter and needs no recruiting, only a level and a fresh computation of what
    // depends on it.
    Game.Get<RosterModel>()->GetCharacter("poltrane")->RemoteCharacterState()->Level = 10;
    Game.Get<RosterModel>()->GetCharacter("poltrane")->ClearCachedComputedValues();
    Open("battle-thugs");
    Player().Tap("Recommend");
    Player().WaitFor("FloatingNotificationObject/Text");
    EXPECT_THAT(Player().TextOf("FloatingNotificationObject/Text"),
                testing::HasSubstr("For this battle only"));
    Player().SavePicture("pre-battle/strongest");
    const Names team = Shown();
    // The strongest come first. Brumhald at level 20 is new to the team, while poltrane at 10
    // moves from the last slot to the second and must not stay in the last as well.
    EXPECT_EQ(team[0], "brumhald");
    EXPECT_EQ(team[1], "poltrane");
    // Five different names in five slots mean that nobody stands there twice.
    EXPECT_EQ(std::set(team.begin(), team.end()).size(), 5u);
    EXPECT_THAT(team, testing::Not(testing::Contains("")));
}

TEST_F(PreBattle, AVillainsMissionSaysWhatItAsksForAndItsStrongestTeamHasNoHeroes) {
    // One villain fewer than there are slots, so the recommended team has to leave a slot empty
    // and not fill it with a hero.
    for (const char* const villain : {"tessmor", "olvessa", "tumbrik", "cindral"})
        Recruit(villain);
    Side = Faction::Villain;
    Open("battle-thugs");
    ASSERT_FALSE(CanStart());
    // The button can't start anything yet, but a tap on it still says what the mission asks for.
    Player().Tap("PreBattleView/Main");
    Player().WaitFor("FloatingNotificationObject/Text");
    EXPECT_EQ(Player().TextOf("FloatingNotificationObject/Text"), "Only non-Hero characters");
    Player().SavePicture("pre-battle/villains");

    Player().Tap("Recommend");
    // The order doesn't matter here; the empty name is the fifth slot.
    EXPECT_THAT(Shown(), testing::UnorderedElementsAre("tessmor", "olvessa", "tumbrik", "cindral", ""));
    EXPECT_TRUE(CanStart());
}

TEST_F(PreBattle, FiltersAndSortingChangeTheList) {
    // The high level sets brumhald apart from skarvel, so that turning the order round can be
    // seen.
    Recruit("brumhald", 20);
    Open("battle-thugs");
    Edit();
    Player().Tap("Filter");
    Player().Tap("FilterMenu/IDS_COLOR_GREEN");
    Player().SavePicture("pre-battle/filter");
    Player().Back();
    Player().Step(3);
    // Two faces are left by the filter, and the test goes on to compare them: skarvel and
    // brumhald.
    EXPECT_EQ(Player().Count("Available/Face"), 2) << "The back key closes only the menu";
    // The list runs from left to right, so the smaller X comes first. The positions are read anew
    // at each call.
    const auto isSkarvelFirst = [&] {
        return Player().CenterOf("Available/skarvel").X < Player().CenterOf("Available/brumhald").X;
    };
    EXPECT_FALSE(isSkarvelFirst());

    Player().Tap("Sort");
    Player().Tap("IDS_SORT_LVL_LOW_TITLE");
    Player().Step(3);
    // Sorting must keep the filter, so there are still two.
    EXPECT_EQ(Player().Count("Available/Face"), 2);
    EXPECT_TRUE(isSkarvelFirst());
}

TEST_F(PreBattle, TheBattleIsFoughtWithTheTeamOnScreenAndItsGuests) {
    Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
        StandIn::LocationStateOf(call, Game.Get<LivingWorldModel>()->GetNode("node-docks")->Location()->Uid())
            ->CurrentSectorIndex = 0;
    });
    // Noted before the battle, because what is checked afterwards is the difference: the cost of 6
    // that Open uses by default.
    const auto energy = Game.Get<ResourceModel>()->GetResourceAmount(Energy);
    Open("battle-escort");
    Player().Tap("Recommend");
    // Has to be read before the start, as the battle then takes the place of this screen.
    const Names team = Shown();
    Player().Tap("PreBattleView/Main");
    BattlePlay& battle = WaitForBattle(Game);

    EXPECT_EQ(Game.Server.Journal.Count(Start), 1u);
    EXPECT_EQ(Game.Get<ResourceModel>()->GetResourceAmount(Energy), energy - 6);
    Names fighting;
    for (const auto* const hero : battle.Model.PlayerTeam.All())
        fighting.push_back(CleanCharacterName(hero->Data()->FriendlyName()));
    // The fighters must be the same and stand in the same order as the slots.
    EXPECT_EQ(fighting, team);
    // Brumhald hasn't been recruited in this test; he is there as the battle's guest, in the third
    // slot.
    EXPECT_EQ(team[2], "brumhald");
}

TEST_F(PreBattle, AGuestStaysAndTheRestrictionGatesTheStart) {
    Open("battle-escort", "mission-docks-side");
    EXPECT_THAT(Shown(), ElementsAre("", "", "brumhald", "", ""));
    EXPECT_TRUE(Player().Sees("Slot2/Guest"));
    // None of the three may hold: the team can't start, there is nothing to edit with that name,
    // and the restriction isn't met.
    EXPECT_FALSE(CanStart() || Player().Sees("Edit") || Player().Sees("Restrictions/Check"));

    Edit();
    // A tap on the guest's slot doesn't take him out. Korvash and feskel then fill the first two
    // slots and leave him in the third.
    Player().Tap("Team0/Slot2");
    Player().Tap("Available/korvash");
    Player().Tap("Available/feskel");
    Player().Wait(0.3);
    Player().SavePicture("pre-battle/restricted");
    SaveTeam();
    const Names team{"korvash", "feskel", "brumhald", "", ""};
    EXPECT_EQ(Shown(), team);
    // A restricted team is saved under the name of its restriction and not among the teams of the
    // faction.
    EXPECT_EQ(NamesOf(*Saved().RestrictedTeams["with-brumhald"]), team);
    // Two empty slots don't stand in the way of the start; meeting the restriction does it.
    EXPECT_TRUE(CanStart() && Player().Sees("Restrictions/Check"));
}

TEST_F(PreBattle, EachRefusalOnTheWayToTheBattleGivesTheButtonBack) {
    Open("battle-foreman", "mission-dunes-3");
    Edit();
    // Empties the slots after the first, which leaves one member and brings up the question about
    // an incomplete team.
    for (const char* const slot : {"Slot1", "Slot2", "Slot3", "Slot4"})
        Player().Tap(std::string("Team0/") + slot);
    SaveTeam();

    Player().Tap("PreBattleView/Main");
    // The first choice leads back to editing instead of to the battle.
    Player().Tap("ModalTwoChoicesTwoTextsPopupView/Primary");
    Player().WaitFor("EditTeamPanel");
    Player().Back();

    // Accepts the small team and stops at the second warning. Both questions use the same popup
    // view, so seeing it isn't enough: the title tells whether the second has come.
    const auto acceptIncompleteTeam = [&] {
        Player().Tap("PreBattleView/Main");
        Player().Tap("ModalTwoChoicesTwoTextsPopupView/Secondary");
        Player().WaitUntil("it warns of the enemies", [&] {
            return Player().Sees("ModalTwoChoicesTwoTextsPopupView") &&
                   Player().TextOf("ModalTwoChoicesTwoTextsPopupView/Title") == "A hard fight";
        });
    };
    acceptIncompleteTeam();
    // Turning back at the second warning sends nothing, and the button can be pressed again.
    Player().Tap("ModalTwoChoicesTwoTextsPopupView/Primary");
    Player().WaitUntil("the button is back", [&] { return CanStart(); });
    EXPECT_EQ(Game.Server.Journal.Count(Start), 0u);

    // Now the player goes on and the server says no. The request is counted once, an error is
    // reported, and the button still has to come back.
    Game.Server.Faults.Refuse(Start);
    acceptIncompleteTeam();
    Player().Tap("ModalTwoChoicesTwoTextsPopupView/Secondary");
    Player().WaitUntil("the button is back",
                       [&] { return Game.Server.Journal.Count(Start) == 1 && CanStart(); });
    EXPECT_FALSE(Game.TakeErrors().empty());
    Player().Tap("BottomNavigationBarView/Close");
    Player().WaitUntilGone("PreBattleView");
}

TEST_F(PreBattle, WhileTheStartIsUnderWayThePlayerNeitherLeavesNorPaysAgain) {
    Game.Server.Run(Game.AccountId(),
                    [](StandIn::Call& call) { WinMissionsBefore(call, "mission-docks-2"); });
    Open("battle-thugs");
    // Held before the tap, so that everything up to the release happens while the start is
    // unanswered.
    Game.Server.Faults.Hold(Start);
    Player().Tap("PreBattleView/Main");
    // Tries whatever could change the team, pay again or leave, by tapping at the places where
    // these stand. The back key follows.
    for (const char* const target : {"Recommend", "PreBattleView/Main", "BottomNavigationBarView/Close"})
        Player().TapAt(Player().CenterOf(target));
    Player().Back();
    // Gives a wrongly accepted tap time to take effect before the screen is checked.
    Player().Wait(0.5);
    ASSERT_TRUE(Player().Sees("PreBattleView"));

    Game.Server.Faults.Release(Start);
    WaitForBattle(Game);
    // The taps on the main button during the wait must not have been kept and sent later.
    EXPECT_EQ(Game.Server.Journal.Count(Start), 1u);
}

TEST_F(PreBattle, APlayerWhoCantPayStartsNothing) {
    // The cost is set far above the energy that the player has.
    Open("battle-thugs", "mission-docks-1", 5000);
    Player().Tap("PreBattleView/Main");
    Player().Wait(0.5);
    EXPECT_EQ(Game.Server.Journal.Count(Start), 0u);
    EXPECT_TRUE(CanStart());
}

TEST_F(PreBattle, TheTutorialOrdersTheListAndThenLocksAllSlotsButTheFirst) {
    using namespace StaticDataUids::Tutorial;
    // Kept by the test because the state given to the model points to this same section. A later
    // change of the step therefore reaches the model without applying the state again.
    const auto section = std::make_shared<TutorialStateData>();
    section->TutorialUid = DataReference(std::string(FtueMain));
    section->Status = TutorialActiveStatus::Started;
    section->CurrentStepUid = DataReference(std::string(FtueMainMission4Prebattle1));
    const auto state = std::make_shared<TutorialState>();
    state->SectionStates = {section};
    Game.Get<TutorialModel>()->ApplyStateData(state);
    Recruit("brumhald", 20);
    Open("battle-thugs");
    Edit();
    // The tutorial's own order, in which brumhald comes last although his level of 20 is the
    // highest.
    const Names order{"wyssandra", "korvash", "feskel", "skarvel", "brumhald"};
    EXPECT_TRUE(std::ranges::is_sorted(
        order, {}, [&](const std::string& name) { return Player().CenterOf("Available/" + name).X; }));

    // Moves on to the later step, at which the slots are locked.
    section->CurrentStepUid = DataReference(std::string(FtueMainMission4Prebattle3));
    // The first two taps must do nothing: the recommendation would bring in brumhald, and feskel
    // would leave the second slot. The third is allowed and empties the first slot.
    for (const char* const target : {"Recommend", "Team0/Slot1", "Team0/Slot0"})
        Player().Tap(target);
    EXPECT_THAT(Shown(), ElementsAre("", "feskel", "skarvel", "wyssandra", "poltrane"));
}

TEST_F(PreBattle, PopupsExplainEnemiesColoursAndGroups) {
    Open("battle-foreman");
    // The second visit shows that the popup starts anew: one tap on NextWave leads to the second
    // wave again.
    for (int visit = 0; visit < 2; ++visit) {
        Player().Tap("EnemyTeam");
        Player().Tap("NextWave");
        EXPECT_EQ(Player().TextOf("Wave"), "Wave 2");
        Player().SavePicture("pre-battle/enemies");
        Player().Back();
        Player().WaitUntilGone("EnemyTeamDetailsPopupView");
    }

    Player().Tap("ColorInfo");
    // Closes only the wheel of colours and leaves the screen beneath it open.
    Player().Back();
    EXPECT_TRUE(Player().Sees("PreBattleView") && !Player().Sees("ColorWheelMenu"));

    EXPECT_EQ(Player().TextOf("Team0/Slot0/Bonus"), "2") << "Korvash has synergies with Feskel and Skarvel";
    Player().Tap("Team0/Slot0/Bonus");
    Player().WaitFor("GroupBonusTooltipView");
    Player().Wait(0.4);
    Player().SavePicture("pre-battle/synergies");
    Player().Back();
    Player().WaitUntilGone("GroupBonusTooltipView");
    Player().Tap("Team0/Slot0/Group");
    Player().WaitFor("GroupBonusPopupView/TopRow/Face");
    Player().Wait(0.4);
    Player().SavePicture("pre-battle/group-bonus");
    EXPECT_THAT(Player().TextOf("GroupBonusPopupView/Banner"),
                testing::StartsWith("Harbour Watch  <size=85%>"));
    Player().Tap("GroupBonusPopupView/Close");
    Player().WaitUntilGone("GroupBonusPopupView");
}

TEST_F(PreBattle, ARaidTakesItemsFromTheFirstFreeSlot) {
    // The amounts are set in the client's model, from which the screen takes what can be chosen.
    for (const char* const uid : {"field-kit", "depth-charge"})
        Game.Get<ArmoryModel>()->GetBattleItem(uid)->UpdateOwnedAmount(7);
    // A raid has an entry of its own that takes the boss's data, so Open isn't used and the wait
    // for the screen is made here.
    Service()->GoToPreBattle(Game.Get<IDatabaseService>()->Get<GuildRaidBossProgressionData>("z1wus4ew"), 0,
                             "raid", 6000);
    WaitForScreen();
    // Reads the items of the neutral faction's first team on the server. An empty slot gives an
    // empty uid, so positions are kept.
    const auto savedItems = [&] {
        Names uids;
        std::ranges::transform(
            Saved().FactionsTeams[PseudoEnumConverter::GetUid(Faction::Neutral)]->Teams[0]->BattleItems,
            std::back_inserter(uids), &DataReference::Uid);
        return uids;
    };

    // The last slot is tapped, yet the items go where there is room first: field-kit into Item0
    // and depth-charge into Item1, after which Item2 is highlighted as the next.
    Player().Tap("Item3");
    Player().Tap("BattleItemSelection/field-kit");
    Player().Tap("BattleItemSelection/depth-charge");
    Player().Wait(0.5);
    Player().SavePicture("pre-battle/items");
    EXPECT_EQ(Player().TextOf("Item0/Amount"), "3");
    EXPECT_TRUE(Player().Sees("Item2/Highlight"));
    // Takes the first item out again. The second doesn't move up, so the save has a gap before
    // depth-charge.
    Player().Tap("Item0");
    SaveTeam();
    EXPECT_THAT(savedItems(), ElementsAre("", "depth-charge", "", ""));

    Player().Tap("Item1");
    Player().Tap("BattleItemSelection/depth-charge");
    // Leaving without saving brings back the saved items, so Item1 is filled when the selection
    // has closed.
    Player().Back();
    Player().Step(2);
    EXPECT_TRUE(Player().Sees("Item1/Amount") && !Player().Sees("BattleItemSelection"));

    const Names saved = Shown();
    // The recommendation changes the team on screen without saving it. Opening the items and going
    // back returns to the members that were saved.
    Player().Tap("Recommend");
    EXPECT_NE(Shown(), saved);
    Player().Tap("Item1");
    Player().Back();
    EXPECT_EQ(Shown(), saved) << "They are whom the raid is fought with";
}

}  // namespace
}  // namespace Havrel
