#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "serialization/records/RecordType.h"
#include "tests/serialization/Samples.h"

namespace Sample {
namespace {

using namespace Ovrin;

std::shared_ptr<const Strike> MakeStrike(double force) {
    auto strike = std::make_shared<Strike>();
    strike->Force = force;
    return strike;
}

Hero MakeHero() {
    Hero hero;
    hero.Name = "Ann";
    hero.Main = MakeStrike(2);
    hero.Others = {MakeStrike(3)};
    hero.Debts = {{Link("b"), 1}, {Link("c"), -1}};
    return hero;
}

TEST(Records, CompareByContent) {
    const Hero hero = MakeHero();
    Hero other = MakeHero();
    EXPECT_EQ(hero, other);
    EXPECT_EQ(hero.GetHashCode(), other.GetHashCode());

    other.Debts = {{Link("c"), -1}, {Link("b"), 1}};
    EXPECT_EQ(hero, other);
    EXPECT_EQ(hero.GetHashCode(), other.GetHashCode());

    other.Others = {MakeStrike(4)};
    EXPECT_NE(hero, other);
    EXPECT_NE(*hero.Main, Shot());

    // What changes in place is equal to itself only, and so is a list inside a map.
    other = hero;
    other.Bag = std::make_shared<Sample::Bag>();
    Hero third = other;
    EXPECT_EQ(third, other);
    third.Bag = std::make_shared<Sample::Bag>();
    EXPECT_NE(third, other);
    third = other = hero;
    third.Moves.Add(1, std::make_shared<std::vector<bool>>());
    other.Moves.Add(1, std::make_shared<std::vector<bool>>());
    EXPECT_NE(third, other);
}

TEST(Records, HashFieldByField) {
    EXPECT_EQ(MakeStrike(0)->GetHashCode(), (17 * 23 + 1) * 23);
    EXPECT_EQ(Rest().GetHashCode(), 0);
}

}  // namespace
}  // namespace Sample
