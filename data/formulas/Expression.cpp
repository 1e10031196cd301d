/*
 * Runs a formula as a list of steps on a small stack of values and returns the one that is left.
 * The constructor has ExpressionReader fill the steps, numbers and names once, and evaluating only
 * reads them. How operators bind is settled by the order of the steps, and text that couldn't be
 * read has become a step that throws.
 */
#include "data/formulas/Expression.h"

#include <cmath>
#include <fmt/format.h>

#include "data/formulas/ExpressionReader.h"
#include "data/logging/HvLogger.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

double ValueOf(FormulaName name, const FormulaValues& variables) {
    double value = 0;
    if (!variables.TryGet(name, value)) {
        HvLogger::LogError(fmt::format("Key {} could not be found in the variables", name.Text()));
    }
    return value;
}

// Not-a-number passes through both.
double Larger(double left, double right) { return left > right || std::isnan(left) ? left : right; }
double Smaller(double left, double right) { return left < right || std::isnan(left) ? left : right; }

// The bounds may come in either order: between 2 and 5, or 5 and 2, a draw of 0.5 gives 3.5.
double RandomDouble(double from, double to, RandomSource random) {
    return from + (to - from) * random.NextDouble();
}
double RandomInt(double from, double to, RandomSource random) {
    return random.Next(SaturatingCast<int>(from), SaturatingCast<int>(to));
}

}  // namespace

Expression::Expression(std::string_view text) { ExpressionReader(text, *this).Read(); }

double Expression::Evaluate(const FormulaValues& variables, RandomSource random) const {
    // Nothing below checks for overflow. The reader stops at nesting beyond 64, which leaves at
    // most 4 * 65 = 260 values waiting.
    double stack[ExpressionReader::MostWaitingValues];
    double* top = stack;  // where the next value goes

    // 2+3*4*5 arrives as 2 3 4 * + 5 *, so the stack holds 2 3 4, then 2 12, then 14, then 14 5,
    // and at last 70.
    for (const Step step : _steps) {
        switch (step.Does) {
            case Action::Number:
                *top++ = _numbers[step.Operand];
                break;
            case Action::Variable:
                *top++ = ValueOf(_names[step.Operand], variables);
                break;

            case Action::Add:
                // The right operand lies on top. It is popped, and the result overwrites the left
                // one below it.
                --top, top[-1] += *top;
                break;
            case Action::Subtract:
                --top, top[-1] -= *top;
                break;
            case Action::Multiply:
                --top, top[-1] *= *top;
                break;
            case Action::Divide:
                --top, top[-1] /= *top;
                break;
            case Action::Remainder:
                // The result takes the sign of the left operand: -7 and 3 give -1.
                --top, top[-1] = std::fmod(top[-1], *top);
                break;
            case Action::Power:
                --top, top[-1] = std::pow(top[-1], *top);
                break;
            case Action::Larger:
                --top, top[-1] = Larger(top[-1], *top);
                break;
            case Action::Smaller:
                --top, top[-1] = Smaller(top[-1], *top);
                break;
            case Action::RandomDouble:
                --top, top[-1] = RandomDouble(top[-1], *top, random);
                break;
            case Action::RandomInt:
                --top, top[-1] = RandomInt(top[-1], *top, random);
                break;

            case Action::Absolute:
                top[-1] = std::abs(top[-1]);
                break;
            case Action::Ceiling:
                top[-1] = std::ceil(top[-1]);
                break;
            case Action::Floor:
                top[-1] = std::floor(top[-1]);
                break;
            case Action::Round:
                // In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and
                // 3.5 gives 4.
                top[-1] = std::nearbyint(top[-1]);
                break;
            case Action::Negate:
                top[-1] = -top[-1];
                break;

            case Action::UnknownFunction:
                // The steps before this one have run, so random numbers may have been drawn
                // already.
                throw KeyNotFoundException(
                    fmt::format("There is no formula function '{}'.", _names[step.Operand].Text()));
            case Action::MissingValue:
                throw IndexOutOfRangeException("The formula ends where a value should follow.");
            case Action::TooDeep:
                throw InvalidDataException("The formula nests too deeply.");
        }
    }
    return top[-1];
}

}  // namespace Havrel
