#pragma once

#include <compare>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

/// Orders names as people expect in a list, the same in every language: by their letters, then by accents,
/// then small before capital letters. All lists that the player sees are sorted with it.
std::weak_ordering CompareNames(std::string_view left, std::string_view right) noexcept;

}  // namespace Ovrin
