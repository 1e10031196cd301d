#pragma once

#include <memory>
#include <vector>

#include "data/formulas/FormulaValues.h"
#include "data/formulas/RandomSource.h"

namespace Havrel {

class ComparisonChain;
class Expression;
class IDatabaseService;
struct DataReference;
struct FormulaData;
struct FormulaRef;

/// A formula of the design data, ready to be solved. Making one looks the text up among those read before, so
/// keep it where a formula is solved often.
class Formula {
public:
    explicit Formula(const FormulaData& data);
    /// Fails when there is no such record.
    Formula(const DataReference& reference, const IDatabaseService& database);

    /// Reports a formula that is true or false, and gives 0.
    double Solve(const FormulaValues& variables, RandomSource random = {}) const;
    /// Reports a formula that is a number, and gives false.
    bool SolveBool(const FormulaValues& variables, RandomSource random = {}) const;

    bool IsBoolean() const noexcept { return _comparisons; }
    /// The variables that it reads. One may come several times.
    std::vector<FormulaName> Names() const;

private:
    // One of them.
    const Expression* _expression = nullptr;
    const ComparisonChain* _comparisons = nullptr;
};

/// The formula that stands in the record, or the one that it refers to; null without either.
std::shared_ptr<const FormulaData> GetFormula(const FormulaRef& formula, const IDatabaseService& database);

double Solve(const FormulaData& formula, const FormulaValues& variables, RandomSource random = {});
bool SolveBool(const FormulaData& formula, const FormulaValues& variables, RandomSource random = {});

}  // namespace Havrel
