/*
 * Checks how stats are sorted into kinds and how a level or an index is turned into a number from
 * a table. The single lookups answer even where the table has no matching entry, with a nearby
 * entry or a neutral value, whereas a sum refuses a range that leaves its curve.
 */
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/CharacterLevelStatMultiplierConfig.h"
#include "data/DoubleCurve.h"
#include "data/IntCurve.h"
#include "data/formulas/Curves.h"
#include "data/stats/CharacterStats.h"

namespace Havrel {
namespace {

TEST(CharacterStats, AreOfSeveralKinds) {
    using enum CharacterStatType;
    EXPECT_TRUE(IsAttackStat(PurpleAttack));
    EXPECT_FALSE(IsAttackStat(Defense));
    EXPECT_TRUE(IsComplexStat(Health));
    EXPECT_FALSE(IsComplexStat(Armor));
    EXPECT_FALSE(IsPercentageStat(Speed));
    EXPECT_TRUE(IsPercentageStat(Critical));
    EXPECT_EQ(GetColorAttackStatType(GreenAttack, ColorType::Green), ColorAttackStatType::PrimaryColorAttack);
    EXPECT_EQ(GetColorAttackStatType(GreenAttack, ColorType::Red),
              ColorAttackStatType::SecondaryColorAttacks);
}

TEST(CharacterStats, MultiplyByTheNearestLevelOfTheDesign) {
    CharacterLevelStatMultiplierConfig config;
    // The level is itself the index into this table, so level 1 reads 1.1 and not 0.5.
    config.LevelStatMultipliers.Set(CharacterStatType::Health,
                                    std::make_shared<std::vector<double>>(std::vector{0.5, 1.1, 1.2}));
    config.LevelStatMultipliers.Set(CharacterStatType::Defense, std::make_shared<std::vector<double>>());

    const auto multiplier = [&](CharacterStatType stat, int level) {
        return GetLevelStatMultiplier(config, stat, level);
    };
    // A negative level gives 1 instead of the first entry, while level 7 stays on the last one,
    // 1.2. An empty table and a missing one give 1 as well, which leaves the stat unchanged.
    EXPECT_EQ(multiplier(CharacterStatType::Health, -1), 1);
    EXPECT_EQ(multiplier(CharacterStatType::Health, 1), 1.1);
    EXPECT_EQ(multiplier(CharacterStatType::Health, 7), 1.2);
    EXPECT_EQ(multiplier(CharacterStatType::Defense, 1), 1);
    EXPECT_EQ(multiplier(CharacterStatType::Speed, 1), 1);
}

TEST(Curves, GiveTheNearestEntry) {
    DoubleCurve curve;
    EXPECT_EQ(TryGetValue(curve, 0, 7), 7);
    curve.Curve = {0.5, 1, 2};
    // Unlike the level multipliers, a curve holds at both ends: -1 reads entry 0 and 3 reads entry
    // 2. The fallback 7 counts just for the empty curve above.
    for (const auto& [index, value] : {std::pair(-1, 0.5), {0, 0.5}, {2, 2.0}, {3, 2.0}})
        EXPECT_EQ(TryGetValue(curve, index, 7), value) << index;
}

TEST(Curves, SumARangeThatLiesInThem) {
    IntCurve curve;
    curve.Curve = {1, 10, 100};
    // The end is exclusive, so 1 to 3 adds 10 and 100. An empty range gives 0 even when it lies
    // past the curve.
    EXPECT_EQ(Sum(curve, 1, 3), 110);
    EXPECT_EQ(Sum(curve, 9, 9), 0);
    EXPECT_THROW(Sum(curve, 1, 4), IndexOutOfRangeException);
    EXPECT_THROW(Sum(curve, -1, 1), IndexOutOfRangeException);
}

}  // namespace
}  // namespace Havrel
