#include "engine/ui/layout/GridLayout.h"

#include <algorithm>

#include "engine/ui/RectTransform.h"

namespace Ostrel {

namespace {

int DivideUp(int count, int by) { return (count + by - 1) / by; }

}  // namespace

void GridLayout::SetConstraint(GridConstraint constraint, int count) {
    _constraintCount = std::max(count, 1);
    Change(_constraint, constraint);
}

float GridLayout::CellSide(std::span<RectTransform* const> children, Axis axis) const {
    float side = _cellSize[IndexOf(axis)];
    if (side > 0) return side;
    for (RectTransform* const child : children)
        side = std::max(side, SizesOf(*child, axis).Preferred);
    return side;
}

std::array<int, 2> GridLayout::Counts(std::span<RectTransform* const> children) const {
    const int count = static_cast<int>(children.size());
    if (_constraint == GridConstraint::FixedRowCount)
        return {std::max(DivideUp(count, _constraintCount), 1), _constraintCount};
    int columns = _constraintCount;
    if (_constraint == GridConstraint::FixedColumnCount && _usualWidth > 0)
        columns = std::max(
            columns, static_cast<int>(static_cast<float>(columns) * Room(Axis::Horizontal) / _usualWidth));
    if (_constraint == GridConstraint::Flexible) {
        const float step = std::max(CellSide(children, Axis::Horizontal) + _spacing.X, 1.f);
        columns =
            static_cast<int>(std::clamp((Room(Axis::Horizontal) + _spacing.X + 0.01f) / step, 1.f, 1e6f));
    }
    return {columns, DivideUp(count, columns)};
}

float GridLayout::Extent(int cells, float side, Axis axis) const noexcept {
    const float spacing = _spacing[IndexOf(axis)];
    return cells > 0 ? static_cast<float>(cells) * (side + spacing) - spacing : 0;
}

LayoutSizes GridLayout::Measure(Axis axis) {
    const auto children = Members();
    const float side = CellSide(children, axis);
    const float padding = GetPadding().Along(axis);
    const bool isHorizontal = axis == Axis::Horizontal;
    if (isHorizontal && _constraint == GridConstraint::Flexible)
        return {padding + side, padding + Extent(static_cast<int>(children.size()), side, axis), 0};
    const float extent = padding + Extent(Counts(children)[IndexOf(axis)], side, axis);
    return {isHorizontal && Alignment(axis) == Align::Stretch ? padding : extent, extent, 0};
}

void GridLayout::Arrange(Axis axis) {
    const auto children = Members();
    if (children.empty()) return;
    const int count = static_cast<int>(children.size());
    const auto counts = Counts(children);
    const int cells = counts[IndexOf(axis)];
    const int perLine = counts[IndexOf(_startAxis)];
    const float spacing = _spacing[IndexOf(axis)];
    const bool isStretched = Alignment(axis) == Align::Stretch;
    const float side = isStretched
                           ? std::max((Room(axis) + spacing) / static_cast<float>(cells) - spacing, 0.f)
                           : CellSide(children, axis);

    for (int i = 0; i < count; ++i) {
        const bool isAlongLine = axis == _startAxis;
        const int cell = isAlongLine ? i % perLine : i / perLine;
        const int used = isAlongLine ? std::min(perLine, count - (i - cell)) : DivideUp(count, perLine);
        const float start =
            isStretched ? 0 : (Room(axis) - Extent(used, side, axis)) * ShareBefore(Alignment(axis));
        Put(*children[static_cast<std::size_t>(i)], axis, start + static_cast<float>(cell) * (side + spacing),
            side);
    }
}

}  // namespace Ostrel
