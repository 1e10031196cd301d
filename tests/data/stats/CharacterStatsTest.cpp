#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/CharacterLevelStatMultiplierConfig.h"
#include "data/IntCurve.h"
#include "data/formulas/Curves.h"
#include "data/stats/CharacterStats.h"

namespace Havrel {
namespace {

TEST(CharacterStats, MultiplyByTheNearestLevelOfTheDesign) {
    CharacterLevelStatMultiplierConfig config;
    config.LevelStatMultipliers.Set(CharacterStatType::Health,
                                    std::make_shared<std::vector<double>>(std::vector{1.0, 1.1, 1.2}));
    config.LevelStatMultipliers.Set(CharacterStatType::Defense, std::make_shared<std::vector<double>>());

    const auto multiplier = [&](CharacterStatType stat, int level) {
        return GetLevelStatMultiplier(config, stat, level);
    };
    EXPECT_EQ(multiplier(CharacterStatType::Health, -1), 1);
    EXPECT_EQ(multiplier(CharacterStatType::Health, 1), 1.1);
    EXPECT_EQ(multiplier(CharacterStatType::Health, 7), 1.2);
    EXPECT_EQ(multiplier(CharacterStatType::Defense, 1), 1);
    EXPECT_EQ(multiplier(CharacterStatType::Speed, 1), 1);
}

TEST(Curves, SumARangeThatLiesInThem) {
    IntCurve curve;
    curve.Curve = {1, 10, 100};
    EXPECT_EQ(Sum(curve, 0, 2), 11);
    EXPECT_EQ(Sum(curve, 2, 1), 0);
    EXPECT_THROW(Sum(curve, 1, 4), IndexOutOfRangeException);
    EXPECT_THROW(Sum(curve, -1, 1), IndexOutOfRangeException);
}

}  // namespace
}  // namespace Havrel
