/*
 * Solves a formula with the battle's own generator and gives the result, with the formula's text,
 * to the logger of the battle's set-up. Both solving methods pass their finished result through
 * Logged, which draws nothing and returns it unchanged.
 */
#include "battle/rules/BattleFormula.h"

#include "battle/rules/BattleState.h"
#include "data/FormulaData.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle/AbstractFormulaLogger.h"

namespace Havrel::Rules {

BattleFormula::BattleFormula(const FormulaData& data) : _formula(data), _text(data.EquationString) {}

BattleFormula::BattleFormula(const DataReference& reference, const IDatabaseService& database)
    : BattleFormula(*GetNeededData<FormulaData>(reference, database)) {}

template <class Result>
Result BattleFormula::Logged(const BattleState& battle, const FormulaValues& values, Result result) const {
    AbstractFormulaLogger* const logger = battle.Setup.FormulaLogger;
    if (!logger) return result;

    // Values that the formula doesn't name are left out. When none is found, as for 2*3, it is
    // logged as a plain calculation.
    FormulaVariables read;
    for (const FormulaName name : _formula.Names()) {
        if (double value = 0; values.TryGet(name, value)) read.Set(name, value);
    }
    read.empty() ? logger->LogCalculation(_text, result) : logger->LogFormula(_text, read, {}, result);
    return result;
}

double BattleFormula::Solve(BattleState& battle, const FormulaValues& values) const {
    return Logged(battle, values, _formula.Solve(values, &battle.Random()));
}

bool BattleFormula::SolveBool(BattleState& battle, const FormulaValues& values) const {
    return Logged(battle, values, _formula.SolveBool(values, &battle.Random()));
}

}  // namespace Havrel::Rules
