#include "game/ui/widgets/layout/AdaptativeGridLayout.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/GridLayout.h"

namespace Havrel {

void AdaptativeGridLayout::Adapt() const {
    auto* const grid = GetGameObject()->GetComponent<GridLayout>();
    const int count = GetTransform()->ChildCount();
    if (!grid || count == 0) return;

    const auto along = static_cast<int>(std::ceil(std::sqrt(count)));
    const int across = (count + along - 1) / along;
    const bool fillsRows = grid->StartAxis() == Axis::Horizontal;
    const Vector2 size = GetRectTransform()->Size();
    Vector2 cell = grid->CellSize();
    if (AdaptHorizontaly) cell.X = size.X / static_cast<float>(fillsRows ? along : across);
    if (AdaptVerticaly) cell.Y = size.Y / static_cast<float>(fillsRows ? across : along);
    if (cell != grid->CellSize()) grid->SetCellSize(cell);
}

}  // namespace Havrel
