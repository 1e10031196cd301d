#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>

#include "core/errors/EnumName.h"
#include "core/errors/TypeName.h"
#include "support/text/Numbers.h"

namespace Ovrin {

/// How failures name a key; one that has no text is told by its type.
template <class Key>
std::string KeyText(const Key& key) {
    if constexpr (std::convertible_to<const Key&, std::string_view>) {
        return std::string(std::string_view(key));
    } else if constexpr (requires { std::string(ToString(key)); }) {
        return std::string(ToString(key));  // takes the compiler far less time than `EnumName`
    } else if constexpr (requires { std::string(key.ToString()); }) {
        return key.ToString();
    } else if constexpr (std::is_enum_v<Key>) {
        return EnumName(key);
    } else if constexpr (std::is_arithmetic_v<Key>) {
        return ToText(key);
    } else if constexpr (std::same_as<Key, std::type_index>) {
        return TypeName(key);
    } else {
        return TypeName<Key>();
    }
}

}  // namespace Ovrin
