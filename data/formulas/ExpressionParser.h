#pragma once

#include <string_view>

#include "data/formulas/ComparisonChain.h"
#include "data/formulas/Expression.h"

namespace Havrel {

/// Formulas by their text. Each text is read once and kept for good; from then on an evaluation allocates
/// nothing.
class ExpressionParser {
public:
    static const Expression& Read(std::string_view expression);
    static const ComparisonChain& ReadBooleanExpression(std::string_view expression);

    static double Evaluate(std::string_view expression, const FormulaValues& variables,
                           RandomSource random = {}) {
        return Read(expression).Evaluate(variables, random);
    }
    static bool EvaluateBooleanExpression(std::string_view expression, const FormulaValues& variables,
                                          RandomSource random = {}) {
        return ReadBooleanExpression(expression).Evaluate(variables, random);
    }
};

}  // namespace Havrel
