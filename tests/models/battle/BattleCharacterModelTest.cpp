/*
 * Checks the model of a character in battle: its stats, gauges, formulas and resistances, and when
 * it may act. The fixture keeps one battle with one red hero, and tests change the hero through
 * setters, gauges or status effects and then read the result. Effects are not written into the
 * stats. They are worked out when a stat is asked for, so a later change of a parameter or the
 * removal of an effect shows in the next reading.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/BlockChargeEffect.h"
#include "data/ColorResistanceDownEffect.h"
#include "data/ColorResistanceUpEffect.h"
#include "data/ContextualAttackDownEffect.h"
#include "data/ContextualAttackUpEffect.h"
#include "data/LockdownEffect.h"
#include "data/RaidBossStunEffect.h"
#include "data/StatDownEffect.h"
#include "data/StatUpEffect.h"
#include "data/StunEffect.h"
#include "data/constants/AbilityTags.h"
#include "models/battle/characters/CharacterValues.h"
#include "tests/kit/Allocations.h"
#include "tests/models/kit/SmallBattle.h"

namespace Havrel {
namespace {

using enum CharacterStatType;

class BattleCharacterModelTest : public testing::Test {
protected:
    template <class Record>
    void Change(CharacterStatType stat, std::string formula) {
        // The stat is set before Affect, which takes the record over.
        auto record = SmallBattle::WithFormula<Record>(std::move(formula));
        record.Stat = stat;
        Battle.Affect(Hero, std::move(record));
    }
    // Returns the cast that owns the effect, which a test needs to unregister just this one later.
    template <class Record>
    std::shared_ptr<CastAbility> ChangeResistance(ColorType color, std::string formula) {
        auto record = SmallBattle::WithFormula<Record>(std::move(formula));
        record.ColorResistance = color;
        return Battle.Affect(Hero, std::move(record))->Owner();
    }

    // Declared before Hero, which is a reference to what this battle adds.
    SmallBattle Battle;
    BattleCharacterModel& Hero = Battle.AddHero("hero");  // red, with a speed of 10
};

TEST_F(BattleCharacterModelTest, StartsHealthyAndWithoutCharge) {
    EXPECT_EQ(Hero.Health().Current(), 1125);
    EXPECT_EQ(Hero.Special().Max(), 10);
    EXPECT_TRUE(Hero.Special().IsEmpty());
    EXPECT_EQ(Hero.GetPowerRating(), 3075);

    CharacterData& knight = Battle.RecordOf("knight");
    // Changed before AddHero, so that the new model starts with this armor.
    knight.Stats.Set(Armor, knight.Stats[Block]);
    EXPECT_EQ(Battle.AddHero("knight").Armor().Current(), 12);
}

// The multipliers of three are left out of the rating, which is the same 3075 as for the plain
// hero.
TEST_F(BattleCharacterModelTest, ShowsItsPowerWithoutWhatTheBattleMultiplies) {
    BattleCharacterBuild build = Battle.BuildOf("hero");
    build.Strength.HpMultiplier = build.Strength.AttackMultiplier = build.Strength.DefenseMultiplier = 3;
    EXPECT_EQ(BattleCharacterModel(99, build, false).GetPowerRating(), 3075);
}

TEST_F(BattleCharacterModelTest, GivesFormulasTheValuesThatTheyName) {
    // Gives each stat a value of its own, 100 plus its index, so that a name bound to the wrong
    // stat shows. This comes before the gauges are set, because true also refills them and would
    // overwrite the 6 and the 5.
    for (int stat = 0; stat < CharacterStatCount; ++stat)
        Hero.SetUnmodifiedStat(static_cast<CharacterStatType>(stat), 100 + stat, true);
    Hero.SetCharacterLevel(9);
    Hero.SetAbilitiesLevel(8, 7);
    Hero.Health().Set(6);
    Hero.Armor().Set(5);
    Hero.Special().Set(4);
    // The first tag that says positive or negative decides. Positive before negative is the one
    // buff; negative twice, and an unrelated tag before negative, are the two debuffs.
    for (const auto tag :
         {AbilityTags::PositiveHash, AbilityTags::NegativeHash, AbilityTags::NegativeHash + 1})
        Battle.Affect(Hero, SmallBattle::WithTags<StunEffect>({tag, AbilityTags::NegativeHash}));

    const auto of = [](CharacterStatType stat) { return 100 + static_cast<int>(stat); };
    const std::pair<const char*, int> values[] = {
        {"level", 9},
        {"passive", 7},
        {"health", 6},
        {"health.max", of(Health)},
        {"armor", 5},
        {"armor.max", of(Armor)},
        {"charge", 4},
        {"charge.max", of(Speed)},
        {"buffcount", 1},
        {"debuffcount", 2},
        {"attack.main.base", of(RedAttack)},
        {"attack.blue.base", of(BlueAttack)},
        {"attack.red.base", of(RedAttack)},
        {"attack.green.base", of(GreenAttack)},
        {"attack.purple.base", of(PurpleAttack)},
        {"attack.yellow.base", of(YellowAttack)},
        {"defense.base", of(Defense)},
        {"speed.base", of(Speed)},
        {"critical.base", of(Critical)},
        {"critical.damage.base", of(CriticalDamage)},
        {"accuracy.base", of(Accuracy)},
        {"dodge.base", of(Dodge)},
        {"block.base", of(Block)},
        {"block.amount.base", of(BlockAmount)},
    };
    for (const auto& [name, expected] : values) {
        // Starts at a value that no name is expected to have, so a result left unset is noticed.
        double value = -1;
        EXPECT_TRUE(CharacterValues(Hero).TryGet(name, value)) << name;
        EXPECT_EQ(value, expected) << name;
    }
}

// Ups and downs are added to the base and the fraction is dropped from the total, not from each
// effect. Speed is the charge that a power move needs, so there an up subtracts: 10 - 2 = 8, then
// 8 + 3 = 11.
TEST_F(BattleCharacterModelTest, LetsStatusEffectsChangeItsStats) {
    Change<StatUpEffect>(Defense, "level*2+0.9");
    Change<StatDownEffect>(Defense, "caster.defense.base/10");
    EXPECT_EQ(Hero.GetStat(Defense), 92);  // 100 + 2.9 - 10, without the fraction
    EXPECT_EQ(Hero.GetUnmodifiedStat(Defense), 100);

    // The less charge a power move takes, the faster it is.
    Change<StatUpEffect>(Speed, "2");
    EXPECT_EQ(Hero.GetStat(Speed), 8);
    Change<StatDownEffect>(Speed, "3");
    EXPECT_EQ(Hero.GetStat(Speed), 11);

    // Adds the base of the main attack once more, which doubles red to 262; the 60 then go off.
    Battle.Affect(Hero, SmallBattle::WithFormula<ContextualAttackUpEffect>("target.attack.main.base"));
    EXPECT_EQ(Hero.GetAttackStat(ColorType::Red), 262);
    Battle.Affect(Hero, SmallBattle::WithFormula<ContextualAttackDownEffect>("60"));
    EXPECT_EQ(Hero.GetAttackStat(ColorType::Red), 202);
    EXPECT_EQ(Hero.GetAttackStat(ColorType::Blue), 25);
    EXPECT_EQ(Hero.GetAttackStat(ColorType::NoColor), 0);
}

// The formula gives 100 * 0.5 on top of 100, and after the override 100 * 1, without a new effect.
// An override works only for a name that the cast already has, and the parameters can be populated
// only once.
TEST_F(BattleCharacterModelTest, ReadsTheParametersOfTheCastInItsFormulas) {
    const auto cast = Battle.Cast(Hero, Hero);
    cast->PopulateParameters({{"AbilityPower", 0.5}, {"armor", 1}});
    auto power = SmallBattle::WithFormula<StatUpEffect>("defense.base*AbilityPower");
    power.Stat = Defense;
    Battle.Affect(cast, power);
    EXPECT_EQ(Hero.GetStat(Defense), 150);
    EXPECT_TRUE(cast->TryOverrideParameterValue("AbilityPower", 1));
    EXPECT_FALSE(cast->TryOverrideParameterValue("Luck", 1));
    EXPECT_EQ(Hero.GetStat(Defense), 200);
    EXPECT_THROW(cast->PopulateParameters({{"AbilityPower", 2}}), ArgumentException);

    // Which of both is meant?
    auto unclear = SmallBattle::WithFormula<StatUpEffect>("armor");
    unclear.Stat = Health;
    // The name is both a parameter and a value of the character. Affect still takes the formula;
    // the exception comes when the stat is read.
    Battle.Affect(cast, unclear);
    EXPECT_THROW(Hero.GetStat(Health), ArgumentException);
}

// The multiplier starts from the design's value, or from 1 if there is none. A down adds to it and
// an up subtracts: 1 + 0.25 - 0.75 = 0.5. Another 2 would make it negative, so it stops at 0.
// Without any effect on the color there is no value at all.
TEST_F(BattleCharacterModelTest, LosesProtectionWithItsResistance) {
    EXPECT_EQ(Hero.GetModifiedColorResistanceMultiplier(ColorType::Blue), std::nullopt);

    // A colour that the design says nothing of hits as it is.
    const auto weakening = ChangeResistance<ColorResistanceDownEffect>(ColorType::Blue, "0.25");
    EXPECT_EQ(Hero.GetModifiedColorResistanceMultiplier(ColorType::Blue), 1.25);
    ChangeResistance<ColorResistanceUpEffect>(ColorType::Blue, "0.75");
    EXPECT_EQ(Hero.GetModifiedColorResistanceMultiplier(ColorType::Blue), 0.5);
    ChangeResistance<ColorResistanceUpEffect>(ColorType::Blue, "2");
    EXPECT_EQ(Hero.GetModifiedColorResistanceMultiplier(ColorType::Blue), 0);

    // What the design says counts from the first effect on.
    Battle.RecordOf("hero").ColorResistances.Set(ColorType::Green, 0.8);
    EXPECT_EQ(Hero.GetModifiedColorResistanceMultiplier(ColorType::Green), std::nullopt);
    const auto passing = ChangeResistance<ColorResistanceUpEffect>(ColorType::Green, "0.1");
    EXPECT_NEAR(*Hero.GetModifiedColorResistanceMultiplier(ColorType::Green), 0.7, 1e-9);
    // Removing the one effect leaves the design's 0.8, not nullopt as before it. Only Clear brings
    // back the state without a value.
    Hero.StatusEffectsModel().UnregisterEffects(*passing);
    EXPECT_EQ(Hero.GetModifiedColorResistanceMultiplier(ColorType::Green), 0.8);
    Hero.StatusEffectsModel().Clear();
    EXPECT_EQ(Hero.GetModifiedColorResistanceMultiplier(ColorType::Green), std::nullopt);
}

// The hero is fully charged first, so that each obstacle is the only reason to refuse. The check
// after Undo makes sure that nothing of it is left for the next one. The slower power move needs
// 20 charge, of which the hero has 10, and going back to 10 makes the gauge full again.
TEST_F(BattleCharacterModelTest, CastsOnlyWhenNothingStandsInTheWay) {
    EXPECT_FALSE(Hero.CanUseAbility());
    Hero.Special().Fill();
    EXPECT_TRUE(Hero.CanUseAbility());
    EXPECT_TRUE(Hero.IsAvailableToSynergize());

    const struct {
        const char* What;
        std::function<void()> Do;
        std::function<void()> Undo;
    } obstacles[] = {
        {"a stun", [&] { Battle.Affect(Hero, StunEffect()); }, [&] { Hero.StatusEffectsModel().Clear(); }},
        {"the stun of a boss", [&] { Battle.Affect(Hero, RaidBossStunEffect()); },
         [&] { Hero.StatusEffectsModel().Clear(); }},
        {"a lockdown", [&] { Battle.Affect(Hero, LockdownEffect()); },
         [&] { Hero.StatusEffectsModel().Clear(); }},
        {"its end", [&] { Hero.Health().Empty(); }, [&] { Hero.Health().Fill(); }},
        {"another body", [&] { Hero.IsTransformed = true; }, [&] { Hero.IsTransformed = false; }},
        {"a change of body", [&] { Hero.IsTransforming = true; }, [&] { Hero.IsTransforming = false; }},
        {"a slower power move", [&] { Hero.SetUnmodifiedStat(Speed, 20, false); },
         [&] { Hero.SetUnmodifiedStat(Speed, 10, false); }},
    };
    for (const auto& obstacle : obstacles) {
        obstacle.Do();
        EXPECT_FALSE(Hero.CanUseAbility()) << obstacle.What;
        obstacle.Undo();
        EXPECT_TRUE(Hero.CanUseAbility()) << obstacle.What;
    }
}

// The result is the charge really gained. The block is lifted before the health is emptied, so
// each refusal has one cause. At the end 4 of 10 are there, and of 40 only 6 fit.
TEST_F(BattleCharacterModelTest, GainsChargeUnlessSomethingBlocksIt) {
    EXPECT_EQ(Hero.TryGainSpecial(4), 4);
    const auto block = Battle.Affect(Hero, BlockChargeEffect());
    EXPECT_EQ(Hero.TryGainSpecial(4), 0);
    Hero.StatusEffectsModel().UnregisterEffects(*block->Owner());
    Hero.Health().Empty();
    EXPECT_EQ(Hero.TryGainSpecial(4), 0);
    Hero.Health().Fill();
    EXPECT_EQ(Hero.TryGainSpecial(40), 6);
}

// The last argument decides whether the gauge is refilled. With false a lower maximum cuts the
// charge from 6 to 4, and a higher one leaves the health at 100. With true the gauge goes to the
// new maximum. Armor starts empty and stays so until it is refilled.
TEST_F(BattleCharacterModelTest, FitsItsGaugesToNewStats) {
    Hero.Special().Gain(6);
    Hero.SetUnmodifiedStat(Speed, 4, false);
    EXPECT_EQ(Hero.Special().Current(), 4);

    Hero.Health().Set(100);
    Hero.SetUnmodifiedStat(Health, 2000, false);
    EXPECT_EQ(Hero.Health().Current(), 100);
    Hero.SetUnmodifiedStat(Health, 3000, true);
    EXPECT_EQ(Hero.Health().Current(), 3000);

    Hero.SetUnmodifiedStat(Armor, 50, false);
    EXPECT_TRUE(Hero.Armor().IsEmpty());
    Hero.SetUnmodifiedStat(Armor, 60, true);
    EXPECT_EQ(Hero.Armor().Current(), 60);
    EXPECT_EQ(Hero.Health().Max(), 3000);
}

// All five colors are cleared in the record before the enemy is made from it; the hero shows the
// opposite case.
TEST_F(BattleCharacterModelTest, CannotAttackWithoutAnyAttack) {
    auto& pacifist = Battle.RecordOf("pacifist");
    for (const auto stat : {BlueAttack, RedAttack, GreenAttack, YellowAttack, PurpleAttack})
        pacifist.Stats.Set(stat, nullptr);
    EXPECT_TRUE(Hero.CanPerformAttack());
    EXPECT_FALSE(Battle.AddEnemy("pacifist").CanPerformAttack());
}

// Build keeps the ability level that was set, 7, but not the lost health, the defense of 1 or the
// effect: the new model is healthy and has the defense of 100 again.
TEST_F(BattleCharacterModelTest, IsMadeAnewFromWhatItWasMadeOf) {
    Hero.SetAbilitiesLevel(7, -1);
    Hero.Health().Remove(1000);
    Hero.SetUnmodifiedStat(Defense, 1, true);
    Change<StatDownEffect>(Defense, "5");

    const BattleCharacterModel again(99, Hero.Build(), Hero.IsOnPlayerTeam());
    EXPECT_FALSE(again == Hero);
    EXPECT_EQ(again.Data(), Hero.Data());
    EXPECT_EQ(again.PowerMoveAbilityLevel(), 7);
    EXPECT_EQ(again.PassiveAbilityLevel(), 0);
    EXPECT_TRUE(again.Health().IsFull());
    EXPECT_EQ(again.GetStat(Defense), 100);
}

TEST_F(BattleCharacterModelTest, AllocatesNothingToKnowItsStats) {
    Change<StatUpEffect>(Defense, "health.max*0.01+buffcount+rand(0,1)");
    ChangeResistance<ColorResistanceUpEffect>(ColorType::Blue, "level/10");
    // Reads a stat, a resistance and the readiness to cast, so the formulas of both effects are
    // evaluated. The resistance has a value to dereference because of the effect on blue.
    const auto ask = [&] {
        return Hero.GetStat(Defense) + *Hero.GetModifiedColorResistanceMultiplier(ColorType::Blue) +
               Hero.CanUseAbility();
    };
    // The first call may allocate, for instance to prepare something once; only the second one is
    // counted.
    ask();
    const std::size_t before = AllocationCount();
    ask();
    EXPECT_EQ(AllocationCount(), before);
}

}  // namespace
}  // namespace Havrel
