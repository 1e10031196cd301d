/*
 * Pins how levels, texts, effects and costs are looked up for abilities built in memory. Level
 * makes a level that holds nothing but parameters, and the tests put such levels into an
 * AbilityData. Mind the two ways of counting: GetAbilityLevelData and GetAbilityLevelCost count
 * levels from one, whereas GetLocalizationParameters and GetAbilityLocalizationKeyForLevel take an
 * index from zero, with -1 for no level yet. The effect tests walk from triggers through nested
 * condition groups.
 */
#include <gmock/gmock.h>

#include "data/AbilityData.h"
#include "data/AbilityLevelCost.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/AbilityLevelData.h"
#include "data/BattleConfig.h"
#include "data/ConditionGroup.h"
#include "data/ContextualAttackDownEffect.h"
#include "data/ContextualAttackUpEffect.h"
#include "data/DamageEffect.h"
#include "data/HealEffect.h"
#include "data/ICondition.h"
#include "data/StatDownEffect.h"
#include "data/StatUpEffect.h"
#include "data/abilities/AbilityDescriptions.h"
#include "data/abilities/AbilityEffects.h"
#include "data/abilities/AbilityLevelCosts.h"
#include "data/abilities/AbilityLevels.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Pair;

// The level is filled while it is still mutable and handed out as const, the form in which
// LevelDatas receives it.
std::shared_ptr<const AbilityLevelData> Level(OrderedDictionary<std::string, double> parameters) {
    auto level = std::make_shared<AbilityLevelData>();
    level->Parameters = std::move(parameters);
    return level;
}

TEST(AbilityLevels, CountFromOneAndReportWhatIsBeyond) {
    GameLoop game;
    AbilityData ability;
    EXPECT_EQ(GetAbilityLevelData(ability, 1), nullptr);
    EXPECT_TRUE(IsAbilityLevelDataExists(ability, 0));

    ability.FriendlyName = "Foo";
    ability.LevelDatas = {Level({}), Level({}), Level({})};
    // Level 0 is treated like the first level. With three levels, number 3 is the element at index
    // 2, and 4 is the first number beyond the end.
    EXPECT_EQ(GetAbilityLevelData(ability, 0), ability.LevelDatas[0].get());
    EXPECT_EQ(GetAbilityLevelData(ability, 3), ability.LevelDatas[2].get());

    // Set up just before the lookup that fails, so that the report of level 4 can be taken from
    // it.
    RecordedReports reports;
    EXPECT_EQ(GetAbilityLevelData(ability, 4), nullptr);
    EXPECT_THAT(reports.Take(),
                Contains("!No data for the ability *Foo* available at level *4* because the level "
                         "is greater than defined in the data 3."));
}

TEST(AbilityLevels, AnAbilityWithoutANameKeyShowsItsFriendlyName) {
    AbilityData ability;
    EXPECT_EQ(GetAbilityNameLocalizationKey(ability), "");
    // An empty key counts as no key, so the friendly name steps in; a key with text wins over the
    // friendly name.
    ability.NameKey = "";
    ability.FriendlyName = "Foo";
    EXPECT_EQ(GetAbilityNameLocalizationKey(ability), "Foo");
    ability.NameKey = "IDS_FOO";
    EXPECT_EQ(GetAbilityNameLocalizationKey(ability), "IDS_FOO");
}

TEST(AbilityLevels, TheDescriptionThatStartedLastHolds) {
    AbilityData ability;
    auto first = std::make_shared<AbilityLevelData>();
    first->DescriptionKey = "FIRST";
    ability.LevelDatas = {first, Level({})};
    // The number beside a key is the level, counted from one, at which it starts. Index 1 is level
    // 2, where A has started and B has not. Index 2 is level 3, where B and TOO_LATE both start
    // and the earlier entry wins. An entry that starts at 0 is not chosen, not even for -1, which
    // gives the first level's own key.
    ability.DescriptionLocKeyForLevel = {{"NEVER", 0}, {"B", 3}, {"A", 1}, {"TOO_LATE", 3}};
    EXPECT_EQ(GetAbilityLocalizationKeyForLevel(ability, -1), "FIRST");
    EXPECT_EQ(GetAbilityLocalizationKeyForLevel(ability, 1), "A");
    EXPECT_EQ(GetAbilityLocalizationKeyForLevel(ability, 2), "B");
}

TEST(AbilityDescriptions, ShowTheLevelAndHowMuchItAdds) {
    AbilityData ability;
    // The ability's own parameters are texts and may be formulas. "Level+1" is no plain number and
    // is shown as 0 below.
    ability.Parameters = {{"Damage", "100"}, {"Chance", "0.0625"}, {"Turns", "Level+1"}};
    // In doubles 0.1 + 0.2 is slightly more than 0.3, so this also proves that the text is
    // rounded.
    ability.LevelDatas = {Level({{"Damage", 120}, {"Chance", 0.1 + 0.2}}), Level({{"Damage", 150}})};

    // Index -1 shows the ability's own values with a growth of 0. The percent form is the value
    // times 100 with one decimal: 0.0625 gives 6.25, shown as 6.2 and not 6.3.
    EXPECT_THAT(GetLocalizationParameters(ability, -1, nullptr),
                IsSupersetOf({Pair("Damage", "100"), Pair("^Damage", "0"), Pair("Chance%", "6.2"),
                              Pair("Turns", "0")}));
    // A caret marks the growth over the step before. Index 0 is measured against the ability's own
    // value, 120 - 100 = 20, and index 1 against the first level, 150 - 120 = 30. Their percent
    // forms are 15000 and 3000.
    EXPECT_THAT(GetLocalizationParameters(ability, 0, nullptr),
                IsSupersetOf({Pair("Damage", "120"), Pair("^Damage", "20"), Pair("Chance", "0.3")}));
    // The second level doesn't name the chance, so it hasn't grown.
    EXPECT_THAT(GetLocalizationParameters(ability, 1, nullptr),
                IsSupersetOf({Pair("Damage", "150"), Pair("^Damage", "30"), Pair("Damage%", "15000"),
                              Pair("^Damage%", "3000"), Pair("Chance", "0.3"), Pair("^Chance", "0")}));
}

