#include "data/formulas/ExpressionParser.h"

#include "data/formulas/ByText.h"
#include "data/formulas/ComparisonChain.h"

namespace Havrel {

double ExpressionParser::Evaluate(std::string_view expression, const FormulaVariables& variables,
                                  RandomSource random) {
    static auto& expressions = *new ByText<Expression>;
    return expressions.Get(expression).second.Evaluate(variables, random);
}

bool ExpressionParser::EvaluateBooleanExpression(std::string_view expression,
                                                 const FormulaVariables& variables, RandomSource random) {
    static auto& chains = *new ByText<ComparisonChain>;
    return chains.Get(expression).second.Evaluate(variables, random);
}

}  // namespace Havrel
