/*
 * Shows portrait cards, a recommended section, filter and sort menus and the text of a group bonus
 * on a stage, then taps them through Player and checks what can be seen. The fixture turns sample
 * data into roster characters, which the cards and menus are filled with. A card gets its picture
 * some time after Initialize, so tests wait for it before they compare materials or save a
 * picture. Callbacks collect what a widget reports in local variables, which are compared with the
 * taps made before.
 */
#include <gmock/gmock.h>

#include "data/AbilityData.h"
#include "data/CharacterData.h"
#include "data/GroupBonusData.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/ui/portraits/CharacterPortraitPrebattlePlayer.h"
#include "game/ui/portraits/GachaPortraits.h"
#include "game/ui/portraits/PlainPortraits.h"
#include "game/ui/portraits/group-bonuses/CharacterGroupBonusEntry.h"
#include "game/ui/portraits/group-bonuses/GroupBonusDescriptionList.h"
#include "game/ui/portraits/lists/RecommendedSection.h"
#include "game/ui/portraits/menus/FilterMenu.h"
#include "game/ui/portraits/menus/SortMenu.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Roster is built from the address of Database, so Database has to stay declared before it. The
// constructor body runs after both exist and hands out the configuration that characters need,
// before a test asks for one.
class Portraits : public testing::Test, public Stage {
protected:
    Portraits() {
        CharacterDataWrapper::SetConfig(Database);
        Roster.SetConfigs();
    }

    // Gives the roster a fresh state for this uid and then reads the character back, so the result
    // is recruited and has level 12. A character taken straight from GetCharacter, with no such
    // state applied before, serves the tests as one the player doesn't own.
    RosterModel::Character Recruited(std::string_view uid) {
        const auto state = std::make_shared<CharacterState>();
        state->Recruited = true;
        state->Level = 12;
        Roster.ApplyStateData(uid, state);
        return Roster.GetCharacter(uid);
    }

    // The card is placed under the GridLayout found in the screen, and the search result is used
    // at once. The screen must therefore have been built with such a layout, as the one made with
    // Flow is.
    template <class Card>
    Card& AddTo(const GameObject& screen) {
        return *Instantiate(TemplateOf<Card>(),
                            screen.GetComponentInChildren<GridLayout>()->GetRectTransform());
    }

    // The menu is added and found again, but not opened: a test calls Initialize and Show on it
    // before it taps a row.
    template <class Menu>
    Menu& ShowMenu() {
        return *Show([](const Node::Box& ui) {
                    ui.Screen().Add<Menu>("Menu");
                }).template GetComponentInChildren<Menu>(true);
    }

    void WaitForPicture(const AbstractPortrait& card) {
        Player.WaitUntil("a picture", [&] { return card.CharacterImage() != nullptr; });
    }

    const IDatabaseService& Database = SampleContent().Design();
    RosterModel Roster{&Database};
};