TEST(AbilityDescriptions, FollowTheBattleConfiguration) {
    RecordsInMemory database;
    database.Add<BattleConfig>("battle").AbilityLevelToAbilityPowerMultiplierMap = {{1, 1.0f}, {2, 1.2f}};
    AbilityData ability;
    ability.UseLevelDataOverrides = true;
    ability.Parameters = {{"AbilityPower", "200"}};
    ability.LevelDatas = {Level({}), Level({{"AbilityPower", 7}})};

    // Index 1 is level 2, so the power is 200 * 1.2 = 240. The first level has 200 * 1 = 200,
    // which leaves a growth of 40. The 7 in the level's own parameters is passed over.
    EXPECT_THAT(GetLocalizationParameters(ability, 1, &database),
                IsSupersetOf({Pair("AbilityPower", "240"), Pair("^AbilityPower", "40")}));
    // The multiplier needs both a database and UseLevelDataOverrides. If either is lacking, the
    // level's own 7 is shown.
    EXPECT_THAT(GetLocalizationParameters(ability, 1, nullptr), Contains(Pair("AbilityPower", "7")));
    ability.UseLevelDataOverrides = false;
    EXPECT_THAT(GetLocalizationParameters(ability, 1, &database), Contains(Pair("AbilityPower", "7")));
}

TEST(AbilityEffects, ComeFromNestedGroupsFirstAndFromTheGraphsAskedFor) {
    const auto heal = [](std::optional<DataReference> graph, bool reuses = false) {
        auto effect = std::make_shared<HealEffect>();
        effect->TargetGraph = std::move(graph);
        effect->UsePreviousEffectsTargets = reuses;
        return effect;
    };
    const auto inner = heal(DataReference("allies")), reusing = heal(DataReference("allies"), true),
               other = heal(DataReference("self")), last = heal(DataReference("allies"));
    auto nested = std::make_shared<ConditionGroup>();
    nested->Effects = {inner, std::make_shared<DamageEffect>()};
    auto root = std::make_shared<ConditionGroup>();
    root->Effects = {reusing, other, last};
    // The nested group hangs under Conditions, not under Effects, and its effects still come
    // before those of the root.
    root->Conditions = {nested};
    AbilityData ability;
    ability.Triggers = {{TriggerType::OnCast, root}};

    EXPECT_THAT(GetEffects<HealEffect>(ability), ElementsAre(inner, reusing, other, last));
    // Asking for a base type also finds what derives from it: the four heals and the damage effect
    // make five.
    EXPECT_EQ(GetEffects<FormulaEffect>(ability).size(), 5u);
    const std::string graphs[] = {"allies"};
    // Both "other" and "reusing" drop out. The first names another graph; the second names
    // "allies" but takes over the targets of earlier effects, so its graph doesn't count.
    EXPECT_THAT(GetEffects<HealEffect>(ability, graphs), ElementsAre(inner, last));
}

TEST(AbilityEffects, OnlyAttacksGoOverToEquipment) {
    StatUpEffect up;
    StatDownEffect down;
    up.Stat = down.Stat = CharacterStatType::PurpleAttack;
    EXPECT_TRUE(IsApplyOnEquipment(up));
    EXPECT_TRUE(IsApplyOnEquipment(down));
    up.Stat = down.Stat = CharacterStatType::Defense;
    EXPECT_FALSE(IsApplyOnEquipment(up));
    EXPECT_FALSE(IsApplyOnEquipment(down));
    // The contextual effects are accepted as constructed, without a stat being set, while the
    // plain up and down effects depend on theirs.
    EXPECT_TRUE(IsApplyOnEquipment(ContextualAttackUpEffect()));
    EXPECT_TRUE(IsApplyOnEquipment(ContextualAttackDownEffect()));
    EXPECT_FALSE(IsApplyOnEquipment(DamageEffect()));
}

TEST(AbilityLevelCosts, AreNothingBeyondTheDesignData) {
    auto cost = std::make_shared<AbilityLevelCost>();
    cost->CreditCost = 40;
    AbilityLevelCostConfig config;
    config.AbilityCosts = {
        {AbilityType::Passive,
         std::make_shared<const std::vector<std::shared_ptr<const AbilityLevelCost>>>(1, std::move(cost))}};
    EXPECT_EQ(GetAbilityLevelCost(config, AbilityType::Passive, 1).CreditCost, 40);
    // The list holds a single cost, for level 1. Levels on either side of it give a cost of zero
    // and don't throw, so callers can read the result without a check.
    for (const int level : {-1, 0, 2}) {
        EXPECT_EQ(GetAbilityLevelCost(config, AbilityType::Passive, level).CreditCost, 0) << level;
    }
    // A type without an entry also yields a cost that can be read, and its element is filled in.
    EXPECT_EQ(GetAbilityLevelCost(config, AbilityType::PowerMove, 1).ElementType.Uid, "c1uakalq");
}

}  // namespace
}  // namespace Havrel
