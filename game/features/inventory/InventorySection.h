#pragma once

#include "game/features/inventory/InventoryItem.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

/// A heading, and the tiles of one kind.
class InventorySection final : public Component {
public:
    static void Build(Builder<InventorySection>& ui);

    InventoryItemType ItemType{};

    /// A tap tells the entry's place in the list.
    void SetupItems(std::span<const InventoryEntry> entries, std::span<const std::string> newUids,
                    const Handler<std::size_t>& onClicked);
    void HideBlips() const;

private:
    ChildPool<InventoryItem> _items;
};

}  // namespace Havrel
