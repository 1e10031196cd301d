#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// How an item stands in a slot or in the tree of a recipe.
enum class EquippableItemState {
    Equipped,
    CanEquip,
    Craftable,
    MissingLevel,
    QuantityMet,
    QuantityNotMet,
    Used
};

}  // namespace Havrel
