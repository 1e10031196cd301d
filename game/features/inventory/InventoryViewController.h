#pragma once

#include <array>

#include "game/features/inventory/InventoryEntry.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// The inventory while it is open.
class InventoryViewController final : public Context {
public:
    explicit InventoryViewController(Context& home) : Context(home) {}

    Routine LoadContext() override;

private:
    std::vector<InventoryEntry>& ListOf(InventoryItemType type) {
        return _lists.at(static_cast<std::size_t>(type));
    }
    void RefreshItemModels();
    void SortSections();
    void GoToShowcase(InventoryItemType type, std::size_t index);
    void Leave();

    /// Of the kinds that are ever filled.
    std::array<std::vector<InventoryEntry>, 4> _lists;
    InventorySortingStrategy _order = InventorySortingStrategy::New;
};

}  // namespace Havrel
