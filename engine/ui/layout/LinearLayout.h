#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace Ostrel {

/// A row, from the left, or a column, from the top. Where the room is short, all children give way evenly
/// towards their minimum; what is left over goes to the flexible ones. `Align::Stretch` along its direction
/// makes all the same size.
class LinearLayout : public LayoutGroup {
public:
    Axis Direction() const noexcept { return _direction; }
    void SetDirection(Axis direction) { Change(_direction, direction); }

    float Spacing() const noexcept { return _spacing; }
    void SetSpacing(float spacing) { Change(_spacing, spacing); }

    LayoutSizes Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    /// Of the children alone, without padding and spacing.
    LayoutSizes Sum(std::span<RectTransform* const> children) const;
    float Gaps(std::size_t children) const noexcept;

    Axis _direction = Axis::Vertical;
    float _spacing = 0;
};

}  // namespace Ostrel
