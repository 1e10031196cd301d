#pragma once

#include "game/features/profile/editor/PlayerItemView.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "models/profile/ProfileElementInventory.h"

namespace Havrel {

/// The portraits or the titles that the player has, of which one may be selected.
template <std::derived_from<PlayerItemView> TEntry>
struct PlayerItemPanel {
    /// It shows the inventory as it is now.
    template <class Record>
    void InitializePanel(const ProfileElementInventory<Record>& inventory,
                         const Handler<std::string>& elementSelected) {
        Entries.Clear();
        for (const auto& element : inventory.UnlockedElementList()) {
            Entries.Get().Initialize(
                {element->ResourceData, element->Uid() == inventory.EquippedElement(), element->IsNew},
                elementSelected);
        }
    }

    void SetEntrySelected(std::string_view uid) const {
        for (const Ref<TEntry>& entry : Entries.InUse())
            entry->SetSelected(entry->Uid() == uid);
    }

    ChildPool<TEntry> Entries;
};

}  // namespace Havrel
