/*
 * Finds a member of an enumeration by number, id or key and returns a reference into the array
 * that `_values` views, or throws KeyNotFoundException with the value and the enumeration's name.
 */
#include "serialization/records/EnumType.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"

namespace Ovrin {

const EnumValue& EnumType::GetValue(std::uint32_t value) const {
    // The constructor has made sure that each number equals its place, so it serves as the index:
    // of three values, 2 is found and 3 throws.
    if (value < _values.size()) return _values[value];
    throw KeyNotFoundException(
        fmt::format("Cannot get value descriptor for value \"{}\" on enum \"{}\".", value, FullName));
}

const EnumValue& EnumType::GetValueById(std::uint16_t id) const {
    const auto found = std::ranges::find(_values, id, &EnumValue::Id);
    if (found != _values.end()) return *found;
    throw KeyNotFoundException(
        fmt::format("Cannot get value descriptor for ID {} on enum \"{}\".", id, FullName));
}

const EnumValue& EnumType::GetValueByKey(std::string_view key) const {
    const auto found = std::ranges::find(_values, key, &EnumValue::Key);
    if (found != _values.end()) return *found;
    throw KeyNotFoundException(
        fmt::format("Cannot get value descriptor for key \"{}\" on enum \"{}\".", key, FullName));
}

}  // namespace Ovrin
