#pragma once

#include <initializer_list>
#include <span>
#include <utility>

#include "data/formulas/FormulaVariables.h"

namespace Havrel {

using FormulaValue = std::pair<FormulaName, double>;

/// What a formula may read: a dictionary of variables, or the few that a known formula needs, written on the
/// spot. Refers to them.
///
///     formula.Solve({{BaseStat, 100}, {TierBonus, 1.05}});
class FormulaValues {
public:
    FormulaValues() noexcept = default;
    FormulaValues(const FormulaVariables& variables) noexcept : _variables(&variables) {}
    FormulaValues(std::span<const FormulaValue> values) noexcept : _values(values) {}
    /// For the call that it stands in.
    FormulaValues(std::initializer_list<FormulaValue> values) noexcept
        : FormulaValues(std::span(values.begin(), values.size())) {}

    const double* Find(FormulaName name) const {
        if (_variables) return _variables->Find(name);
        for (const auto& [each, value] : _values) {
            if (each == name) return &value;
        }
        return nullptr;
    }

private:
    const FormulaVariables* _variables = nullptr;
    std::span<const FormulaValue> _values;
};

}  // namespace Havrel
