/*
 * Checks how records compare, hash and validate themselves when they are built in code and not
 * read from a text. MakeHero builds a new but equal hero on each call, so a test can change one
 * part and see whether equality follows. No types are registered, as nothing is looked up by name.
 */
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "serialization/records/FieldChecks.h"
#include "serialization/records/RecordType.h"
#include "tests/serialization/kit/Samples.h"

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

    // The order of a map's entries counts neither for equality nor for the hash.
    other.Debts = {{Link("c"), -1}, {Link("b"), 1}};
    EXPECT_EQ(hero, other);
    EXPECT_EQ(hero.GetHashCode(), other.GetHashCode());

    other.Others = {MakeStrike(4)};
    EXPECT_NE(hero, other);
    other.Others = {MakeStrike(3), MakeStrike(3)};
    EXPECT_NE(hero, other);
    other.Others = hero.Others;
    other.Debts.Add(Link("d"), 0);
    EXPECT_NE(hero, other);
    EXPECT_NE(*hero.Main, Shot());

    // What changes in place is equal to itself only, and so is a list inside a map.
    other = hero;
    other.Bag = std::make_shared<Sample::Bag>();
    // The copy shares the bag with its source, so the two stay equal until it gets a bag of its
    // own.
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
    // The hash starts at 17 and takes in each field as hash * 23 + field: first the default level
    // 1, then the force 0.
    EXPECT_EQ(MakeStrike(0)->GetHashCode(), (17 * 23 + 1) * 23);
    EXPECT_EQ(Rest().GetHashCode(), 0);

    Bag bag;  // may change while it is in a set
    // A hash that followed the content would make the bag impossible to find in its set after a
    // change.
    const std::int32_t hash = bag.GetHashCode();
    bag.Amounts.Add("gold", 1);
    EXPECT_EQ(bag.GetHashCode(), hash);
}

TEST(Records, AreCheckedWhenFilledByHand) {
    Hero hero = MakeHero();
    // An exception here would fail the test, so this shows that the untouched hero passes.
    CheckRecord(hero);
    hero.Main.reset();
    EXPECT_THROW(CheckRecord(hero), ArgumentNullException);
    hero = MakeHero();
    hero.Title = " ";
    EXPECT_THROW(CheckRecord(hero), ArgumentOutOfRangeException);

    for (const char* text : {"a", "a1b"})
        EXPECT_TRUE(Identifier(text)) << text;
    for (const char* text : {"", "1a", "aB", "a-b"})
        EXPECT_FALSE(Identifier(text)) << text;
}

}  // namespace
}  // namespace Sample