TEST_F(Portraits, EachVariantShowsItsParts) {
    const GameObject& screen = Show([](const Node::Box& ui) { ui.Screen().Flow(); });
    const auto stranger = Roster.GetCharacter("nimmet");
    auto& slot = AddTo<CharacterPortraitPrebattlePlayer>(screen);
    slot.Initialize(Recruited("tessmor"), false, true);
    slot.UpdateGroupBonus(true);
    slot.UpdateGroupBonuses(2);
    AddTo<CharacterPortraitPrebattlePlayer>(screen).Initialize(Recruited("9i4x4g3u"), true, false);
    AddTo<CharacterPortraitPrebattlePlayer>(screen).ShowAsEmptySlot(true);
    auto& locked = AddTo<CharacterPortraitGroupBonus>(screen);
    locked.Initialize(stranger, false);
    auto& enemy = AddTo<CharacterPortraitPrebattleEnemy>(screen);
    enemy.Initialize(stranger, true, true, true, true);
    auto& defender = AddTo<CharacterPortraitPvpDefenseStronghold>(screen);
    defender.Initialize(Recruited("olvessa"), false, false);
    defender.ChangePortraitState(DefensePortraitState::Cooldown);
    AddTo<CharacterPortraitCampaignBoss>(screen).Initialize(Roster.GetCharacter("brumhald"));
    AddTo<PortraitSmallWithLevel>(screen).Initialize(Recruited("quillet"), 7, 3);
    AddTo<GroupBonusCharacterPortrait>(screen).Initialize(Recruited("tumbrik"));
    AddTo<CharacterPortraitGachaOdds>(screen).Initialize(*Database.Get<CharacterData>("cindral"), true);
    AddTo<CharacterPortraitGachaSummary>(screen).Initialize(*Database.Get<CharacterData>("nimmet"), true);
    for (const AbstractPortrait* const card : screen.GetComponentsInChildren<AbstractPortrait>()) {
        // A card that has an "Empty" child and no model stands for an empty slot and gets no
        // picture, so waiting for one would not succeed. The cast is reached only for cards with
        // that child, which means that a card of another type must not have a child of this name.
        if (!card->GetRectTransform()->Find("Empty") || static_cast<const CharacterPortrait*>(card)->Model())
            WaitForPicture(*card);
    }
    Player.Step(30);
    Player.SavePicture("portraits/variants");

    // Both cards show the same character, nimmet, so the different material comes from the card
    // and its arguments and not from the picture.
    EXPECT_NE(locked.CharacterImage()->GetMaterial(), enemy.CharacterImage()->GetMaterial());
    EXPECT_TRUE(Player.Sees("CharacterPortraitGroupBonus/Lock"));
    EXPECT_TRUE(Player.Sees("CharacterPortraitPvpDefenseStronghold/Cooldown"));
    EXPECT_TRUE(Player.Sees("CharacterPortraitGachaSummary/FiveStars"));
    EXPECT_FALSE(Player.Sees("CharacterPortraitGachaSummary/FourStars"));
    EXPECT_FALSE(Player.Sees("GroupBonusCharacterPortrait/Frame"));
    // Of the arguments 7 and 3, the last one is the count. The level in the next check is the 12
    // that Recruited has set.
    EXPECT_EQ(Player.TextOf("PortraitSmallWithLevel/Count"), "x3");
    EXPECT_EQ(Player.TextOf("CharacterPortraitPvpDefenseStronghold/Level"), "Lv 12");
}

TEST_F(Portraits, APictureThatArrivesAfterAResetIsNeverShown) {
    auto& card = Show<PortraitSmall>();
    // The witness asks for the same picture and isn't reset. Once it has its picture, the one
    // meant for the reset card has had its chance to arrive too.
    auto& witness = Show<PortraitSmall>();
    card.Initialize(Recruited("tessmor"));
    witness.Initialize(Recruited("tessmor"));
    // The picture must still be on its way when the view is reset, or the test would prove nothing
    // about late arrivals.
    ASSERT_FALSE(card.CharacterImage());
    card.ResetView();
    WaitForPicture(witness);
    EXPECT_FALSE(card.CharacterImage());

    // The second character is set while the picture of the first may still be loading. A late
    // tessmor must not join quillet, so a single child is expected.
    card.Initialize(Recruited("tessmor"));
    card.Initialize(Recruited("quillet"));
    Player.WaitFor("quillet-portrait");
    EXPECT_EQ(card.PuppetRoot().ChildCount(), 1);
}

TEST_F(Portraits, ASectionReportsWhoIsTapped) {
    auto& section = Show<PrebattleRecommendedSection>();
    std::string tapped;
    section.SetOnCharacterPressedAction([&](const std::string& uid) { tapped = uid; });
    // Quillet is in the team and tessmor has a synergy, while tumbrik has neither. That is why one
    // "Selected" and one "Bonus" are counted among three cards.
    section.SetCurrentTeam({DataReference("quillet")});
    section.SetSynergiesMap({{Recruited("tessmor"), true}});
    // GetCharacter is enough for tessmor here, since the synergy map above has already recruited
    // it.
    section.Initialize(
        std::vector{Recruited("quillet"), Roster.GetCharacter("tessmor"), Recruited("tumbrik")});
    section.Show();
    Player.Tap("tessmor-portrait");
    EXPECT_EQ(tapped, "tessmor");
    EXPECT_EQ(Player.Count("Selected"), 1);
    EXPECT_EQ(Player.Count("Bonus"), 1);
}

