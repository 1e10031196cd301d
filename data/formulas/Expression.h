#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "data/formulas/FormulaValues.h"
#include "data/formulas/RandomSource.h"

namespace Havrel {

/// An arithmetic formula of the design data, read once and evaluated as often as needed. Evaluating allocates
/// nothing and may happen on any thread.
///
/// Operators don't bind as in ordinary arithmetic, and every balance value relies on it: an operand waits
/// only while the operator after it binds tighter than the one before it, and once one doesn't, all that wait
/// merge. So a+b*c*d is (a+b*c)*d, 1-2^2*3 is -9 and 2^3^2 is 64.
class Expression {
public:
    explicit Expression(std::string_view text);

    /// A name without a value is reported and counts as 0. What can't be read in the text (a function that
    /// doesn't exist, an end where a value should follow) fails when the evaluation gets there.
    double Evaluate(const FormulaValues& variables, RandomSource random = {}) const;

    /// The variables that it reads.
    const std::vector<FormulaName>& Names() const noexcept { return _names; }

private:
    friend class ExpressionReader;

    enum class Action : std::uint8_t {
        Number,
        Variable,
        Add,
        Subtract,
        Multiply,
        Divide,
        Remainder,
        Power,
        Absolute,
        Ceiling,
        Floor,
        Round,
        Negate,
        Larger,
        Smaller,
        RandomDouble,
        RandomInt,
        UnknownFunction,
        MissingValue,
        TooDeep,
    };

    /// Values wait on a stack: a step takes its operands from there and leaves its result.
    struct Step {
        Action Does;
        std::uint32_t Operand = 0;  // its place among the numbers or the names
    };

    std::vector<Step> _steps;
    std::vector<double> _numbers;
    std::vector<FormulaName> _names;
};

}  // namespace Havrel
