/*
 * Pins the generator to recorded draws, because a seed must go on giving the same sequence. Beyond
 * the values, the tests check how many steps each kind of draw takes, since one step more or less
 * would shift every later result. Generators can be copied and compared, so a copy of the same
 * state serves as the measure for the helpers that shuffle, select and pick.
 */
#include <gmock/gmock.h>
#include <limits>
#include <vector>

#include "core/errors/Errors.h"
#include "support/random/GetRandomlySelected.h"
#include "support/random/PickOneFromWeightedList.h"
#include "support/random/Random.h"
#include "support/random/Shuffle.h"

namespace Ovrin {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

constexpr std::int32_t Lowest = std::numeric_limits<std::int32_t>::min();
constexpr std::int32_t Highest = std::numeric_limits<std::int32_t>::max();

TEST(Random, GivesTheRecordedDraws) {
    // The sign of the seed makes no difference.
    for (const std::int32_t seed : {12345, -12345}) {
        Random random(seed);
        EXPECT_THAT((std::vector{random.Next(), random.Next(), random.Next()}),
                    ElementsAre(143337951, 150666398, 1663795458));
    }

    Random random(12345);
    std::vector<int> draws(10);
    // Draws are scaled, not reduced by remainder: 143337951 / 2147483647 * 100 is about 6.67,
    // which gives 6.
    for (int& draw : draws)
        draw = random.Next(100);
    EXPECT_THAT(draws, ElementsAre(6, 7, 77, 51, 79, 82, 16, 73, 26, 50));

    // Starts again from the seed, so the shuffle does not depend on the ten draws above.
    random = Random(12345);
    std::vector list{1, 2, 3, 4, 5, 6, 7};
    Shuffle(list, random);
    EXPECT_THAT(list, ElementsAre(6, 2, 5, 3, 4, 7, 1));
}

TEST(Random, EverySeedStaysWithinRange) {
    // The lowest value has no positive counterpart in 32 bits, so it counts as the highest.
    EXPECT_EQ(Random(Lowest), Random(Highest));
    for (const std::int32_t seed : {0, 1, 161803398, 161803399, 1985680250, Highest - 1, Highest}) {
        Random random(seed);
        for (int i = 0; i < 200; ++i) {
            const std::int32_t value = random.Next();
            // The highest value itself is excluded.
            ASSERT_TRUE(value >= 0 && value < Highest) << value << " from seed " << seed;
        }
    }
}

TEST(Random, EachDrawTakesItsOwnNumberOfSteps) {
    struct Case {
        const char* Draw;
        // The number of plain Next() calls that leave the generator in the same state. A range
        // wider than 32 signed bits takes two, NextBytes one for each byte, and a refused argument
        // none.
        int Steps;
        void (*Run)(Random&);
    };
    const Case cases[] = {
        {"Next(0)", 1, [](Random& random) { EXPECT_EQ(random.Next(0), 0); }},
        {"Next(5, 5)", 1, [](Random& random) { EXPECT_EQ(random.Next(5, 5), 5); }},
        {"Next(0, highest)", 1, [](Random& random) { random.Next(0, Highest); }},
        {"Next(lowest, highest)", 2, [](Random& random) { random.Next(Lowest, Highest); }},
        {"NextBytes of 3", 3,
         [](Random& random) {
             std::byte buffer[3];
             random.NextBytes(buffer);
         }},
        {"Next(-1)", 0, [](Random& random) { EXPECT_THROW(random.Next(-1), ArgumentOutOfRangeException); }},
        {"Next(2, 1)", 0,
         [](Random& random) { EXPECT_THROW(random.Next(2, 1), ArgumentOutOfRangeException); }},
        {"GetRandomlySelected, all", 0,
         [](Random& random) {
             // Asking for as many items as there are returns them in order without drawing.
             EXPECT_THAT(GetRandomlySelected(std::vector{4, 5, 6}, random, 3, true), ElementsAre(4, 5, 6));
         }},
        {"Shuffle of 1", 0,
         [](Random& random) {
             std::vector list{1};
             Shuffle(list, random);
         }},
    };
    for (const Case& each : cases) {
        Random random(7);
        Random expected = random;
        each.Run(random);
        for (int i = 0; i < each.Steps; ++i)
            expected.Next();
        // Compares the whole state and not just the next number.
        EXPECT_EQ(random, expected) << each.Draw;
    }
}

TEST(Random, GoesOnFromAStateThatWasRead) {
    Random random(99);
    for (int i = 0; i < 70; ++i)
        random.Next();
    // The two indices and the array are the complete state, so the restored generator continues
    // with the same number.
    Random restored(random.Inext(), random.Inextp(), random.GetSeedArray());
    EXPECT_EQ(restored.Next(), random.Next());
    EXPECT_THROW(Random(56, 0, random.GetSeedArray()), ArgumentOutOfRangeException);
}

TEST(GetRandomlySelected, EndsWhenNothingDifferentIsLeft) {
    Random random(5);
    // Nine different items are asked for but only 4 and 5 exist, so the selection must stop at two
    // instead of drawing forever.
    for (int i = 0; i < 20; ++i)
        EXPECT_THAT(GetRandomlySelected(std::vector{4, 5, 4}, random, 9, true), UnorderedElementsAre(4, 5));
    // Without the demand for different items, one may be picked repeatedly until the count is
    // reached.
    EXPECT_THAT(GetRandomlySelected(std::vector{4}, random, 3, false), ElementsAre(4, 4, 4));
    EXPECT_THAT(GetRandomlySelected(std::vector<int>(), random, 1, true), ElementsAre());
    EXPECT_THAT(GetRandomlySelected(std::vector{4, 5}, random, -1, false), ElementsAre());
}

TEST(Random, PicksItemsByTheirWeight) {
    struct Item {
        char Name;
        int Weight;
    };
    const std::vector<Item> items{{'a', 1}, {'b', 0}, {'c', 3}};
    // draws starts from the same state and replays the single draw that each pick takes.
    Random random(12345), draws = random;
    std::string picked, expected;
    for (int i = 0; i < 20; ++i) {
        picked += PickOneFromWeightedList(
                      items, [](const Item& item) { return item.Weight; }, random)
                      ->Name;
        // The weights add up to 4: draw 0 falls to a, draws 1 to 3 to c, and b with weight 0 is
        // never picked.
        expected += draws.Next(4) == 0 ? 'a' : 'c';
    }
    EXPECT_EQ(picked, expected);
    // An empty list gives a null pointer, so callers must check before they use the result.
    EXPECT_EQ(PickOneFromWeightedList(
                  std::vector<int>(), [](int weight) { return weight; }, random),
              nullptr);
}

}  // namespace
}  // namespace Ovrin
