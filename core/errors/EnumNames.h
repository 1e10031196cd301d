#pragma once

#include "core/errors/EnumName.h"

namespace Ovrin {

namespace Detail {

// Each by itself: the compiler limits the steps of one constant.
template <auto Value>
inline constexpr std::string_view NameOfValue = ValueName<Value>();

}  // namespace Detail

/// The names of an enumeration's values below that count, by their numbers; empty where a number has none.
template <class Enum, std::size_t Count>
inline constexpr auto EnumNames = []<std::size_t... Value>(std::index_sequence<Value...>) {
    return std::array<std::string_view, Count>{Detail::NameOfValue<static_cast<Enum>(Value)>...};
}
(std::make_index_sequence<Count>());

}  // namespace Ovrin
