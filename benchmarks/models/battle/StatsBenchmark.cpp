/*
 * Times what a battle asks of a character under many status effects: a stat that two effects
 * change, one that none of them names, and a color resistance. The last benchmark makes a new
 * character from the build of that one. Each has its own character, set up before the clock
 * starts.
 */
#include <benchmark/benchmark.h>

#include "data/ColorResistanceUpEffect.h"
#include "data/StatDownEffect.h"
#include "data/StatUpEffect.h"
#include "data/TauntEffect.h"
#include "data/constants/AbilityTags.h"
#include "tests/models/kit/SmallBattle.h"

namespace Havrel {
namespace {

/// A character in the thick of a battle: of its eight status effects, two concern each stat that is asked
/// for.
struct Veteran {
    Veteran() {
        Change<StatUpEffect>("defense.base*AbilityPower+level").Stat = CharacterStatType::Defense;
        // At full health this formula gives 1 * 10 = 10, and at half health 5.
        Change<StatDownEffect>("health/health.max*10").Stat = CharacterStatType::Defense;
        Change<ColorResistanceUpEffect>("AbilityPower").ColorResistance = ColorType::Blue;
        Change<ColorResistanceUpEffect>("buffcount*0.05").ColorResistance = ColorType::Blue;
        // Four effects that name no stat, each with its own tag. They make the list longer for a
        // search that has to pass over them.
        for (int i = 0; i < 4; ++i)
            Battle.Affect(Hero, SmallBattle::WithTags<TauntEffect>({AbilityTags::PositiveHash, i}));
    }

    template <class Record>
    Record& Change(std::string formula) {
        // The hero is both caster and target. The parameters go into the cast before the effect is
        // made from it, as the formulas read them by name.
        const auto cast = Battle.Cast(Hero, Hero);
        cast->PopulateParameters({{"AbilityPower", 0.5}, {"ability.level", 3}, {"caster.level", 40}});
        const auto effect = Battle.Affect(cast, SmallBattle::WithFormula<Record>(std::move(formula)));
        // The caller names the stat only after the effect is on the hero, so it needs the effect's
        // own record, and one that it can write to.
        return const_cast<Record&>(*effect->template DataAs<Record>());
    }

    SmallBattle Battle;
    // It refers to a character inside Battle, so Battle must be declared first.
    BattleCharacterModel& Hero = Battle.AddHero("hero");
};

void GetStat(benchmark::State& state) {
    const Veteran veteran;
    for (auto _ : state)
        benchmark::DoNotOptimize(veteran.Hero.GetStat(CharacterStatType::Defense));
}
BENCHMARK(GetStat);

void GetStatThatNothingConcerns(benchmark::State& state) {
    const Veteran veteran;
    for (auto _ : state)
        benchmark::DoNotOptimize(veteran.Hero.GetStat(CharacterStatType::Dodge));
}
BENCHMARK(GetStatThatNothingConcerns);

void GetColorResistance(benchmark::State& state) {
    const Veteran veteran;
    for (auto _ : state)
        benchmark::DoNotOptimize(veteran.Hero.GetModifiedColorResistanceMultiplier(ColorType::Blue));
}
BENCHMARK(GetColorResistance);

void MakeCharacter(benchmark::State& state) {
    const Veteran veteran;
    const BattleCharacterBuild build = veteran.Hero.Build();
    // Making and destroying the character are both in the time. Reading its health keeps the work
    // from being left out.
    for (auto _ : state)
        benchmark::DoNotOptimize(BattleCharacterModel(1, build, true).Health().Max());
}
BENCHMARK(MakeCharacter);

}  // namespace
}  // namespace Havrel
