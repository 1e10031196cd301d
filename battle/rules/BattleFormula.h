#pragma once

#include <string>

#include "data/formulas/Formula.h"

namespace Havrel::Rules {

struct BattleState;

/// A formula as a battle solves it: it draws from the board's generator, and the battle's logger hears of it.
class BattleFormula {
public:
    explicit BattleFormula(const FormulaData& data);
    /// Fails when there is no such record.
    BattleFormula(const DataReference& reference, const IDatabaseService& database);

    double Solve(BattleState& battle, const FormulaValues& values) const;
    bool SolveBool(BattleState& battle, const FormulaValues& values) const;

    /// For those who bring a generator of their own.
    const Formula& Plain() const noexcept { return _formula; }

private:
    template <class Result>
    Result Logged(const BattleState& battle, const FormulaValues& values, Result result) const;

    Formula _formula;
    std::string _text;
};

}  // namespace Havrel::Rules
