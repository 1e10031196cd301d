/*
 * Shows the inventory's sections in one scrolling list and keeps the tabs in step with it. A
 * tapped tab starts ScrollTo, while a scroll by the player goes through OnScrollValueChanged,
 * which picks the tab; both ways end in MarkAsSeen. The offset that ScrollForTab stores tells the
 * two kinds of movement apart. Initialize raises SortAction, so its listeners have to be attached
 * before.
 */
#include "game/features/inventory/InventoryView.h"

#include "engine/loop/Time.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/switches/TabItem.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {
namespace {

// In the unit of FrameTime: a frame of 0.02 moves the scroll on by a fifth, so it takes about five
// frames.
constexpr float TweenTime = 0.1f;

/// In the order of the strategies.
constexpr std::pair<std::string_view, InventorySortingStrategy> SortStrategies[] = {
    {"IDS_SORT_NEWEST_TITLE", InventorySortingStrategy::New},
    {"IDS_SORT_OLDEST_TITLE", InventorySortingStrategy::Old},
    {"IDS_SORT_RARITY_HI_TITLE", InventorySortingStrategy::Rarity},
    {"IDS_SORT_RARITY_LOW_TITLE", InventorySortingStrategy::RarityLow},
    {"IDS_SORT_QUANTITY_HI_TITLE", InventorySortingStrategy::MostAmount},
    {"IDS_SORT_QUANTITY_LOW_TITLE", InventorySortingStrategy::LeastAmount}};

// The types must ascend, because Build counts the tab places upwards.
constexpr struct {
    InventoryItemType Type;
    const char* Name;
    const char* TitleKey;
} Sections[] = {{InventoryItemType::RecruitmentShards, "Shards", "IDS_INV_SHARDS_TAB"},
                {InventoryItemType::Gear, "Gear", "IDS_INV_GEAR_TAB"},
                {InventoryItemType::Currency, "Currencies", "IDS_INV_CURRENCY_TAB"},
                {InventoryItemType::Consumables, "BattleItems", "IDS_INV_BATTLEITEMS_TAB"},
                {InventoryItemType::Events, "Events", "IDS_INV_EVENTS_TAB"}};

}  // namespace

void InventoryView::Build(Builder<InventoryView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    const auto head = screen.Row("Head");
    head.Title("IDS_INV_TITLE").Grow();
    head.SecondaryButton("Sort", ui->_sortText).Compact().OnClick(&InventoryView::ShowSortMenu);
    const auto tabs = screen.Add<TabsComponent>("Tabs");
    ui->_tabsComponent = tabs;
    const auto list = screen.ScrollList().OnChange(&InventoryView::OnScrollValueChanged);
    ui->_scrollView = list;

    for (int place = 0; const auto& [type, name, titleKey] : Sections) {
        // Fills gaps in the numbers with hidden tabs, so that a tab's index equals its type. After
        // Consumables (3) the next place is 4, but Events is 5: one hidden tab takes 4.
        while (place++ < static_cast<int>(type))
            tabs->AddTab("Unused", {}, nullptr).Hidden();
        tabs->AddTab(name, titleKey, nullptr);
        const auto section = list.Add<InventorySection>(name);
        section.Find("Heading").Says(titleKey);
        section->ItemType = type;
        ui->_sections.emplace_back() = section;
    }
    ui->_inventorySortMenu = ui.Add<InventorySortMenu>("SortMenu");
}

void InventoryView::OnCreated() {
    _tabsComponent->CancelTabUpdateAction();
    _tabsComponent->TabButtonPressedAction += Bind<&InventoryView::OnTabButtonSelected>(this);
}

void InventoryView::Initialize() {
    _tabsComponent->SetCurrentTab(0, true);
    ScrollForTab(1);
    _inventorySortMenu->Initialize(SortStrategies, Bind<&InventoryView::OnSortPicked>(this));
    // Picks the current strategy as if the player had done so, which sets the button's text and
    // has the listeners sort.
    OnSortPicked(std::string(SortStrategies[static_cast<std::size_t>(_strategy)].first), _strategy);
}

