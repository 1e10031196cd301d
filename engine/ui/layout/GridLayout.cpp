/*
 * Lays out children row by row in cells of one size, one axis at a time. Measure tells what the
 * grid asks for, and Arrange places the children in the room that it got; both rely on Counts for
 * columns and rows. Columns may depend on the width, so the width has to be settled before the
 * height is measured.
 */
#include "engine/ui/layout/GridLayout.h"

#include <algorithm>

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace Ostrel {

float GridLayout::CellSide(std::span<RectTransform* const> children, Axis axis) const {
    float side = _cellSize[IndexOf(axis)];
    if (side > 0) return side;
    for (RectTransform* const child : children)
        side = std::max(side, Layout::Measure(*child, axis).Preferred);
    return side;
}

std::array<int, 2> GridLayout::Counts(std::span<RectTransform* const> children) const {
    int columns = _columns;
    if (columns == 0) {
        // One spacing is added to the room because the last cell has none after it: cells of 100
        // with a spacing of 10 in a room of 320 give 330.01 / 110, so 3 columns. The 0.01 makes up
        // for rounding, and a step of at least 1 prevents a division by 0.
        const float step = std::max(CellSide(children, Axis::Horizontal) + _spacing.X, 1.f);
        columns =
            static_cast<int>(std::clamp((Room(Axis::Horizontal) + _spacing.X + 0.01f) / step, 1.f, 1e6f));
    } else if (_usualWidth > 0) {
        // A wider room gets more columns, a narrower one no fewer: 4 columns for a usual width of
        // 800 become 6 at 1200 and stay 4 at 600.
        columns = std::max(
            columns, static_cast<int>(static_cast<float>(columns) * Room(Axis::Horizontal) / _usualWidth));
    }
    // Rounds up, so 7 children in 3 columns take (7 + 2) / 3 = 3 rows.
    return {columns, (static_cast<int>(children.size()) + columns - 1) / columns};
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
    // Counts would need the width that is being asked for here, so the range runs from a single
    // column to all children in one row.
    if (isHorizontal && _columns == 0)
        return {padding + side, padding + Extent(static_cast<int>(children.size()), side, axis), 0};
    const float extent = padding + Extent(Counts(children)[IndexOf(axis)], side, axis);
    // Stretched columns can shrink to nothing, which leaves only the padding as the minimum.
    return {isHorizontal && Alignment(axis) == Align::Stretch ? padding : extent, extent, 0};
}

void GridLayout::Arrange(Axis axis) {
    const auto children = Members();
    if (children.empty()) return;
    const int count = static_cast<int>(children.size());
    const auto [columns, rows] = Counts(children);
    const bool isHorizontal = axis == Axis::Horizontal;
    const int cells = isHorizontal ? columns : rows;
    const float spacing = _spacing[IndexOf(axis)];
    const bool isStretched = Alignment(axis) == Align::Stretch;
    // The reverse of Extent: a room of 320 with 3 cells and a spacing of 10 gives 330 / 3 - 10 =
    // 100.
    const float side = isStretched
                           ? std::max((Room(axis) + spacing) / static_cast<float>(cells) - spacing, 0.f)
                           : CellSide(children, axis);

    for (int i = 0; i < count; ++i) {
        const int cell = isHorizontal ? i % columns : i / columns;
        // A last row that isn't full is aligned by its own length. With 7 children in 3 columns,
        // child 6 is in cell 0 and its row uses min(3, 7 - 6) = 1 cell.
        const int used = isHorizontal ? std::min(columns, count - (i - cell)) : rows;
        const float start =
            isStretched ? 0 : (Room(axis) - Extent(used, side, axis)) * ShareBefore(Alignment(axis));
        Put(*children[static_cast<std::size_t>(i)], axis, start + static_cast<float>(cell) * (side + spacing),
            side);
    }
}

}  // namespace Ostrel
