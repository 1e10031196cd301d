#pragma once

#include <array>

#include "engine/math/Vector2.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace Ostrel {

/// Puts its children into cells of one size, row by row from the upper left corner. A last row that isn't
/// full is aligned by itself.
class GridLayout : public LayoutGroup {
public:
    /// A side of 0 is that of the largest child. With `Align::Stretch` the columns share the width.
    Vector2 CellSize() const noexcept { return _cellSize; }
    void SetCellSize(Vector2 size) { Change(_cellSize, size); }

    Vector2 Spacing() const noexcept { return _spacing; }
    void SetSpacing(Vector2 spacing) { Change(_spacing, spacing); }

    /// With 0, there are as many as fit.
    void SetColumns(int count) { Change(_columns, count); }
    /// Where a grid with a fixed count of columns is wider, it has more of them in proportion.
    void SetUsualWidth(float width) { Change(_usualWidth, width); }

    LayoutSizes Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    float CellSide(std::span<RectTransform* const> children, Axis axis) const;
    /// Columns and rows.
    std::array<int, 2> Counts(std::span<RectTransform* const> children) const;
    float Extent(int cells, float side, Axis axis) const noexcept;

    Vector2 _cellSize;
    Vector2 _spacing;
    int _columns = 0;
    float _usualWidth = 0;
};

}  // namespace Ostrel
