#pragma once

#include <string_view>

#include "data/formulas/FormulaVariables.h"
#include "data/formulas/RandomSource.h"

namespace Havrel {

/// Evaluates formulas by their text. Each text is read once; from then on an evaluation allocates nothing.
class ExpressionParser {
public:
    static double Evaluate(std::string_view expression, const FormulaVariables& variables,
                           RandomSource random = {});
    static bool EvaluateBooleanExpression(std::string_view expression, const FormulaVariables& variables,
                                          RandomSource random = {});
};

}  // namespace Havrel
