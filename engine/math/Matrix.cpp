/*
 * Moves boxes through a matrix and inverts it, using the axes as columns.
 */
#include "engine/math/Matrix.h"

namespace Ostrel {

Bounds Matrix::MultiplyBounds(const Bounds& bounds) const noexcept {
    // Mirroring negative parts lets the three moved edges add up to the full size. A cube of size
    // 2 turned 45 degrees around Y becomes 1.41 + 1.41 = 2.83 wide.
    const auto reach = [](Vector3 edge) { return Max(edge, -edge); };
    return {MultiplyPoint(bounds.Center),
            reach(AxisX * bounds.Size.X) + reach(AxisY * bounds.Size.Y) + reach(AxisZ * bounds.Size.Z)};
}

Matrix Matrix::Inverse() const noexcept {
    const float volume = Dot(AxisX, Cross(AxisY, AxisZ));
    if (volume == 0) return {{}, {}, {}, {}};
    const Vector3 x = Cross(AxisY, AxisZ) / volume;
    const Vector3 y = Cross(AxisZ, AxisX) / volume;
    const Vector3 z = Cross(AxisX, AxisY) / volume;
    // The cross products are the rows of the inverse, so they are laid across its axes.
    Matrix inverse{{x.X, y.X, z.X}, {x.Y, y.Y, z.Y}, {x.Z, y.Z, z.Z}, {}};
    // Needs the finished inverse axes, as the old origin has to land on zero.
    inverse.Origin = -inverse.MultiplyVector(Origin);
    return inverse;
}

}  // namespace Ostrel
