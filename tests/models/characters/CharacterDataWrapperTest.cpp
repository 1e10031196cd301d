/*
 * Checks how a wrapper over a character's design record turns raw numbers into shown stats, power
 * ratings, ability lookups and tag lists. The fixture puts one hero into a small design; a test
 * edits that record and asks a wrapper about it. The wrapper reads the record when it is asked, so
 * edits made after wrapping still count. Expected numbers rest on the hero that SmallDesign
 * builds, such as a red attack of 105 and a health of 900, so a change there shifts them here.
 */
#include <gmock/gmock.h>

#include "data/AbilityData.h"
#include "data/AbilityType.h"
#include "data/CharacterStatSimple.h"
#include "data/CharacterTagData.h"
#include "data/FormulaData.h"
#include "data/GearSet.h"
#include "data/GroupBonusData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/StatUpEffect.h"
#include "data/TagCategoryData.h"
#include "models/characters/CharacterDataWrapper.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/kit/Allocations.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

using enum CharacterStatType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class CharacterDataWrapperTest : public testing::Test {
protected:
    // Looks the record up by uid and builds a fresh wrapper per call.
    CharacterDataWrapper Wrap(std::string_view uid = "hero") const {
        return {Design.Database.Get<CharacterData>(uid), Design.Database};
    }

    // Must stay above Hero: members are initialised in the order of declaration, and Hero's
    // initialiser already calls Design.AddHero.
    SmallDesign Design;
    CharacterData& Hero = Design.AddHero("hero");
};

TEST_F(CharacterDataWrapperTest, ComputesStatsAndPowerOfALevelAndItsGear) {
    const CharacterDataWrapper hero = Wrap();
    // Beginner wears nothing at level 1; Trained has the first piece of tier 2 on at level 3. At
    // level 1 attack, defense and health are their bases raised by a quarter, as 900 * 1.25 = 1125
    // and 105 * 1.25 = 131.25, shown as 131, while the critical base of 10.5 is not raised.
    const struct {
        CharacterStatType Stat;
        int Beginner;
        int Trained;
    } cases[] = {
        {RedAttack, 131, 235}, {BlueAttack, 25, 41}, {Defense, 100, 166},
        {Health, 1125, 1920},  {Critical, 10, 12},  // of 10.5 and 11.5
    };
    for (const auto& [stat, beginner, trained] : cases) {
        EXPECT_EQ(hero.GetComputedStat(stat, 1, 1, {}), beginner) << ToString(stat);
        EXPECT_EQ(hero.GetComputedStat(stat, 3, 2, {true, false}), trained) << ToString(stat);
    }
    EXPECT_EQ(hero.GetGearStatBonus(RedAttack, 2, {true, false}), 5 + 7);
    EXPECT_EQ(CharacterDataWrapper::GetGearSetMultiplier(2), 1.15);
    EXPECT_EQ(CharacterDataWrapper::GetGearSetMultiplier(9), 1.3);
    const CharacterStrength beginner{.Level = 1, .PowerMoveAbilityLevel = 7, .PassiveAbilityLevel = 5};
    const CharacterStrength trained{
        .Level = 3, .PowerMoveAbilityLevel = 7, .PassiveAbilityLevel = 5, .GearTier = 2};
    EXPECT_EQ(hero.GetPowerRating(beginner, {}), 4613);
    EXPECT_EQ(hero.GetPowerRating(trained, {true}), 7894);

    // Without any level an ability counts like one of the first.
    EXPECT_EQ(hero.GetPowerRating({.Level = 1, .PowerMoveAbilityLevel = 0, .PassiveAbilityLevel = 0}, {}),
              3075);

    // Multiplied stats drop the fraction: 131 * 1.5 is 196.
    CharacterStrength strong = beginner;
    strong.AttackMultiplier = 1.5;
    // The 65 extra points of attack add 429 to the 4613, about 6.6 a point at these ability
    // levels.
    EXPECT_EQ(hero.GetPowerRating(strong, {}), 5042);

    // The blue attack of 25 replaces the red one of 131, and the 106 lost points cost 700 at the
    // same rate.
    Hero.Color = ColorType::NoColor;  // attacks as blue
    EXPECT_EQ(hero.GetPowerRating(beginner, {}), 3913);

    // Health falls back to its bare 900, without the quarter that made it 1125 above.
    Hero.Rarity = 0;  // as with one star
    EXPECT_EQ(hero.GetComputedStat(Health, 1, 1, {}), 900);
}

TEST_F(CharacterDataWrapperTest, RoundsHalvesToEven) {
    const auto stat = std::make_shared<CharacterStatSimple>();
    stat->Modifier = 0.5;
    Hero.Stats.Set(Speed, stat);
    // Halves go to the even neighbour: 5 * 0.5 = 2.5 gives 2, 7 * 0.5 = 3.5 gives 4 and -2.5 gives
    // -2. Cutting the fraction would fail on the second, rounding away from zero on the first.
    for (const auto& [base, speed] : {std::pair{5, 2}, {7, 4}, {-5, -2}}) {
        stat->Base = base;
        EXPECT_EQ(Wrap().GetComputedStat(Speed, 1, 1, {}), speed);
    }
    // A stat that the record lacks is an error for the caller, not a zero.
    EXPECT_THROW(
        {
            Hero.Stats.Remove(Speed);
            Wrap().GetComputedStat(Speed, 1, 1, {});
        },
        KeyNotFoundException);
}

