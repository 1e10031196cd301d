/*
 * Plays the character screen from the home hub: stepping through the roster, training, gear,
 * special moves and the ways to other views and back. A test prepares the account first, by Start
 * or by Prepare with amounts, a level and at times a change to the server's state, and then calls
 * Open, which waits until the model names a managed character. Many steps check that one step back
 * closes one layer, so the order of opening and closing matters. Held replies let the player act
 * before the server has answered.
 */
#include <gmock/gmock.h>

#include "data/RosterState.h"
#include "data/database/IDatabaseService.h"
#include "engine/application/Screen.h"
#include "engine/objects/Instantiate.h"
#include "game/features/characters/CharacterManagementContext.h"
#include "game/features/characters/CharacterManagementView.h"
#include "game/features/characters/group-bonuses/GroupBonusPanel.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/characters/TeamPower.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "stand-in/world/Call.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PreparedRoster.h"

namespace Havrel {

namespace {

using testing::HasSubstr;

// Handed to Prepare by the tests that need a mission already won, for the locator to offer it.
void WinTheFirstMission(StandIn::Call& call) { WinMissionsBefore(call, "mission-docks-2"); }

// PreparedRoster supplies the game, the server and the hero; the methods here add the steps that
// belong to this screen.
class CharacterScreen : public testing::Test, public PreparedRoster {
protected:
    // The default is the uid of the hero whose server state the tests change and whom Hero() is
    // compared with, so a test that opens another one must not read Hero() for what is shown.
    void Open(std::string uid = "9i4x4g3u") {
        AHomeContext::TryGet<IHomeNavigationController>()->GoToCharacterManagement(std::move(uid));
        Play().WaitUntil("somebody is shown",
                         [&] { return Get<RosterModel>()->CurrentlyManagedCharacter != nullptr; });
        // The model is set before the view has caught up, so two more steps go by before anything
        // is tapped.
        Play().Step(2);
    }

    void Leave() {
        Play().Back();
        Play().WaitUntilGone("CharacterManagementView");
    }

    // Asks whether the element is seen before it reads the text, so a path that has yet to appear
    // just means more waiting. The whole text must match, not a part of it.
    void WaitForText(std::string_view path, std::string_view text) {
        Play().WaitUntil(fmt::format("{} says {}", path, text),
                         [&] { return Play().Sees(path) && Play().TextOf(path) == text; });
    }

    // Lets half a second pass first, so that movements can end before the picture is taken.
    void Look(std::string name) {
        Play().Wait(0.5);
        Play().SavePicture("characters/" + name);
    }

