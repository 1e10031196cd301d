#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Brannoc::InputTransform {

/// Picks the part of a text that is looked up as a key. Any thread may call it.
using Function = std::string_view (*)(std::string_view key);

constexpr std::string_view NoOp(std::string_view key) noexcept { return key; }

constexpr std::string_view BasicTrim(std::string_view key) noexcept {
    constexpr std::string_view blanks = " \r\n\t";
    key = key.substr(0, key.find_last_not_of(blanks) + 1);
    return key.empty() ? key : key.substr(key.find_first_not_of(blanks));
}

}  // namespace Brannoc::InputTransform
