#pragma once

#include "core/Namespaces.h"

namespace Havrel {

struct BoardPosition;

/// Where an enemy stands: one row, of which row 0 is the front, and the columns that it covers there. The
/// nearer it comes, the wider it gets. Nothing keeps it on the field; whoever moves it does.
struct EnemyPosition {
    int Row = 0;
    int Column = 0;  // the leftmost one
    int Span = 0;
    int OriginalRowPosition = 0;

    void SetOriginalRow(int row) noexcept { Row = OriginalRowPosition = row; }
    void SetColumnAndSpan(int column, int span) noexcept {
        Column = column;
        Span = span;
    }
    /// The design data counts rows and columns from 1.
    void SetPositionFromBoardPosition(const BoardPosition& position) noexcept;

    /// The same place, of somebody who has no original row.
    EnemyPosition DeepCopy() const noexcept { return {Row, Column, Span}; }

    bool IsOverlappingWithColumn(int column) const noexcept;

    void MoveForward() noexcept;
    /// From the two front rows only.
    void MoveBackward() noexcept;
    /// Returns by how many rows it came forward.
    int MoveToInitialRow() noexcept;

    void ExpandLeft() noexcept { SetColumnAndSpan(Column - 1, Span + 1); }
    void ExpandRight() noexcept { ++Span; }
    void ShrinkLeft() noexcept { --Span; }
    void ShrinkRight() noexcept { SetColumnAndSpan(Column + 1, Span - 1); }

    friend bool operator==(const EnemyPosition&, const EnemyPosition&) noexcept = default;
};

}  // namespace Havrel
