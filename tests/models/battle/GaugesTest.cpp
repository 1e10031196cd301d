/*
 * Checks the bounded values of characters, in whole numbers and in fractions, and the countdowns
 * to their attacks. Changes to a gauge are held between zero and its maximum and return what
 * really changed, so a caller can tell a full effect from a clipped one. A countdown loses one
 * with each tick until it has elapsed.
 */
#include <gtest/gtest.h>
#include <limits>

#include "models/battle/characters/Countdown.h"
#include "models/battle/characters/DoubleStatModel.h"
#include "models/battle/characters/EnemyWithoutBasicAttackCountdown.h"
#include "models/battle/characters/StatModel.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

TEST(Gauges, TellByHowMuchTheyChanged) {
    // Starts full, which is why the first gain returns 0, while the DoubleStatModel below starts
    // empty.
    StatModel health(10);
    EXPECT_EQ(health.Gain(5), 0);
    EXPECT_EQ(health.Remove(4), 4);
    EXPECT_EQ(health.Gain(5), 4);
    EXPECT_EQ(health.Set(3), -7);
    EXPECT_EQ(health.Missing(), 7);
    EXPECT_FLOAT_EQ(health.FilledRatio(), 0.3F);
    EXPECT_EQ(health.Fill(), 7);
    EXPECT_EQ(health.Remove(15), 10);
    EXPECT_TRUE(health.IsEmpty());

    DoubleStatModel charge(8);
    EXPECT_EQ(charge.Gain(2.5), 2.5);
    EXPECT_EQ(charge.Set(6), 3.5);
    // Lowering the maximum from 8 to 4 cuts the charge from 6 to 4, which Empty then returns as
    // the amount removed.
    charge.SetMax(4);
    EXPECT_TRUE(charge.IsFull());
    EXPECT_EQ(charge.Empty(), 4);
}

TEST(Gauges, AreNeverFullWithoutAMaximum) {
    StatModel armor(0);
    armor.Fill();
    EXPECT_FALSE(armor.IsFull());
    EXPECT_EQ(armor.FilledRatio(), 0);
    // A maximum below zero counts as none, and the current value stays at 0 even when it is set to
    // that negative number.
    armor.SetMax(std::numeric_limits<int>::min());
    armor.Set(armor.Max());
    armor.Fill();
    EXPECT_EQ(armor.Current(), 0);

    DoubleStatModel charge(0);
    EXPECT_EQ(charge.Gain(5), 0);
    EXPECT_FALSE(charge.HasMax());
    EXPECT_FALSE(charge.IsFull());
}

TEST(Gauges, KeepAChargeWhoseMaximumIsGoneForTheNextOne) {
    DoubleStatModel charge(8);
    charge.Gain(6);
    // A maximum of 0 does not cut the charge as a lower positive one would. The 6 is kept but
    // cannot grow until there is a maximum again.
    charge.SetMax(0);
    EXPECT_EQ(charge.Gain(1), 0);
    charge.SetMax(10);
    EXPECT_EQ(charge.Current(), 6);
}

TEST(Gauges, IgnoreWhatIsNoNumber) {
    DoubleStatModel charge(8);
    charge.Gain(6);
    // Comparisons with NaN are false, so limits alone would not stop it, and once stored it would
    // spoil every later sum.
    const double nothing = std::numeric_limits<double>::quiet_NaN();
    EXPECT_EQ(charge.Gain(nothing), 0);
    EXPECT_EQ(charge.Remove(nothing), 0);
    EXPECT_EQ(charge.Set(nothing), 0);
    EXPECT_EQ(charge.Current(), 6);
}

TEST(Gauges, RefuseAmountsBelowZero) {
    GameLoop game;
    RecordedReports reports;
    StatModel health(10, 5);
    // A negative gain is not turned into a removal. It changes nothing, returns 0 and reports
    // which method to call.
    EXPECT_EQ(health.Gain(-1), 0);
    EXPECT_EQ(reports.Take().back(), "!To remove value, call the Remove() method");
    EXPECT_EQ(health.Remove(-1), 0);
    EXPECT_EQ(reports.Take().back(), "!To gain value, call the Gain() method");
    EXPECT_EQ(health.Current(), 5);
}

TEST(Countdowns, ElapseAfterTheirTurns) {
    Countdown countdown(3);
    // The text shows one more than the count, so 3 reads as "4".
    EXPECT_EQ(countdown.DisplayText(), "4");
    countdown.Tick();
    countdown.Tick();
    EXPECT_FALSE(countdown.Elapsed());
    countdown.Tick();
    EXPECT_TRUE(countdown.Elapsed());
    countdown.Reset();
    EXPECT_EQ(countdown.Count(), 3);
}

TEST(Countdowns, NeverHoldBackAnEnemyWithoutBasicAttack) {
    EnemyWithoutBasicAttackCountdown countdown;
    countdown.Tick();
    EXPECT_EQ(countdown.Count(), 2);
    countdown.Set(1);
    countdown.Tick();
    EXPECT_EQ(countdown.Count(), 0);
    EXPECT_TRUE(countdown.Elapsed());
    // Elapsed at 0, it shows no number at all.
    EXPECT_EQ(countdown.DisplayText(), "");
}

}  // namespace
}  // namespace Havrel
