/*
 * Drives the roster screen and compares what it shows with the RosterModel behind it. Open enters
 * through the navigation, and Listed reads the filtered names from the model rather than from the
 * cards. Sorting, filters and the character to show are state of that shared model, so the tests
 * also check what outlives a visit and what does not.
 */
#include <gmock/gmock.h>

#include "data/FeatureData.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/characters/CleanCharacterName.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "tests/app/kit/PreparedRoster.h"

namespace Havrel {

namespace {

class RosterScreen : public testing::Test, public PreparedRoster {
protected:
    // Returns only once Korvash's portrait is there, so it suits only visits that begin on a
    // character list with Korvash in it.
    void Open() {
        AHomeContext::TryGet<IHomeNavigationController>()->SwitchContext(ContextId::Roster);
        Play().WaitFor("Cards/korvash/korvash-portrait");
    }

    // Keeps the model's order, so callers can check the sorting as well as the filter.
    std::vector<std::string> Listed() {
        std::vector<std::string> names;
        for (const auto& character : Get<RosterModel>()->FilteredCharacters())
            names.push_back(CleanCharacterName(character->Data()->FriendlyName()));
        return names;
    }
};

TEST_F(RosterScreen, AFilterStaysTickedThroughASortAndGoesWithTheVisit) {
    Start();
    Open();
    Play().Wait(0.5);
    Play().SavePicture("roster/characters");
    Play().Tap("CharacterList/Filter");
    Play().Tap("FilterMenu/IDS_COLOR_RED");
    Play().SavePicture("roster/filters");
    Play().Back();
    Play().Tap("CharacterList/Sort");
    Play().Tap("SortMenu/IDS_SORT_PWR_HI_TITLE");
    // Red leaves two characters, and sorting by highest power puts Korvash first. The filter was
    // ticked before the sort, so this also shows that sorting does not clear it.
    EXPECT_THAT(Listed(), testing::ElementsAre("korvash", "cindral"));
    EXPECT_EQ(Play().TextOf("CharacterList/Filter"), "Filter: Red");
    EXPECT_EQ(Play().TextOf("CharacterList/Sort"), "Sort: Highest power");

    Play().Tap("CharacterList/Filter");
    Play().WaitFor("FilterMenu/IDS_COLOR_RED/Tick");
    Play().Tap("FilterMenu/IDS_COLOR_BLUE");
    EXPECT_EQ(Listed().size(), 2u);
    // The first Back closes the filter menu and the second leaves the screen, which is what drops
    // the filter.
    Play().Back();
    Play().Back();
    Play().WaitUntilGone("RostersView");
    // From elsewhere, the character screen steps through all of them, too.
    EXPECT_EQ(Listed().size(), Get<RosterModel>()->CharacterModels().size());
    Open();
    EXPECT_EQ(Listed().size(), Get<RosterModel>()->CharacterModels().size());
    EXPECT_EQ(Get<RosterModel>()->SortingStrategy, CharacterSortingStrategy::Power);

    // A team's editor sorts the same characters.
    Play().Back();
    Play().WaitUntilGone("RostersView");
    // Changed while the screen is closed, so its label and ticks must be read from the model on
    // opening and not be kept from the last visit.
    Get<RosterModel>()->SortingStrategy = CharacterSortingStrategy::Alphabetical;
    Open();
    EXPECT_EQ(Play().TextOf("CharacterList/Sort"),
              "Sort: " + LocalizationUtil::Localize("IDS_SORT_ALPHABET_HI_TITLE"));
    Play().Tap("CharacterList/Sort");
    EXPECT_TRUE(Play().Sees("SortMenu/IDS_SORT_ALPHABET_HI_TITLE/Tick"));
    EXPECT_FALSE(Play().Sees("SortMenu/IDS_SORT_PWR_HI_TITLE/Tick"));
}

TEST_F(RosterScreen, ACardLeadsToItsCharacterAndShowsWhatHasBeenDoneThere) {
    Start();
    Open();
    EXPECT_TRUE(Play().Sees("Cards/feskel/Badge"));
    Play().Tap("Cards/feskel");
    Play().Tap("QuickTrain");
    Play().WaitFor("Rises/Health/Value");
    Play().Back();
    Play().WaitUntilGone("CharacterManagementView");
    Play().WaitFor("Cards/feskel");
    // The training happened on another screen, so the card has to be up to date on return, and
    // Feskel still leads the list.
    EXPECT_EQ(Play().TextOf("Cards/feskel/Level"), "Lv 2");
    EXPECT_EQ(Listed().front(), "feskel");
    Play().Back();
    Play().WaitUntilGone("RostersView");
}

TEST_F(RosterScreen, UntilTheArenaIsReleasedTheStrongholdsTabAnnouncesIt) {
    Start();
    const auto arena = PseudoEnumConverter::GetData(PseudoEnums::Feature::Pvp, *Get<IDatabaseService>());
    // The database hands out const data, hence the cast. It comes before Open so that the screen
    // is built with the arena unreleased.
    std::const_pointer_cast<FeatureData>(arena)->IsReleased = false;
    Get<RosterModel>()->TabToFocusOnContextSwitch = 1;
    // Although tab 1 was asked for, Open still waits for a character's card, so the visit has to
    // start on the characters.
    Open();
    Play().Tap("RostersView/Strongholds");
    Play().WaitFor("PvpPromotePopupView");
    EXPECT_FALSE(Play().Sees("StrongholdList"));
}

TEST_F(RosterScreen, OpensTheCharacterThatACommandOrAnotherScreenAsksFor) {
    Start();
    const auto ways = AHomeContext::TryGet<IHomeNavigationController>();
    // Follows one request from the hub to the character and back. Tapping Sort after the first
    // Back proves that the list lies beneath the character. The next two Backs close that menu and
    // then leave the roster.
    const auto expectShown = [&](std::string_view name) {
        ways->SwitchContext(ContextId::Roster);
        Play().WaitFor("CharacterManagementView/Header");
        Play().Step(2);
        EXPECT_EQ(Play().TextOf("Header/Name"), name);
        Play().Back();
        Play().Tap("CharacterList/Sort");
        Play().Back();
        Play().Back();
        // Waits for the loading to end as well as for the context, because the next round switches
        // context again straight away.
        Play().WaitUntil("the hub is back",
                         [&] { return ways->IsContextActive(ContextId::MainHub) && !ways->IsLoading(); });
    };
    AHomeContext::TryGet<ControllerCommandsModel>()->SetCommand(
        {CommandTarget::CharacterRosterController, "GoToCharacter", "nimmet"});
    expectShown("Nimmet");
    // The command names its character by id, while the model's field takes the character itself.
    // Both must lead to the same screen.
    Get<RosterModel>()->CharacterToShowOnContextSwitch = Get<RosterModel>()->GetCharacter("tessmor");
    expectShown("Tessmor");
}

}  // namespace

}  // namespace Havrel
