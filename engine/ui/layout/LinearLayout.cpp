#include "engine/ui/layout/LinearLayout.h"

#include <algorithm>

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace Ostrel {

float LinearLayout::Gaps(std::size_t children) const noexcept {
    return children > 1 ? _spacing * static_cast<float>(children - 1) : 0;
}

LayoutSizes LinearLayout::Sum(std::span<RectTransform* const> children) const {
    LayoutSizes sum{0, 0, 0};
    float largest = 0;
    for (RectTransform* const child : children) {
        const LayoutSizes sizes = Layout::Measure(*child, _direction);
        sum = {sum.Min + sizes.Min, sum.Preferred + sizes.Preferred, sum.Flexible + sizes.Flexible};
        largest = std::max(largest, sizes.Preferred);
    }
    if (Alignment(_direction) == Align::Stretch)
        sum.Preferred = largest * static_cast<float>(children.size());
    return sum;
}

LayoutSizes LinearLayout::Measure(Axis axis) {
    if (axis != _direction) return MeasureLargest(axis);
    const auto children = Members();
    const LayoutSizes sum = Sum(children);
    const float fixed = GetPadding().Along(axis) + Gaps(children.size());
    return {sum.Min + fixed, sum.Preferred + fixed, sum.Flexible};
}

void LinearLayout::Arrange(Axis axis) {
    if (axis != _direction) return ArrangeEachAlone(axis);
    const auto children = Members();
    const LayoutSizes sum = Sum(children);
    const float room = Room(axis) - Gaps(children.size());
    const bool isEven = Alignment(axis) == Align::Stretch;
    const float spare = std::max(room - sum.Preferred, 0.f);
    const float towardsPreferred = InverseLerp(sum.Min, sum.Preferred, room);

    float offset = sum.Flexible > 0 || isEven ? 0 : spare * ShareBefore(Alignment(axis));
    for (RectTransform* const child : children) {
        const LayoutSizes sizes = Layout::Measure(*child, axis);
        float size = Lerp(sizes.Min, sizes.Preferred, towardsPreferred);
        if (sum.Flexible > 0) size += spare * sizes.Flexible / sum.Flexible;
        if (isEven) size = std::max(room / static_cast<float>(children.size()), sizes.Min);
        const float taken = sizes.Max < 0 ? size : std::max(std::min(size, sizes.Max), sizes.Min);
        Put(*child, axis, offset + (size - taken) / 2, taken);
        offset += size + _spacing;
    }
}

}  // namespace Ostrel