TEST_F(CharacterDataWrapperTest, WearsTheNearestGearBeyondTheDesign) {
    // Take hands over the reports gathered so far and starts afresh, so a check sees just those
    // since the previous one.
    RecordedReports reports;
    const CharacterDataWrapper hero = Wrap();
    const auto critical = [&](int gearTier) {
        return hero.GetComputedStat(Critical, 1, gearTier, {true, true});
    };
    Hero.GearSets.push_back(Hero.GearSets.front());  // 1 critical in the first and last set
    EXPECT_EQ(critical(3), 12);                      // 10.5 + 2
    EXPECT_THAT(reports.Take(), IsEmpty());

    // Tiers 4 and 5 fall back on the third set: 10.5 + 1 + 3 * 1 = 14.5, which rounds to 14. The
    // two steps past the end are reported separately, hence two reports.
    EXPECT_EQ(critical(5), 14);  // the last set counts three times
    EXPECT_THAT(
        reports.Take(),
        testing::Contains("Gear tier was incremented beyond GearSet data when hero went up a gear tier.")
            .Times(2));
    // Tier 0 wears the first set: 10.5 + 1 = 11.5, rounded to 12.
    EXPECT_EQ(critical(0), 12);
    EXPECT_THAT(
        reports.Take(),
        testing::Contains("Gear tier was set to a negative number when hero CharacterState was first created")
            .Times(1));

    // Without sets there is no nearest one; the bare 10.5 rounds to 10, and tier 0 is not
    // reported.
    Hero.GearSets.clear();
    EXPECT_EQ(critical(0), 10);
    EXPECT_THAT(reports.Take(), IsEmpty());
}

TEST_F(CharacterDataWrapperTest, ComputesWithoutAllocating) {
    const CharacterDataWrapper hero = Wrap();
    // Built once out here because filling a std::vector<bool> allocates; a braced list inside
    // compute would add to the count.
    const std::vector<bool> gear{true, false};
    const auto compute = [&] {
        return hero.GetComputedStat(Health, 3, 2, gear) +
               hero.GetPowerRating({.Level = 3, .GearTier = 2}, gear);
    };
    // The first call may allocate, so the count is taken after it and the second call must leave
    // it unchanged.
    const int warm = compute();
    const std::size_t before = AllocationCount();
    EXPECT_EQ(compute(), warm);
    EXPECT_EQ(AllocationCount(), before);
}

TEST_F(CharacterDataWrapperTest, ReadsTheParametersOfAnAbilityOutsideBattles) {
    AbilityData ability;
    ability.Uid = "shout";
    ability.Parameters = {{"Power", " 1,000.5 "}, {"Luck", "1e3"}};
    StatUpEffect effect;
    const auto formula = std::make_shared<FormulaData>();
    formula->EquationString = "attack.main.base+Power+Luck+target.health.max";
    effect.Formula.Formula = formula;

    RecordedReports reports;
    // Power reads as 1000.5 despite its spaces and comma; Luck is refused, reported and counted as
    // 0. Outside battles the main attack is the raw 105 of the hero's colour, and the target's
    // health is the hero's own 900.
    EXPECT_EQ(Wrap().GetStat(effect, ability), 105 + 1000.5 + 900);
    EXPECT_EQ(reports.Take().at(0),
              "Cannot parse value to double of parameter key:Luck, value: 1e3 of ability shout");

    ability.Parameters.clear();
    const std::pair<const char*, double> values[] = {
        {"attack.blue.base", 20}, {"attack.red.base", 105},      {"defense.base", 80},   {"speed.base", 10},
        {"critical.base", 10.5},  {"critical.damage.base", 150}, {"accuracy.base", 100}, {"dodge.base", 5},
        {"block.base", 12},       {"block.amount.base", 50},     {"health.max", 900},    {"armor.max", 0},
    };
    for (const auto& [name, value] : values) {
        formula->EquationString = name;
        EXPECT_EQ(Wrap().GetStat(effect, ability), value) << name;
    }

    // A parameter may not take the name of a built-in value. The formula still reads armor.max
    // from the last round of the loop, so the clash throws even though the formula does not use
    // the name.
    ability.Parameters.Set("speed.base", "1");
    EXPECT_THROW(Wrap().GetStat(effect, ability), ArgumentException);
}

