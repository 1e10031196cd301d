#pragma once

#include <concepts>
#include <cstddef>
#include <initializer_list>
#include <span>
#include <utility>

#include "data/formulas/FormulaVariables.h"

namespace Havrel {

using FormulaValue = std::pair<FormulaName, double>;

/// What a formula may read: a dictionary of variables, the few that a known formula needs, written on the
/// spot, or an object whose `TryGet` computes a value when a formula asks for it. Refers to them.
///
///     formula.Solve({{BaseStat, 100}, {TierBonus, 1.05}});
class FormulaValues {
public:
    FormulaValues() noexcept = default;
    FormulaValues(const FormulaVariables& variables) noexcept
        : _source(&variables), _read([](const void* source, std::size_t, FormulaName name, double& value) {
              const double* const found = static_cast<const FormulaVariables*>(source)->Find(name);
              if (found) value = *found;
              return found != nullptr;
          }) {}
    FormulaValues(std::span<const FormulaValue> values) noexcept
        : _source(values.data()), _count(values.size()) {}
    /// For the call that it stands in.
    FormulaValues(std::initializer_list<FormulaValue> values) noexcept
        : FormulaValues(std::span(values.begin(), values.size())) {}

    template <class Source>
    requires requires(const Source& source, FormulaName name, double& value) {
        { source.TryGet(name, value) } -> std::same_as<bool>;
    }
    FormulaValues(const Source& source) noexcept
        : _source(&source), _read([](const void* values, std::size_t, FormulaName name, double& value) {
              return static_cast<const Source*>(values)->TryGet(name, value);
          }) {}

    /// False, and no change, when there is no such value. Returning an `std::optional` makes formulas several
    /// times slower.
    bool TryGet(FormulaName name, double& value) const { return _read(_source, _count, name, value); }

private:
    using Read = bool (*)(const void* source, std::size_t count, FormulaName name, double& value);

    static bool ReadPair(const void* source, std::size_t count, FormulaName name, double& value) {
        for (const auto& [each, itsValue] : std::span(static_cast<const FormulaValue*>(source), count)) {
            if (each == name) return value = itsValue, true;
        }
        return false;
    }

    const void* _source = nullptr;
    std::size_t _count = 0;
    Read _read = &ReadPair;
};

}  // namespace Havrel
