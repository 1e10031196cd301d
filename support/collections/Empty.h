#pragma once

#include <optional>

#include "core/Namespaces.h"

namespace Ovrin {

struct EmptyValue {
    template <class T>
    operator const T&() const {
        static const T empty;
        return empty;
    }
};

/// Where a function returns a reference to a collection or text and there is none: `return Empty;`
inline constexpr EmptyValue Empty;

/// The collection or text, or an empty one where it is absent.
template <class T>
const T& OrEmpty(const std::optional<T>& value) {
    if (value) return *value;
    return Empty;
}
template <class T>
void OrEmpty(std::optional<T>&&) = delete;

}  // namespace Ovrin
