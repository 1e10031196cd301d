#pragma once

#include <array>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "core/Namespaces.h"

namespace Ovrin {

namespace Detail {

/// The value as the compiler writes it; nothing for one without a name.
template <auto Value>
constexpr std::string_view ValueName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("Value = ") + 8);
    name = name.substr(0, name.find_first_of(";]"));
    if (name.starts_with('(')) return {};
    return name.substr(name.rfind(':') + 1);
}

template <class Enum, std::size_t... Value>
constexpr std::array<std::string_view, sizeof...(Value)> ValueNames(std::index_sequence<Value...>) {
    return {ValueName<static_cast<Enum>(Value)>()...};
}

}  // namespace Detail

/// The name of an enumeration's value as it stands in the code. Values without a name, and those beyond 127,
/// show their number.
template <class Enum>
requires std::is_enum_v<Enum> std::string EnumName(Enum value) {
    static constexpr auto names = Detail::ValueNames<Enum>(std::make_index_sequence<128>());
    const auto number = static_cast<std::underlying_type_t<Enum>>(value);
    const auto index = static_cast<std::make_unsigned_t<std::underlying_type_t<Enum>>>(number);
    return index < names.size() && !names[index].empty() ? std::string(names[index]) : std::to_string(number);
}

}  // namespace Ovrin
