#pragma once

#include "game/features/inventory/InventoryEntry.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// Shows one entry of a list at a time, until it is left.
class ShowcaseController final : public Context {
public:
    ShowcaseController(Context& inventory, InventoryItemType type, std::vector<InventoryEntry> entries,
                       std::size_t index)
        : Context(inventory), _type(type), _entries(std::move(entries)), _index(index) {}

    Routine LoadContext() override;

private:
    void Show(bool withLiveAmount);
    void OnArrowPressed(int direction);
    void OnFindButtonPressed();
    void LeaveInventory();

    const InventoryItemType _type;
    const std::vector<InventoryEntry> _entries;
    std::size_t _index;
};

}  // namespace Havrel
