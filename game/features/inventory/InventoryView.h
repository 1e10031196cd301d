#pragma once

#include "game/features/inventory/InventorySection.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/portraits/menus/SortMenu.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

using InventorySortMenu = SortMenu<InventorySortingStrategy>;

/// All sections in one list. A tab scrolls to its section, and scrolling selects the tab.
class InventoryView final : public TrackedView {
public:
    static void Build(Builder<InventoryView>& ui);

    /// With the entry's place in its section.
    Event<InventoryItemType, std::size_t> ItemPressedAction;
    Event<InventorySortingStrategy> SortAction;
    Event<InventoryItemType> SectionSeenAction;
    Event<> LeaveAction;

    /// Raises `SortAction` with the order that was picked last, or else the first.
    void Initialize();
    void SetSection(InventoryItemType type, std::span<const InventoryEntry> entries,
                    std::span<const std::string> newUids);

    void OnCreated() override;
    void OnBackOut() override;

private:
    InventorySection& SectionOf(InventoryItemType type) const;
    void ShowSortMenu() { _inventorySortMenu->Show(); }
    void OnSortPicked(std::string titleKey, InventorySortingStrategy strategy);
    void OnTabButtonSelected(int index, bool quietInitialize);
    void OnScrollValueChanged(Vector2 position);
    void MarkAsSeen(const InventorySection& section);
    float ListOffset() const { return _scrollView->Content->AnchoredPosition().Y; }
    void ScrollForTab(float position);
    Routine ScrollTo(Ref<InventorySection> section);

    Wired<TabsComponent> _tabsComponent;
    Wired<ScrollView> _scrollView;
    std::vector<Wired<InventorySection>> _sections;
    Wired<InventorySortMenu> _inventorySortMenu;
    Wired<TextComponent> _sortText;
    InventorySortingStrategy _strategy = InventorySortingStrategy::New;
    NotCloned<std::shared_ptr<Coroutine>> _scrollRoutine;
    /// Where a tab has left the list, until the player moves it. A section near the end can't be scrolled to
    /// the top, and yet its tab is to stay.
    std::optional<float> _offsetOfTab;
};

}  // namespace Havrel
