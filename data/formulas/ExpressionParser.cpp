/*
 * Looks formulas up by text in two tables, one for each kind, which are made at first use and
 * never destroyed, so returned references stay valid.
 */
#include "data/formulas/ExpressionParser.h"

#include "data/formulas/ByText.h"

namespace Havrel {

const Expression& ExpressionParser::Read(std::string_view expression) {
    static auto& expressions = *new ByText<Expression>;
    return expressions.Get(expression).second;
}

const ComparisonChain& ExpressionParser::ReadBooleanExpression(std::string_view expression) {
    static auto& chains = *new ByText<ComparisonChain>;
    return chains.Get(expression).second;
}

}  // namespace Havrel
