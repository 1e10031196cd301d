#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct EquipableItemResource;

/// A component of an item that can be crafted, how many of it one such item takes, and its own components.
struct ResolvedEquipableItemNode {
    std::shared_ptr<const EquipableItemResource> Item;
    int Amount = 0;
    std::vector<ResolvedEquipableItemNode> Nodes;
};

/// All that an item is made of, down to what can't be crafted. Fails, naming the item, when a recipe asks for
/// something that isn't there, or for the item itself.
std::vector<ResolvedEquipableItemNode> GetResolvedCraftingComponents(const EquipableItemResource& item,
                                                                     const IDatabaseService& database);

}  // namespace Havrel
