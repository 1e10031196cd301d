/*
 * Moves an enemy between rows and works out which columns it then covers. A step forward looks up
 * the new leftmost column in a table and adds one to the width; a step back decides by comparison
 * and takes one off.
 */
#include "models/battle/enemies/EnemyPosition.h"

#include "data/BoardPosition.h"
#include "data/constants/GameConstants.h"

namespace Havrel {

namespace {

constexpr bool IsOnField(int column) noexcept {
    return column >= 0 && column < GameConstants::NumEnemyColumns;
}

/// A line for each span, of which the last holds for all wider ones.
int ColumnAfterStepForward(int column, int span) noexcept {
    constexpr int columns[][GameConstants::NumEnemyColumns] = {
        {0, 1, 2, 3, 4, 5, 6},
        {0, 0, 1, 2, 4, 5, 5},
        {0, 0, 2, 2, 3, 4, 6},
        {0, 0, 1, 2, 4, 5, 6},
    };
    if (!IsOnField(column)) return column;
    // A span of 1 at column 3 reads 2 from the second line, so after the step it covers columns 2
    // and 3. Negative spans share the last line.
    return columns[span >= 0 && span < 3 ? span : 3][column];
}

}  // namespace

void EnemyPosition::SetPositionFromBoardPosition(const BoardPosition& position) noexcept {
    SetOriginalRow(position.Row - 1);
    SetColumnAndSpan(position.Column - 1, position.Span);
}

bool EnemyPosition::IsOverlappingWithColumn(int column) const noexcept {
    return IsOnField(column) && column >= Column && column < Column + Span;
}

void EnemyPosition::MoveForward() noexcept {
    --Row;
    SetColumnAndSpan(ColumnAfterStepForward(Column, Span), Span + 1);
}

void EnemyPosition::MoveBackward() noexcept {
    if (Row != 0 && Row != 1) return;
    // From row 0, a span of 3 at column 3 shrinks to columns 4 and 5; at column 2 it keeps its
    // left edge and covers 2 and 3.
    const bool movesRight = Row == 0 ? Column >= 3 : Column >= 2 && Column != 3;
    ++Row;
    SetColumnAndSpan(movesRight ? Column + 1 : Column, Span - 1);
}

int EnemyPosition::MoveToInitialRow() noexcept {
    const int rows = Row - OriginalRowPosition;
    Row = OriginalRowPosition;
    if (rows > 0) ++Span;
    return rows;
}

}  // namespace Havrel
