#pragma once

#include <cmath>

#include "core/Namespaces.h"

namespace Brannoc {

/// A cell of a board, or the way from one to another: the column and the row.
struct Vector2Int {
    int X = 0;
    int Y = 0;

    static const Vector2Int Zero;

    /// 0 is the column, 1 the row.
    int operator[](int index) const;

    double Magnitude() const noexcept { return std::sqrt(double(X) * X + double(Y) * Y); }

    friend constexpr Vector2Int operator+(Vector2Int left, Vector2Int right) noexcept {
        return {left.X + right.X, left.Y + right.Y};
    }
    friend constexpr Vector2Int operator-(Vector2Int left, Vector2Int right) noexcept {
        return {left.X - right.X, left.Y - right.Y};
    }
    friend constexpr bool operator==(Vector2Int, Vector2Int) noexcept = default;
};

inline constexpr Vector2Int Vector2Int::Zero{};

}  // namespace Brannoc
