/*
 * Builds the bar once from the BottomTabs table and then only switches its parts on and off. Build
 * adds a button and a highlight for each row, and the later methods find them by the row's
 * position, so it has to run first. The controller chooses the layout, whose flags decide which
 * tabs and exits are seen, and selects a tab by its context.
 */
#include "game/shell/home/bars/BottomNavigationBarView.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void BottomNavigationBarView::Build(Builder<BottomNavigationBarView>& ui) {
    // Above the screens, although it lies below them on the stack.
    const auto bar = ui.Hud(SortingLayer::Ui, 100)
                         .Overlay("Bar")
                         .Height(Theme::BottomBarHeight)
                         .Pin(Align::Stretch, Align::End);
    ui->_background = bar.Backdrop(Surface::Strip);

    const auto tabs = bar.Row("Tabs")
                          .Grow()
                          .Pad(Space::Small)
                          .Gap(Space::Tiny)
                          .ContentX(Align::Stretch)
                          .ContentY(Align::Stretch);
    for (const BottomTab& row : BottomTabs) {
        const auto tab = tabs.Add<BottomNavigationBarButtonComponent>(row.Name).OnClick(
            &BottomNavigationBarView::OnTabTapped, row.Id);
        tab.Find("Icon").Shows(row.Icon);
        tab.Find("Caption").Says(row.CaptionKey);
        const auto highlight = tab.Backdrop(Surface::Highlight).Named("Selected").Hidden();
        // First among its siblings, so it is drawn under the icon and the caption.
        highlight.Rectangle().SetAsFirstSibling();
        const auto mark = tab.With<TutorialButton>();
        mark->TutorialButtonID = "Bar" + std::string(ToString(row.Id));
        mark->Sign = tab.Find("Message");
        // Both lists grow by one for each row, in the order of the table. SetLayout, Select and
        // TabOf count on that.
        ui->_tabs.emplace_back() = tab;
        ui->_highlights.emplace_back() = highlight;
    }

    // Found by the name that its row gives it, so renaming that row in BottomTabs breaks this
    // lookup.
    const auto map = tabs.Find("LivingWorld").Find("Icon");
    ui->_searching = map.Effect("Searching", Theme::Info);
    ui->_finding = map.Effect("Finding");

    const auto exits = bar.Row("Exits").Grow().Pad(Space::Large, 0);
    ui->_close =
        exits.IconButton("Close", "arrow-left").OnClick(&BottomNavigationBarView::OnCloseTapped).Hidden();
    exits.Spacer();
    ui->_home = exits.IconButton("Home", "home").OnClick(&BottomNavigationBarView::OnHomeTapped).Hidden();
    exits.Find("Close").With<TutorialButton>()->TutorialButtonID = "BarClose";
    exits.Find("Home").With<TutorialButton>()->TutorialButtonID = "BarHome";
    // Added last, so it lies over the tabs and exits when it is shown.
    ui->_shield = bar.TouchArea("Shield").Hidden();
}

void BottomNavigationBarView::SetLayout(ButtonLayout layout) const {
    using enum ButtonLayout;
    // A tab is seen when the layout has its button flag, whichever tab is selected.
    for (std::size_t i = 0; i < BottomTabs.size(); ++i)
        _tabs[i]->GetGameObject()->SetActive(HasAny(layout, BottomTabs[i].Button));
    _close->SetActive(HasAny(layout, CloseButton));
    _home->SetActive(HasAny(layout, HomeButton));
    _background->SetActive(!HasAny(layout, SimpleCloseLayout) && !HasAny(layout, NoneNoBackground));
}

void BottomNavigationBarView::Select(ContextId id) const {
    // An id without a tab leaves the highlight where it was, so a layout can change without a new
    // selection.
    if (!TabOf(id)) return;
    for (std::size_t i = 0; i < BottomTabs.size(); ++i)
        _highlights[i]->SetActive(BottomTabs[i].Id == id);
}

BottomNavigationBarButtonComponent* BottomNavigationBarView::TabOf(ContextId id) const {
    const auto row = std::ranges::find(BottomTabs, id, &BottomTab::Id);
    // The third row gives index 2, and so _tabs[2]. An id that is not in the table gives null,
    // which callers have to expect.
    return row == BottomTabs.end() ? nullptr
                                   : _tabs[static_cast<std::size_t>(row - BottomTabs.begin())].Get();
}

}  // namespace Havrel