    // Slots are found by their number in the name; the tests use 0 to 5.
    SlotLook LookOf(int slot) {
        return Play().Get("Slot" + std::to_string(slot)).GetComponent<EquipmentSlot>()->Look();
    }
};

TEST_F(CharacterScreen, StepsRoundTheRosterOnAFreshStartAndGivesAllBackWhenItIsLeft) {
    Start();
    // Kept to show at the end that the hub has its own camera back.
    const auto hubCamera = Get<CanvasManager>()->CurrentCamera();
    Open();
    Look("main");
    std::vector<std::string> names;
    // Taps Next as often as there are characters, which leads once round. The names must therefore
    // all differ, and the last must be Korvash, with whom it began.
    for (std::size_t i = 0; i < Get<RosterModel>()->CharacterModels().size(); ++i) {
        Play().Tap("CharacterManagementView/Next");
        names.push_back(Play().TextOf("Header/Name"));
    }
    EXPECT_EQ(std::set(names.begin(), names.end()).size(), names.size());
    EXPECT_EQ(names.back(), "Korvash");
    Play().Tap("CharacterManagementView/Previous");
    // One step back from the last name gives the last but one.
    EXPECT_EQ(Play().TextOf("Header/Name"), names[names.size() - 2]);

    // Each of these takes one "back" of its own.
    Play().TapAt(Play().CenterOf("CharacterManagementView/Stage"));
    Play().WaitUntilGone("Header");
    Look("beauty");
    Play().Back();
    Play().Tap("Footer/Passive");
    Play().Tap("SpecialMoves/Tabs/PowerMove");
    Play().Back();
    // Changing the tab must not add a step of its own: a single Back closes the whole panel.
    EXPECT_FALSE(Play().Sees("SpecialMoves"));
    Leave();
    EXPECT_EQ(Get<CanvasManager>()->CurrentCamera(), hubCamera);
    // The choice of character has to be given up as well, since Open waits on this very field.
    EXPECT_FALSE(Get<RosterModel>()->CurrentlyManagedCharacter);
}

TEST_F(CharacterScreen, OneWhoIsNotRecruitedShowsWhatTheyCanBecome) {
    Start();
    Open("nimmet");
    Look("unrecruited");
    // For one who is not recruited, the power shown is the rating at level 50, not at a present
    // level.
    EXPECT_EQ(Play().TextOf("Power"),
              std::to_string(Get<RosterModel>()->GetCharacter("nimmet")->GetPowerRating(50)));
    EXPECT_FALSE(Play().Sees("Slot0"));
    EXPECT_FALSE(Play().Sees("QuickTrain"));
    EXPECT_TRUE(Play().Sees("Footer/Summon"));
    Play().Tap("Footer/PowerMove");
    Play().WaitFor("SpecialMoves/Owned");
    // The moves can be looked at, but there is nothing to upgrade yet.
    EXPECT_FALSE(Play().Sees("SpecialMoves/Upgrade"));
    Play().Back();

    // Not the first banner, but the one that has them.
    Play().Tap("Footer/Summon");
    // The button may be there before its price, so the text must also have been filled in.
    Play().WaitUntil("the price is there", [&] {
        return Play().Sees("GachaView/Summon1/Cost") && !Play().TextOf("GachaView/Summon1/Cost").empty();
    });
    Look("summon");
    EXPECT_THAT(Play().TextOf("GachaView/Summon1/Cost"), HasSubstr("diamond")) << "the first one is free";
    EXPECT_FALSE(Play().Sees("CharacterManagementView"));
}

TEST_F(CharacterScreen, OnATallScreenItsBannerStatsAndTrainMenuAreAtHand) {
    Prepare({}, 6);
    // The size is set before the screen opens, so that it is laid out for the tall shape from the
    // start.
    Screen::SetSize(540, 1170);
    Open();
    Look("tall");
    Play().Tap("Header/Role");
    Look("role");
    // A tap on the tooltip closes it, so the next tap on the role opens it again, ready for the
    // check below.
    Play().Tap("Header/RoleTooltip");
    Play().Tap("Header/Role");
    Play().Tap("Gear/Power");
    Play().WaitFor("SecondaryStatsView");
    EXPECT_FALSE(Play().Sees("Header/RoleTooltip")) << "It would lie over whatever comes.";
    Play().Back();
    Play().WaitUntilGone("SecondaryStatsView");
    Play().Tap("Header/Banner");
    // A portrait in the group's popup leads to that character, on the same screen.
    Play().Tap("GroupBonusPopupView/feskel-portrait");
    WaitForText("Header/Name", "Feskel");

    Play().WaitUntilGone("GroupBonusPopupView");
    // Held long enough to open the menu instead of training at once; the journal shows that no
    // command has gone out.
    Play().Hold("QuickTrain", 0.8);
    EXPECT_TRUE(Play().Sees("TrainMenu"));
    EXPECT_EQ(Server.Journal.Count("hv.characters.train"), 0u);
    Play().Back();
    EXPECT_FALSE(Play().Sees("TrainMenu"));
    Leave();
}

TEST_F(CharacterScreen, ASynergyCanBeUpgradedThoughNoButtonAsksForIt) {
    Start();
    Open();
    // Calls the panel's action directly, since there is no button to tap, and then waits for the
    // level to reach the client's state.
    Play()
        .Get("CharacterManagementView")
        .GetComponent<CharacterManagementView>()
        ->SpecialMovesPanel->CharacterSynergyUpgradeAction("h9yooh31");
    Play().WaitUntil("it has arrived", [&] {
        return Hero().RemoteCharacterState()->CharacterSynergyAbilityLevels.TryGet("h9yooh31") == 1;
    });
}

TEST_F(CharacterScreen, TrainsAtThePriceThatItShows) {
    // The small tonics are plentiful and the medium ones are set to none, which fixes what the
    // training can be paid with.
    Prepare({{"credits", 1000}, {"tonic-small", 30}, {"tonic-medium", 0}}, 6);
    Open();
    EXPECT_EQ(Play().TextOf("Level/Credits"), "1000/20");
    Server.Faults.Hold("hv.characters.train");
    Play().Tap("QuickTrain");
    // Tapped again while the first reply is held: it must not buy a second level. The hero is at
    // level 2 afterwards, and the menu offers level 3.
    Play().Tap("QuickTrain");
    Server.Faults.ReleaseAll();
    Play().WaitFor("TrainMenu");
    EXPECT_EQ(Hero().Level(), 2);
    EXPECT_EQ(Play().TextOf("TrainMenu/Target"), "Lv 3") << "not all that he could afford, below his finger";

    Play().Tap("TrainMenu/More");
    Play().Tap("TrainMenu/More");
    Look("training");
    // Training to level 2 has cost 20 of the 1000 credits. Two taps on More raise the target from
    // 3 to 5, for which 140 of the 980 are asked.
    EXPECT_EQ(Play().TextOf("TrainMenu/Credits"), "980/140");
    // The power previews the target level 5 while the hero is still at level 2.
    EXPECT_THAT(Play().TextOf("Power"), HasSubstr(std::to_string(Hero().GetPowerRating(5))));
    Play().Tap("TrainMenu/Train");
    WaitForText("Level/Progress", "5/6");
    EXPECT_FALSE(Play().Sees("TrainMenu"));
    Play().WaitFor("Rises/Defense/Value");
    Play().SavePicture("characters/trained");
    // 980 less 140: what was shown is what was taken.
    EXPECT_EQ(Amount("credits"), 840);
    EXPECT_EQ(Server.Journal.Count("hv.characters.train"), 2u);

    std::vector<std::string> reported;
    for (const auto& event : TakeTrackedEvents()) {
        if (event.Name == "UpiManage" && event["customData"]["reason_for_trigger"] == "character_level_up")
            reported.push_back(ToJson(event["customData"]["n_level_ups"]));
    }
    // One event for each training: from 1 to 2 is one level, from 2 to 5 is three. The inner
    // quotes belong to the JSON, where these numbers are strings.
    EXPECT_THAT(reported, testing::ElementsAre(R"("1")", R"("3")"));
}

TEST_F(CharacterScreen, AMissingComponentIsFoundAndTheRecipeKnowsOfItOnReturn) {
    // One scrap is there and two are needed, so the recipe has to send the player to the locator.
    Prepare({{"scrap", 1}, {"energy", 50}}, 4, WinTheFirstMission);
    Open();
    Play().Tap("Slot2");
    Play().Tap("SlotInfo/Action");
    Play().Tap("GearMenu/Action");
    Play().Tap("LocatorView/AutoWin");
    // Two taps on More make it three wins, to bring in the missing piece.
    Play().Tap("AutoWinPanel/More");
    Play().Tap("AutoWinPanel/More");
    Play().Tap("AutoWinPanel/Confirm");
    Play().WaitUntil("there is enough", [&] { return Amount("scrap") >= 2; });
    Play().Wait(1);
    // Goes back until the locator has gone, as the reward panel may lie over it and take a step of
    // its own.
    while (Play().Sees("LocatorView")) {
        Play().Back();
        Play().Wait(0.5);
    }
    Look("found");
    // The recipe was open all the time and must have noticed the new scrap by itself.
    EXPECT_EQ(Play().TextOf("GearMenu/Action"), "Craft");
    Play().Tap("GearMenu/Action");
    Play().WaitFor("GearMenu/Selection/Crafted");
    Play().Back();
    Play().Back();
    Leave();
}

TEST_F(CharacterScreen, ComesBackFromATeamThatTheLocatorHasLedTo) {
    // No scrap at all, so the button in the recipe leads to the locator.
    Prepare({{"scrap", 0}}, 1, WinTheFirstMission);
    Open();
    Play().Tap("Slot2");
    Play().Tap("SlotInfo/Action");
    Play().Tap("GearMenu/Action");
    Play().Tap("LocatorView/Play");
    Play().WaitFor("PreBattleView/Main");
    Look("team");
    // The team screen still needs a camera that renders, although the character screen lies
    // beneath it.
    EXPECT_TRUE(Get<CanvasManager>()->CurrentCamera()->IsActiveAndEnabled());
    Play().Back();
    // Back from the team leads to the locator again, and from there the layers are closed one by
    // one down to the hub.
    Play().WaitFor("LocatorView");
    Play().Back();
    Play().Tap("GearMenu/Close");
    Play().Tap("SlotInfo/Close");
    Leave();
}

// He may tap an item of the top bar, and then a hero, before the item's card is there.
TEST_F(CharacterScreen, StaysWhenAnItemIsShownWhoseKindLiesBelowItToo) {
    Prepare({{"scrap", 0}}, 1, WinTheFirstMission);
    // Opens the item's card over the hub and leaves it open, so that one of the same kind already
    // lies below the character screen.
    Play().Tap("TopBarView/Slot1/Icon");
    Play().WaitFor("ItemTooltipView");
    Open();
    Play().Tap("Slot2");
    Play().Tap("SlotInfo/Action");
    Play().Tap("GearMenu/Action");
    // Opens a second card, now on top of the locator.
    Play().Tap("LocatorRewardPanel/RewardComponent");
    Play().WaitFor("ItemTooltipView");
    Look("item-found");
    Play().Back();
    // Back must close just the upper card; the locator and the screen beneath it have to stay.
    Play().WaitFor("LocatorView/Play");
    Play().Back();
    Play().Tap("GearMenu/Close");
}

TEST_F(CharacterScreen, CraftsEquipsAndGoesUpATier) {
    // The change runs on the server's state and sets level 4 there before the game shows the hero.
    Prepare({{"scrap", 5}, {"wire", 3}}, 4,
            [](StandIn::Call& call) { call.Own<RosterState>().CharacterStates["9i4x4g3u"]->Level = 4; });
    Open();
    // The piece still has to be crafted, yet the slot already counts as one that can be filled.
    EXPECT_EQ(LookOf(2), SlotLook::CanEquip);
    Play().Tap("Slot2");
    Look("slot");
    Play().Tap("SlotInfo/Action");
    Play().Tap("GearMenu/Action");
    Play().WaitFor("GearMenu/Selection/Crafted");
    // Closes the recipe and returns to the slot, whose button now offers to equip, with the price
    // of 100 at its end.
    Play().Back();
    EXPECT_THAT(Play().TextOf("SlotInfo/Action"),
                testing::AllOf(testing::HasSubstr("Equip"), testing::EndsWith("100")));
    Play().Tap("SlotInfo/Action");
    Play().WaitUntilGone("SlotInfo");
    EXPECT_EQ(LookOf(2), SlotLook::Equipped);

    // Fills the other slots, because the tier can only be raised with a full set.
    Play().Tap("EquipAll");
    Play().Tap("Action/TierUp");
    Play().WaitFor("Rises/Health/Value");
    WaitForText("Tier/Rank", "2");
    // The new tier begins with its own pieces, so nothing that was worn before may still show as
    // equipped.
    for (int slot = 0; slot < 6; ++slot)
        EXPECT_NE(LookOf(slot), SlotLook::Equipped);
    // Works the power out from the server's own state and compares it with the screen, so that a
    // fault in the client's copy would show.
    Server.Run(AccountId(), [&](StandIn::Call& call) {
        EXPECT_EQ(Play().TextOf("Power"),
                  std::to_string(
                      GetPowerRating(*Hero().Data(), *call.Own<RosterState>().CharacterStates["9i4x4g3u"])));
    });
    Leave();
}

TEST_F(CharacterScreen, OnlyATapOnTheHeroHidesAllElseAndBackShowsItAgain) {
    Prepare({{"scrap", 5}, {"wire", 3}}, 4,
            [](StandIn::Call& call) { call.Own<RosterState>().CharacterStates["9i4x4g3u"]->Level = 4; });
    Open();
    Play().Tap("Slot2");
    // Kept because the cross is gone after the first tap; the second lands on the same point, now
    // over the hero.
    const Vector2 cross = Play().CenterOf("SlotInfo/Close");
    Play().TapAt(cross);
    Play().TapAt(cross);
    Play().Wait(0.5);
    EXPECT_TRUE(Play().Sees("Header")) << "a double click on what lay over the hero";

    Server.Faults.Hold("hv.characters.equipAll");
    Play().Tap("EquipAll");
    // Hides everything while the answer to the equip command is still to come, so that it arrives
    // at a hidden screen.
    Play().TapAt(Play().CenterOf("CharacterManagementView/Stage"));
    Play().WaitUntilGone("Header");
    Server.Faults.ReleaseAll();
    WaitForAnswers();
    Play().Step(2);
    // The answer must not have disturbed the steps back: a single one brings the header in again.
    Play().Back();
    Play().WaitFor("Header");
}

TEST_F(CharacterScreen, WhoHasReachedTheTopWearsAllAndIsToldSo) {
    Prepare({}, 50, [](StandIn::Call& call) {
        CharacterState& hero = *call.Own<RosterState>().CharacterStates["9i4x4g3u"];
        hero.Level = 50;
        hero.GearTier = 4;
        // The list is emptied on purpose: at the top the slots must show as equipped without
        // relying on it.
        hero.GearItemsEquipped.clear();
    });
    Open();
    Look("at-the-top");
    for (int slot = 0; slot < 6; ++slot)
        EXPECT_EQ(LookOf(slot), SlotLook::Equipped);
    Play().Tap("QuickTrain");
    // The button still answers at level 50, but with a notice instead of a training.
    WaitForText("FloatingNotificationObject", "This is the highest level.");
    Leave();
}

TEST_F(CharacterScreen, ARecipeOpensOnWhatIsMissingDeepestDown) {
    // Wire is the one component that is missing, while the others are there in plenty, so the
    // recipe has just one place to point to.
    Prepare({{"scrap", 9}, {"crystal", 9}, {"wire", 0}}, 4,
            [](StandIn::Call& call) { call.Own<RosterState>().CharacterStates["9i4x4g3u"]->GearTier = 3; });
    Open();
    Play().Tap("Slot5");
    EXPECT_TRUE(Play().Sees("SlotInfo/Requirement"));
    Play().Tap("SlotInfo/Action");
    Look("recipe");
    // Counts the cells of the whole recipe, nested parts included; the smaller one below has 4.
    EXPECT_EQ(Play().Count("GearMenu/GearPanelSlot"), 11);
    EXPECT_EQ(Play().TextOf("GearMenu/Selection/Name"), "Copper Wire");
    EXPECT_EQ(Play().TextOf("GearMenu/Action"), "Find");
    Play().Tap("GearMenu/lens");
    EXPECT_EQ(Play().TextOf("GearMenu/Action"), "Craft");
    // The lens is something to craft, not to find, but it cannot be made while a component is
    // missing.
    EXPECT_FALSE(Play().Get("GearMenu/Action").GetComponent<Button>()->IsInteractable());

    // A smaller recipe leaves no cell of the larger one.
    Play().Tap("GearMenu/Close");
    Play().Tap("Slot2");
    Play().Tap("SlotInfo/Action");
    EXPECT_EQ(Play().Count("GearMenu/GearPanelSlot"), 4);
}

TEST_F(CharacterScreen, AnUpgradeIsPaidOnceAndArrivesWhenTheScreenIsLongGone) {
    // Five shards and level 2 are enough for the passive and then the power move, but after the
    // first upgrade the next passive level is out of reach, which the penalty style shows.
    Prepare({{"korvash-shard", 5}}, 4,
            [](StandIn::Call& call) { call.Own<RosterState>().CharacterStates["9i4x4g3u"]->Level = 2; });
    Open();
    Play().Tap("Footer/Passive");
    Play().Tap("SpecialMoves/Upgrade");
    WaitForText("SpecialMoves/Selected/Level", "Lv 2");
    EXPECT_THAT(Play().TextOf("SpecialMoves/Shards"), HasSubstr("textPenalty"));

    Play().Tap("SpecialMoves/Tabs/PowerMove");
    Look("ability");
    // Level 3 cannot be bought before level 2, so the button is disabled until level 2 is
    // selected.
    Play().Tap("SpecialMoves/Level3");
    EXPECT_TRUE(Play().Sees("SpecialMoves/Disabled"));
    Play().Tap("SpecialMoves/Level2");
    Server.Faults.Hold("hv.characters.ability");
    Play().Tap("SpecialMoves/Upgrade");
    // The first step back closes the moves, the second the screen, both while the reply is held.
    Play().Back();
    Play().Back();
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("CharacterManagementView"));
    Server.Faults.ReleaseAll();
    Play().WaitUntil("it has arrived",
                     [&] { return Hero().RemoteCharacterState()->PowerMoveAbilityLevel == 2; });
    // With the view gone, the upgrade must still have reached the client's models, which then
    // agree with the server's.
    EXPECT_EQ(OnClient(), OnServer());
}

TEST_F(CharacterScreen, TheGroupPanelBeginsWithAPartnerAndLeadsToThoseWhoAreMissing) {
    Start();
    Open();
    // Places a panel of its own inside the open screen, to drive it by Show without going through
    // the buttons.
    auto& panel = *Instantiate(TemplateOf<GroupBonusPanel>(),
                               Play().Get("CharacterManagementView/Parts").GetRectTransform());
    Builder(panel).Cover();
    // The models have to be set before Show, which fills the panel for the given character.
    panel.SetRosterViewModels(
        {Get<RosterModel>(), Get<ResourceModel>(), Get<IDatabaseService>(), Get<PlayerInfoModel>()});
    std::string toFind;
    // Writes down the uid that the panel asks for, instead of going there.
    panel.CharacterFindAction += [&](const std::string& uid) { toFind = uid; };
    panel.Show(Get<RosterModel>()->GetCharacter("9i4x4g3u"), false, false);
    EXPECT_EQ(Play().TextOf("Ally/Name"), "Skarvel");
    EXPECT_EQ(Play().TextOf("Ally/Description"), "Not learned yet");

    // The same panel is used again: it must change from the ally to the group, here with none of
    // five members.
    panel.Show(Get<RosterModel>()->GetCharacter("tessmor"), false, false);
    EXPECT_EQ(Play().TextOf("Group/Count"), "Members: 0/5");
    Look("group");
    Play().Tap("Members/olvessa-portrait");
    EXPECT_EQ(toFind, "olvessa");
}

}  // namespace

}  // namespace Havrel
