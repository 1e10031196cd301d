/*
 * Fills a grid of five columns with tiles from a pool, one for each entry, and can take the marks
 * off them again.
 */
#include "game/features/inventory/InventorySection.h"

#include "data/ResourceData.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/collections/Empty.h"

namespace Havrel {

void InventorySection::Build(Builder<InventorySection>& ui) {
    ui.AsColumn().Gap(Space::Small).Heading().Named("Heading").Tint(Theme::Accent);
    ui->_items.Parent = ui.Grid(5, "Items").Gap(Space::Small).MinHeight(Space::Large);
}

void InventorySection::SetupItems(std::span<const InventoryEntry> entries,
                                  std::span<const std::string> newUids,
                                  const Handler<std::size_t>& onClicked) {
    _items.Clear();
    for (std::size_t index = 0; index < entries.size(); ++index) {
        const bool isNew = std::ranges::count(newUids, OrEmpty(entries[index].Resource->Uid)) > 0;
        // The tile remembers a place and not the entry, so the caller's list must keep its order
        // until the next SetupItems.
        _items.Get().Initialize(entries[index], isNew, [onClicked, index] { onClicked(index); });
    }
}

void InventorySection::HideBlips() const {
    for (const auto& item : _items.InUse())
        item->ShowNotificationBlip(false);
}

}  // namespace Havrel
