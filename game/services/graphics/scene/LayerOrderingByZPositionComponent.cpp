/*
 * Sets a sorting group's order as an offset from its first one. A missing group is reported at the
 * start, but it is looked up again at each call, so one added later still works.
 */
#include "game/services/graphics/scene/LayerOrderingByZPositionComponent.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/GameObject.h"
#include "engine/rendering/SortingGroup.h"

namespace Havrel {

void LayerOrderingByZPositionComponent::OnStarted() {
    if (GetGameObject()->GetComponent<SortingGroup>()) return;
    HvLogger::LogError(fmt::format("A {} in prefab {} is missing the reference to a SortingGroup component",
                                   ShortTypeName(typeid(*this)), GetGameObject()->Name()));
}

void LayerOrderingByZPositionComponent::SetSortingOrder(int sortingOrder) {
    SortingGroup* const group = GetGameObject()->GetComponent<SortingGroup>();
    if (!group) return;
    // Saved just once, so that offsets replace each other: from 10, setting 3 and then 5 gives 13
    // and then 15, not 18.
    if (!_defaultSortingOrder) _defaultSortingOrder = group->SortingOrder;
    group->SortingOrder = *_defaultSortingOrder + sortingOrder;
}

}  // namespace Havrel
