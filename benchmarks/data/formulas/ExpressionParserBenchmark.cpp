/*
 * Compares three ways to evaluate one formula of ten variables. The first has both the parsed
 * expression and its variables ready, the second writes the variables anew for each evaluation,
 * and the third also starts from the formula's text. The differences show what the preparation
 * costs on top of the arithmetic.
 */
#include <benchmark/benchmark.h>

#include "data/formulas/Expression.h"
#include "data/formulas/ExpressionParser.h"
#include "data/formulas/FormulasParameters.h"

namespace Havrel {
namespace {

// With every variable at 1.5 this is (3.375 + 2.25) * 1.5 + (1.5 + 3.375) = 13.3125.
constexpr std::string_view Formula =
    "(DefensiveBase*DefensiveMult*DodgeMult+OffensiveBase*OffensiveMult)*AbilitiesMult+"
    "(SumGearSlotBonuses+BaseStat*CumulativeLevelMultiplier*TierBonus)";

void Fill(FormulaVariables& variables) {
    using namespace FormulasParameters;
    // These are all the names in the formula. One added there has to be added here and in
    // SolveFormula, too.
    for (const FormulaName name :
         {DefensiveBase, DefensiveMult, DodgeMult, OffensiveBase, OffensiveMult, AbilitiesMult,
          SumGearSlotBonuses, BaseStat, CumulativeLevelMultiplier, TierBonus}) {
        variables.Add(name, 1.5);
    }
}

void EvaluateExpression(benchmark::State& state) {
    // Built outside the loop, so that turning the text into an expression isn't timed.
    const Expression expression(Formula);
    FormulaVariables variables;
    Fill(variables);
    for (auto _ : state)
        benchmark::DoNotOptimize(expression.Evaluate(variables));
}
BENCHMARK(EvaluateExpression);

/// With the few values that a known formula needs, written on the spot.
void SolveFormula(benchmark::State& state) {
    using namespace FormulasParameters;
    const Expression expression(Formula);
    for (auto _ : state) {
        // The list stands inside the loop on purpose: building it is part of what is measured.
        benchmark::DoNotOptimize(expression.Evaluate({{DefensiveBase, 1.5},
                                                      {DefensiveMult, 1.5},
                                                      {DodgeMult, 1.5},
                                                      {OffensiveBase, 1.5},
                                                      {OffensiveMult, 1.5},
                                                      {AbilitiesMult, 1.5},
                                                      {SumGearSlotBonuses, 1.5},
                                                      {BaseStat, 1.5},
                                                      {CumulativeLevelMultiplier, 1.5},
                                                      {TierBonus, 1.5}}));
    }
}
BENCHMARK(SolveFormula);

/// As abilities do it: with variables borrowed for the one evaluation, and the formula found by its text.
void ComputeStat(benchmark::State& state) {
    for (auto _ : state) {
        // Borrowed and filled in each iteration, and let go at its end, so all of that counts
        // besides the evaluation.
        auto variables = FormulaVariablesPool::Get();
        Fill(variables);
        benchmark::DoNotOptimize(ExpressionParser::Evaluate(Formula, variables));
    }
}
BENCHMARK(ComputeStat);

}  // namespace
}  // namespace Havrel
