#pragma once

#include <array>
#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "core/Namespaces.h"

namespace Ovrin {

namespace Detail {

/// The values as the compiler writes them. To take that apart while compiling would take the compiler longer
/// than all else in many a source.
template <auto... Values>
std::string_view WrittenValues() {
    return __PRETTY_FUNCTION__;
}
template <class Enum, std::size_t... Number>
std::string_view WrittenValues(std::index_sequence<Number...>) {
    return WrittenValues<static_cast<Enum>(Number)...>();
}

void ReadNames(std::string_view written, std::span<std::string_view> names);

}  // namespace Detail

/// The names of an enumeration's values below that count, by their numbers; empty where a number has none.
template <class Enum, std::size_t Count = 128>
const std::array<std::string_view, Count>& EnumNames() {
    static const auto names = [] {
        std::array<std::string_view, Count> read;
        Detail::ReadNames(Detail::WrittenValues<Enum>(std::make_index_sequence<Count>()), read);
        return read;
    }();
    return names;
}

/// The name of an enumeration's value as it stands in the code. Values without a name, and those beyond 127,
/// show their number.
template <class Enum>
requires std::is_enum_v<Enum> std::string EnumName(Enum value) {
    const auto& names = EnumNames<Enum>();
    const auto number = static_cast<std::underlying_type_t<Enum>>(value);
    const auto index = static_cast<std::make_unsigned_t<std::underlying_type_t<Enum>>>(number);
    return index < names.size() && !names[index].empty() ? std::string(names[index]) : std::to_string(number);
}

}  // namespace Ovrin
