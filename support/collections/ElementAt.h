#pragma once

#include <cstddef>
#include <iterator>

#include "core/errors/Errors.h"

namespace Ovrin {

/// The entry at an index that comes from outside, such as a level or a tier. Fails when the list is too
/// short.
template <class List>
decltype(auto) ElementAt(List&& list, std::ptrdiff_t index) {
    if (index < 0 || index >= std::ssize(list)) throw IndexOutOfRangeException();
    return list[static_cast<std::size_t>(index)];
}

}  // namespace Ovrin
