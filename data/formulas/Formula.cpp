/*
 * Ties a formula record to its parsed form, which is either an arithmetic expression or a chain of
 * comparisons. The constructor picks one by the record's type, and solving forwards to it. Asking
 * for the other kind is logged, not thrown, and yields 0 or false.
 */
#include "data/formulas/Formula.h"

#include "core/errors/Errors.h"
#include "data/FormulaData.h"
#include "data/FormulaRef.h"
#include "data/database/DataExtensionMethods.h"
#include "data/formulas/ExpressionParser.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

// Sets exactly one of the two pointers. Each type other than Double is read as a comparison.
Formula::Formula(const FormulaData& data) {
    if (data.Type == FormulaType::Double) {
        _expression = &ExpressionParser::Read(data.EquationString);
    } else {
        _comparisons = &ExpressionParser::ReadBooleanExpression(data.EquationString);
    }
}

// The record is needed only during construction, since the pointers lead into the parser's tables
// and not into it.
Formula::Formula(const DataReference& reference, const IDatabaseService& database)
    : Formula(*GetNeededData<FormulaData>(reference, database)) {}

double Formula::Solve(const FormulaValues& variables, RandomSource random) const {
    if (_expression) return _expression->Evaluate(variables, random);
    HvLogger::LogException(Exception("Trying to solve an expression equation with a boolean equation"));
    return 0;
}

bool Formula::SolveBool(const FormulaValues& variables, RandomSource random) const {
    if (_comparisons) return _comparisons->Evaluate(variables, random);
    HvLogger::LogException(Exception("Trying to solve a boolean equation with an expression equation"));
    return false;
}

std::vector<FormulaName> Formula::Names() const {
    if (_expression) return _expression->Names();
    std::vector<FormulaName> names;
    // No null check is needed here: without an expression, the constructor has set the
    // comparisons.
    for (const Expression& operand : _comparisons->Operands())
        names.insert(names.end(), operand.Names().begin(), operand.Names().end());
    return names;
}

std::shared_ptr<const FormulaData> GetFormula(const FormulaRef& formula, const IDatabaseService& database) {
    // A formula standing in the record wins, and the reference is then not looked up.
    return formula.Formula ? formula.Formula : GetData<FormulaData>(formula.Reference, database);
}

double Solve(const FormulaData& formula, const FormulaValues& variables, RandomSource random) {
    return Formula(formula).Solve(variables, random);
}

bool SolveBool(const FormulaData& formula, const FormulaValues& variables, RandomSource random) {
    return Formula(formula).SolveBool(variables, random);
}

}  // namespace Havrel
