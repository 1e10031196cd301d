#pragma once

#include <cstdint>

#include "serialization/equality/HashCode.h"
#include "serialization/values/ValueTypeOf.h"

namespace Ovrin {

/// Equality and hashes by content, for values of every type that a record's member may have.
class EqualityHelper {
public:
    template <class T>
    static bool Equals(const T& left, const T& right) {
        return ValueTypeOf<T>.Equals(&left, &right);
    }

    template <class T>
    static std::int32_t GetHashCode(const T& value) {
        return ValueTypeOf<T>.GetHashCode(&value);
    }

    /// Folds one more hash into a running one.
    static constexpr std::int32_t Combine(std::int32_t current, std::int32_t input) noexcept {
        return HashCode::Combine(current, input);
    }
};

}  // namespace Ovrin
