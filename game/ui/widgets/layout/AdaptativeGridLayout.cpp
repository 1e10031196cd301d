/*
 * Derives a near-square grid from the number of children and stretches the cells along the chosen
 * axes to fill the rectangle.
 */
#include "game/ui/widgets/layout/AdaptativeGridLayout.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/GridLayout.h"

namespace Havrel {

void AdaptativeGridLayout::Adapt() const {
    auto* const grid = GetGameObject()->GetComponent<GridLayout>();
    const int count = GetTransform()->ChildCount();
    if (!grid || count == 0) return;

    // The root is rounded up, and so are the rows: 5 children give 3 columns and 2 rows. No
    // children would mean a division by 0 below, hence the early return.
    const auto columns = static_cast<int>(std::ceil(std::sqrt(count)));
    const int rows = (count + columns - 1) / columns;
    const Vector2 size = GetRectTransform()->Size();
    Vector2 cell = grid->CellSize();
    if (AdaptHorizontaly) cell.X = size.X / static_cast<float>(columns);
    if (AdaptVerticaly) cell.Y = size.Y / static_cast<float>(rows);
    if (cell != grid->CellSize()) grid->SetCellSize(cell);
}

}  // namespace Havrel