void InventoryView::OnSortPicked(std::string titleKey, InventorySortingStrategy strategy) {
    _strategy = strategy;
    _sortText->SetLocalizedText("loc:IDS_SORT_SELECTION_TITLE: loc:" + titleKey);
    SortAction(strategy);
}

InventorySection& InventoryView::SectionOf(InventoryItemType type) const {
    // The type must be one that Build made a section for; the index of a hidden tab has none.
    return **std::ranges::find(_sections, type, [](const auto& section) { return section->ItemType; });
}

void InventoryView::SetSection(InventoryItemType type, std::span<const InventoryEntry> entries,
                               std::span<const std::string> newUids) {
    SectionOf(type).SetupItems(entries, newUids,
                               {this, [this, type](std::size_t index) { ItemPressedAction(type, index); }});
    // Of the tabs, these two carry a count of new things; in the other sections the tiles alone
    // are marked.
    if (type == InventoryItemType::Gear || type == InventoryItemType::Consumables)
        _tabsComponent->SetNotificationForTab(static_cast<int>(type),
                                              {.DefaultNotifications = static_cast<int>(newUids.size())});
}

void InventoryView::OnTabButtonSelected(int index, bool) {
    InventorySection& section = SectionOf(static_cast<InventoryItemType>(index));
    MarkAsSeen(section);
    // A scroll that is still running would pull the list towards the earlier tab.
    StopCoroutine(_scrollRoutine);
    _scrollRoutine = StartCoroutine(ScrollTo(&section));
}

void InventoryView::ScrollForTab(float position) {
    _scrollView->SetVerticalPosition(position);
    // Read back after the move, so the stored value is where the list really stands.
    _offsetOfTab = ListOffset();
}

Routine InventoryView::ScrollTo(Ref<InventorySection> section) {
    _scrollView->StopMovement();
    const Rect content = _scrollView->ContentBounds();
    const float hidden = content.Height - _scrollView->View().Size().Y;
    // When everything fits there is nothing to scroll, and the division below would be by zero.
    if (hidden <= 0) co_return;
    const float start = _scrollView->VerticalPosition();
    // Position 1 is the top and 0 the end. With 3000 of content in a view of 1000, 2000 is hidden:
    // a section 500 down gives 1 - 0.25 = 0.75, and one 2400 down is clamped to 0.
    const float target =
        1 -
        Clamp01((content.YMax() - _scrollView->BoundsInView(*section->GetRectTransform()).YMax()) / hidden);
    for (float progress = 0; progress < 1;) {
        // Capped at 1, so the last step lands on the target however long the frame was.
        progress = std::min(progress + Time::FrameTime() / TweenTime, 1.f);
        ScrollForTab(Lerp(start, target, progress));
        co_yield NextFrame;
    }
}

void InventoryView::OnScrollValueChanged(Vector2) {
    // Less than one unit from where a tab left the list counts as not moved, so the tab stays
    // chosen.
    if (_offsetOfTab && std::abs(ListOffset() - *_offsetOfTab) < 1) return;
    _offsetOfTab.reset();
    const Rect view = _scrollView->View().LocalRect();
    for (const auto& section : _sections) {
        const float top = _scrollView->BoundsInView(*section->GetRectTransform()).YMax();
        // The first section whose heading edge lies within the view wins, with one unit of
        // tolerance at the top. If there is none, as in the middle of a long section, the tab
        // stays as it is.
        if (top > view.YMax() + 1 || top < view.YMin()) continue;
        _tabsComponent->SetCurrentTab(static_cast<int>(section->ItemType), true);
        return MarkAsSeen(*section);
    }
}

// Clears the count on the tab and the blips on the tiles before it tells the listeners.
void InventoryView::MarkAsSeen(const InventorySection& section) {
    _tabsComponent->SetNotificationForTab(static_cast<int>(section.ItemType), {});
    section.HideBlips();
    SectionSeenAction(InventoryItemType(section.ItemType));
}

void InventoryView::OnBackOut() {
    // An open sort menu takes the back for itself; otherwise the listeners of LeaveAction decide.
    _inventorySortMenu->IsShown() ? _inventorySortMenu->Hide() : LeaveAction();
}

}  // namespace Havrel
