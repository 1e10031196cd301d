#pragma once

#include "game/ui/widgets/battle-items/BattleItemListItem.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"

namespace Havrel {

/// The items from which a slot of the team is filled, in the order in which they are given.
class BattleItemSelection final
    : public VirtualCanvasPanel<std::shared_ptr<BattleItemModel>, BattleItemListItem> {
public:
    using Item = std::shared_ptr<BattleItemModel>;

    static void Build(Builder<BattleItemSelection>& ui) { ui->Scroll = ui.AsColumn().ScrollGrid(5); }

    /// For the owner to fill a tile that comes into view. The number is the slot that is being edited.
    Event<const Item&, BattleItemListItem&, int> OnIndexVisible;

    void UpdateBattleItems(std::vector<Item> items, int slotIndex) {
        _allBattleItems = std::move(items);
        _slotIndex = slotIndex;
    }
    void SetData() { SetEntriesFromDatas(_allBattleItems); }

private:
    void InitializeEntry(const Item& item, BattleItemListItem& entry, int /*index*/) override {
        entry.Reset();
        OnIndexVisible(item, entry, _slotIndex);
    }

    std::vector<Item> _allBattleItems;
    int _slotIndex = 0;
};

}  // namespace Havrel
