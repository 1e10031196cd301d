/*
 * Checks the roster's sorting, filtering, stepping and lookup against a handful of heroes. Design
 * records and player state are set up first and Start comes after them. Sorting and filtering are
 * separate steps driven by public fields of the roster, so a changed strategy or tag shows only
 * after both have run again, which the Sorted helper does.
 */
#include <array>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/CharacterShardResource.h"
#include "data/ColorType.h"
#include "data/DataReference.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/CharacterSort.h"
#include "models/roster/RosterTags.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using Uids = std::vector<std::string>;

class RosterModelTest : public testing::Test, protected SmallPlayer {
protected:
    // Each recruited hero leads one order: cole by rarity, Ada by level and Bo by gear tier. Abe
    // gets a state entry whose flag is then cleared, which makes him known but not recruited,
    // while boss has a design record alone.
    RosterModelTest() {
        AddHero("cole").Rarity = 5;
        AddHero("Ada").Color = ColorType::Blue;
        AddHero("Bo");
        AddHero("Abe");
        AddHero("boss").IsPlayerOwnable = false;
        Database.Add<CharacterShardResource>("Abe's").Character = DataReference("Abe");
        Database.Add<CharacterShardResource>("Bo's").Character = DataReference("Bo");
        Recruit("cole");
        Recruit("Ada").Level = 2;
        Recruit("Bo").GearTier = 2;
        Recruit("Abe").Recruited = false;
        Start();
    }

    Uids Sorted(CharacterSortingStrategy strategy) {
        Roster.SortingStrategy = strategy;
        Roster.SortCharacters();
        Roster.FilterCharacters();
        return Roster.SortedCharacters();
    }
};

TEST_F(RosterModelTest, SortsTheRecruitedFirstInEveryOrder) {
    using enum CharacterSortingStrategy;
    // Abe would come first by name but stays last because he is not recruited. Ties fall in the
    // order of the Power row whichever way the key runs: cole and Bo share a level, and cole
    // precedes Bo under both Level and LevelLow.
    const std::pair<CharacterSortingStrategy, Uids> cases[] = {
        {Level, {"Ada", "cole", "Bo", "Abe"}},        {LevelLow, {"cole", "Bo", "Ada", "Abe"}},
        {Power, {"cole", "Bo", "Ada", "Abe"}},        {PowerLow, {"Ada", "Bo", "cole", "Abe"}},
        {Rarity, {"cole", "Bo", "Ada", "Abe"}},       {RarityLow, {"Bo", "Ada", "cole", "Abe"}},
        {GearTier, {"Bo", "cole", "Ada", "Abe"}},     {GearTierLow, {"cole", "Ada", "Bo", "Abe"}},
        {Alphabetical, {"Ada", "Bo", "cole", "Abe"}}, {Unalphabetical, {"cole", "Bo", "Ada", "Abe"}},
    };
    for (const auto& [strategy, order] : cases)
        EXPECT_EQ(Sorted(strategy), order) << static_cast<int>(strategy);

    // The override outranks even recruitment, so Abe now leads. A uid without a character is
    // skipped, and those not named follow in the chosen order.
    Roster.FtueSortingOverride = {"Abe", "nobody", "Bo"};
    EXPECT_THAT(Sorted(Alphabetical), ElementsAre("Abe", "Bo", "Ada", "cole"));

    EXPECT_EQ(CharacterSort::Next(LevelLow, Roster.AllowedStrategies), Power);
    // The last strategy wraps round to the first.
    EXPECT_EQ(CharacterSort::Next(Unalphabetical, Roster.AllowedStrategies), Level);
    // With no usable strategy in the list, the current one is kept.
    EXPECT_EQ(CharacterSort::Next(Power, std::array{static_cast<CharacterSortingStrategy>(99)}), Power);
}

TEST_F(RosterModelTest, StepsRoundTheCharactersThatTheFiltersLeave) {
    const auto bo = Roster.GetCharacter("Bo");
    const auto abe = Roster.GetCharacter("Abe");
    const auto cole = Roster.GetCharacter("cole");
    // Nothing has been filtered yet, so there is nowhere to step and the character passed in comes
    // back.
    EXPECT_EQ(Roster.GetNextCharacter(bo, true), bo) << "the list is empty";

    // Both tags are taken from Bo, so Ada drops out for being blue.
    Roster.FilteredTags = {std::make_shared<ColorTag>(bo->Data()->ColorInfo()),
                           std::make_shared<FactionTag>(bo->Data()->Faction())};
    Sorted(CharacterSortingStrategy::Alphabetical);
    EXPECT_THAT(Roster.FilteredCharacters(), ElementsAre(bo, cole, abe));
    EXPECT_EQ(Roster.GetNextCharacter(cole, false), abe);
    // The flag limits stepping to recruited characters: Abe is passed over and the step wraps to
    // Bo.
    EXPECT_EQ(Roster.GetNextCharacter(cole, true), bo);
    EXPECT_EQ(Roster.GetPreviousCharacter(bo, false), abe);
    // Ada is not in the filtered list, so stepping from her starts at its front.
    EXPECT_EQ(Roster.GetNextCharacter(Roster.GetCharacter("Ada"), false), bo);

    // The list is not filtered again and still holds three characters, but none of them is
    // recruited, so the search ends where it began.
    bo->RemoteCharacterState()->Recruited = cole->RemoteCharacterState()->Recruited = false;
    EXPECT_EQ(Roster.GetPreviousCharacter(cole, true), cole);
}

TEST_F(RosterModelTest, KeepsOnlyThoseThatPlayersCanOwn) {
    RecordedReports reports;
    EXPECT_FALSE(Roster.GetCharacter("boss"));
    EXPECT_THAT(reports.Take(), ElementsAre("Failed to find character data wrapper for ref boss. Make sure "
                                            "it's not a transformable character like Tumbrik Bear"));

    // Passing false still yields a model for a character that players cannot own; the result is
    // dereferenced, so it must not be null.
    EXPECT_FALSE(Roster.GetCharacter("boss", false)->IsRecruited());
    EXPECT_EQ(Roster.GetFtueCharacter("boss")->Level(), 10);
    // For an owned character this is the roster's own model and not a copy.
    EXPECT_EQ(Roster.GetFtueCharacter("Bo"), Roster.GetCharacter("Bo"));
    EXPECT_FALSE(Roster.CharacterModels().Contains("boss"));
}

TEST_F(RosterModelTest, CountsShardsAndTellsWhomTheyBring) {
    const AmountsByUid gained{{"Bo's", 2}, {"Abe's", 7}};
    Resources.ApplyResourceChanges(gained, ClientContext::None, nullptr, &Roster, gained);
    EXPECT_EQ(Roster.GetCharacter("Abe")->NbCharacterShards, 7);
    EXPECT_FALSE(Roster.GetCharacter("Ada")->CharacterShardResource);
    // Bo's shards were gained too, but Bo is already recruited, so only Abe counts as new.
    EXPECT_THAT(Roster.GetUnrecruitedCharacters(gained), ElementsAre("Abe"));
}

}  // namespace
}  // namespace Havrel