TEST_F(CharacterDataWrapperTest, UnlocksSynergiesByTheirLevels) {
    const auto& a = Design.Database.Add<AbilityData>("ability a");
    Design.Database.Add<AbilityData>("ability b");
    Hero.CharacterSynergyAbilities = {{"a", DataReference("ability a")},
                                      {"b", DataReference("ability b")},
                                      {"c", DataReference("ability b")}};
    // b is at level 0 and so still locked, x is not among the hero's synergies, and c is given no
    // level.
    EXPECT_THAT(Wrap().GetUnlockedCharacterSynergyAbilities({{"b", 0}, {"a", 1}, {"x", 3}}),
                ElementsAre(Pair("a", testing::Pointer(&a))));
    EXPECT_EQ(Wrap().GetAbilityData(AbilityType::Synergy, "a").get(), &a);
    EXPECT_THROW(Wrap().GetAbilityData(AbilityType::Synergy, "x"), KeyNotFoundException);
    EXPECT_EQ(Wrap().GetAbilityData(AbilityType::BattleItem), nullptr);

    Hero.CharacterNemesisAbilities = {{"rival", DataReference("ability b")}};
    // The keys of the nemesis list are the uids of the rivals; the key of a synergy does not
    // count.
    EXPECT_TRUE(Wrap().IsNemesisOf(DataReference("rival")));
    EXPECT_FALSE(Wrap().IsNemesisOf(DataReference("a")));
}

TEST_F(CharacterDataWrapperTest, DescribesCharactersByTheirTags) {
    const auto addTag = [&](std::string uid, std::string category) {
        auto& tag = Design.Database.Add<CharacterTagData>(uid);
        tag.LocalizationKey = uid;
        tag.Category = DataReference(std::move(category));
        return DataReference(std::move(uid));
    };
    const auto addCategory = [&](std::string uid, int priority) {
        auto& category = Design.Database.Add<TagCategoryData>(uid);
        category.LocalizationKey = uid;
        category.Priority = priority;
    };
    // The lower priority comes first in the titled list, so origin precedes skill although a skill
    // tag leads Hero.Tags.
    addCategory("skill", 2);
    addCategory("origin", 1);

    EXPECT_THAT(Wrap().GetTagsAndCategoryStringLoc(),
                ElementsAre(Pair("IDS_CHAR_TOOL_TYPE_TITLE", "IDS_HUMAN"),
                            Pair("IDS_CHAR_TOOL_COLOR_TITLE", "IDS_Red")));

    Hero.Tags = {addTag("flies", "skill"), addTag("alien", "origin"), addTag("swims", "skill")};
    // The reference holds until a list is built, so its record may be added afterwards.
    Hero.GroupBonus = DataReference("friends");
    auto& group = Design.Database.Add<GroupBonusData>("friends");
    group.LocalizationKey = "IDS_TEAM";
    group.FriendlyName = "Team";
    EXPECT_THAT(Wrap().GetTagsStringLoc(),
                ElementsAre("IDS_Hero", "IDS_TEAM", "IDS_Red", "IDS_HUMAN", "flies", "alien", "swims"));
    EXPECT_THAT(Wrap().GetTagsAndCategoryStringLoc(),
                ElementsAre(Pair("IDS_CHAR_TOOL_TYPE_TITLE", "IDS_HUMAN"),
                            Pair("IDS_CHAR_TOOL_GROUP_TITLE", "IDS_TEAM"),
                            Pair("IDS_CHAR_TOOL_COLOR_TITLE", "IDS_Red"), Pair("origin", "alien"),
                            Pair("skill", "flies"), Pair("skill", "flies")));
    EXPECT_THAT(Wrap().GetTagsStringFriendlyNames(), ElementsAre("Hero", "Team", "Red"));

    const RecordedReports reports;
    Hero.Faction = Hero.CharacterType = DataReference("not in the design");
    Hero.GroupBonus = DataReference("not in the design");
    // A tag whose category is unknown stays in the plain list but drops out of the titled one,
    // which needs the category for its title.
    Hero.Tags = {addTag("sings", "not in the design")};
    EXPECT_THAT(Wrap().GetTagsStringLoc(), ElementsAre("IDS_Red", "sings"));
    EXPECT_THAT(Wrap().GetTagsAndCategoryStringLoc(),
                ElementsAre(Pair("IDS_CHAR_TOOL_COLOR_TITLE", "IDS_Red")));
}

TEST_F(CharacterDataWrapperTest, KeepsTheOrderOfTheUidsThatItIsMadeFor) {
    Design.Database.Add<RaidBossPartData>("head");
    // A boss is wrapped through its part, so the third wrapper carries the uid of the head.
    Design.Database.Add<RaidBossData>("boss").Parts = {DataReference("head")};
    const RecordedReports reports;
    const auto wrappers =
        CharacterDataWrapper::CreateCharacterDataWrappers(Design.Database, {"hero", "nobody", "boss"});
    ASSERT_EQ(wrappers.size(), 3u);
    EXPECT_EQ(wrappers[0]->Uid(), "hero");
    EXPECT_EQ(wrappers[1], nullptr);
    EXPECT_EQ(wrappers[2]->Uid(), "head");

    Design.AddHero("enemy").IsPlayerOwnable = false;
    EXPECT_EQ(CharacterDataWrapper::CreateCharacterDataWrappers(Design.Database).size(), 1u);
}

}  // namespace
}  // namespace Havrel