TEST_F(Portraits, FiltersExcludeTheirOwnKindAndStayTickedWhenTheMenuIsRefilled) {
    auto& menu = ShowMenu<FilterMenu>();
    std::vector<FilterMenu::Tag> applied;
    const std::vector characters{Recruited("tessmor"), Recruited("9i4x4g3u"), Recruited("quillet")};
    // The menu doesn't change the list by itself: these three callbacks add a tag, remove it or
    // empty the list. The same list is passed back in when the menu is refilled.
    menu.Initialize([&](const FilterMenu::Tag& tag) { applied.push_back(tag); },
                    [&](const FilterMenu::Tag& tag) { std::erase(applied, tag); }, [&] { applied.clear(); });
    menu.UpdateWithPlayerState(characters, applied);
    std::vector<std::string> keys;
    for (const auto& row : menu.Entries)
        keys.push_back(row.Data.Tag->GetLocalizationKey());
    // Rows come in groups: colours first, then factions, then bonuses.
    EXPECT_THAT(keys,
                ElementsAre("IDS_COLOR_RED", "IDS_COLOR_BLUE", "IDS_FACTION_HERO", "IDS_FACTION_VILLAIN",
                            "IDS_FACTION_NEUTRAL", "IDS_BONUS_WATCH", "IDS_BONUS_UNDERTOW"));
    menu.Show();
    Player.Tap("IDS_COLOR_RED");
    Player.Tap("IDS_FACTION_HERO");
    // Refilling with the applied tags must keep their ticks. Red then still shuts out blue, the
    // other colour, so the tap on blue adds nothing and the list stays at red and hero, which
    // makes 2. Tapping red again removes it and leaves 1.
    menu.UpdateWithPlayerState(characters, applied);
    Player.Tap("IDS_COLOR_BLUE");
    Player.SavePicture("portraits/filters");
    EXPECT_EQ(applied.size(), 2u);
    EXPECT_TRUE(Player.Sees("IDS_COLOR_RED/Tick"));
    Player.Tap("IDS_COLOR_RED");
    EXPECT_EQ(applied.size(), 1u);
    Player.Tap("Clear");
    EXPECT_TRUE(applied.empty());
    EXPECT_FALSE(Player.Sees("Tick"));
}

TEST_F(Portraits, ASortMenuKeepsItsChoiceForItsNextOwner) {
    auto& menu = ShowMenu<CharacterSortMenu>();
    std::vector<CharacterSortingStrategy> picks;
    menu.Initialize(CharacterSort::Strategies,
                    [&](const std::string&, CharacterSortingStrategy by) { picks.push_back(by); });
    menu.Show();
    Player.Tap("IDS_SORT_PWR_HI_TITLE");
    EXPECT_FALSE(menu.IsShown());
    // The next owner passes a callback that records nothing. The earlier choice must still be
    // ticked, but the tap on the level row may not reach the first owner, so picks keeps its
    // single Power entry.
    menu.Initialize(CharacterSort::Strategies, [](const std::string&, CharacterSortingStrategy) {});
    menu.Show();
    Player.WaitFor("IDS_SORT_PWR_HI_TITLE/Tick");
    EXPECT_EQ(Player.Count("Tick"), 1);
    Player.Tap("IDS_SORT_LVL_HI_TITLE");
    EXPECT_THAT(picks, ElementsAre(CharacterSortingStrategy::Power));
}

TEST_F(Portraits, TheTiersOfAGroupBonusStopAtTheSizeOfItsGroup) {
    const auto bonus = Database.Get<GroupBonusData>("bonus-watch");
    // The same ability is used four times, as the test is about the number of lines and their
    // styles and not about their words.
    const std::vector tiers(4, Database.Get<AbilityData>(bonus->Abilities.front().Uid));
    auto& text = Show<TextComponent>();
    const auto lines = [&](int inTeam, int inGroup) {
        AbilityLocalizationUtils::ShowHighlightedGroupBonusList(text, tiers, {"v", "V", "l", "L"}, inTeam,
                                                                inGroup);
        return std::string(text.GetLabel().Text());
    };
    // The first tier needs two members and each further one needs one more. A group of 6 has room
    // for all four tiers, hence three line breaks, a group of 3 for the tiers of 2 and 3, and a
    // group of 1 for none, which gives an empty text.
    EXPECT_EQ(std::ranges::count(lines(0, 6), '\n'), 3);
    EXPECT_THAT(lines(0, 6), testing::Not(HasSubstr("\"L\"")));
    const std::string two = lines(3, 3);
    EXPECT_EQ(std::ranges::count(two, '\n'), 1);
    // With three in the team, the tier of 3 is the one reached and takes the capital styles "L"
    // and "V". The tier of 2 below it keeps the plain ones, so just the highest reached tier is
    // highlighted.
    EXPECT_THAT(two, testing::ContainsRegex(
                         "2[^\n]*: <style=\"l\">.*<style=\"v\">.*\n3[^\n]*: <style=\"L\">.*<style=\"V\">"));
    EXPECT_EQ(lines(0, 1), "");
}

}  // namespace

}  // namespace Havrel
