#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "data/formulas/Expression.h"

namespace Havrel {

/// Reads the text of a formula into the steps of its evaluation. It takes any text: an unexpected character
/// belongs to a name, and what stands between a closing parenthesis and the next operator is skipped, commas
/// too. The design data is balanced with what that gives.
class ExpressionReader {
public:
    static constexpr int DeepestNesting = 64;
    /// On each level at most three operands and an earlier argument wait for the next value.
    static constexpr int MostWaitingValues = 4 * (DeepestNesting + 1);

    ExpressionReader(std::string_view text, Expression& expression);

    void Read();

private:
    using Action = Expression::Action;
    class WaitingOperands;

    char ReadSegment();
    void ReadOperand(std::string_view token);
    void ReadGroup(std::string_view token);
    void ReadFunction(std::string_view name);
    char SeekNextOperator();

    bool AtEnd() const noexcept { return _position >= _text.size(); }

    void Emit(Action action, std::size_t operand = 0);
    void EmitNamed(Action action, std::string_view name);
    void Fail(Action failure);

    std::string _text;
    Expression& _expression;
    std::size_t _position = 0;
    int _depth = 0;
};

}  // namespace Havrel
