#include <gmock/gmock.h>

#include "models/characters/CharacterDataWrapper.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

using enum CharacterStatType;

class CharacterDataWrapperTest : public testing::Test {
protected:
    CharacterDataWrapper Wrap(std::string_view uid) const {
        return {Design.Database.Get<CharacterData>(uid), Design.Database};
    }

    SmallDesign Design;
    CharacterData& Hero = Design.AddHero("hero");
};

TEST_F(CharacterDataWrapperTest, ComputesStatsAndPowerOfALevelAndItsGear) {
    const CharacterDataWrapper hero = Wrap("hero");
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
    EXPECT_EQ(hero.GetPowerRating({1, 7, 5, 1}, {}), 4613);
    EXPECT_EQ(hero.GetPowerRating({3, 7, 5, 2}, {true}), 7894);
}

}  // namespace
}  // namespace Havrel
