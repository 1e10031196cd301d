#pragma once

#include <string_view>
#include <vector>

#include "data/formulas/Expression.h"

namespace Havrel {

/// A formula that is true or false: `a < b <= c` holds when both comparisons do, and a text without any
/// always holds. There is no test for equality.
class ComparisonChain {
public:
    explicit ComparisonChain(std::string_view text);

    /// Evaluates all comparisons, also once one has failed, and both operands for each: a seeded battle
    /// counts on the random numbers that this draws.
    bool Evaluate(const FormulaValues& variables, RandomSource random = {}) const;

    const std::vector<Expression>& Operands() const noexcept { return _operands; }

private:
    enum class Comparison { LessOrEqual, GreaterOrEqual, Less, Greater };

    std::vector<Expression> _operands;
    std::vector<Comparison> _comparisons;  // each between the operand at its place and the next
};

}  // namespace Havrel
