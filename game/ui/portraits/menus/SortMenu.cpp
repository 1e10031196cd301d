/*
 * Shows sort orders as rows and keeps the title key of the chosen one. A tap runs from the row's
 * OnClick to OnPanelTapped, which stores the key, unticks the other rows, reports the choice
 * through OnPicked and hides the menu.
 */
#include "game/ui/portraits/menus/SortMenu.h"

#include "core/events/SetListener.h"
#include "game/ui/portraits/menus/ListMenu.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void SortMenuEntry::Build(Builder<SortMenuEntry>& ui) {
    ui.AsRow().On(Surface::Card).Height(96).Pad(Space::Large, 0).OnClick(&SortMenuEntry::OnClick);
    ui->_title = ui.Text().Named("Title").Grow();
    ui->_image = ui.Icon("check", IconSize::Small).Named("Tick").Tint(Theme::Good);
}

void SortMenuEntry::Initialize(std::string titleKey, Handler<std::string> onTap, bool isActive) {
    _titleKey = std::move(titleKey);
    GetGameObject()->SetName(_titleKey);
    _title->SetLocalizationKey(_titleKey);
    SetListener(_tap, std::move(onTap));
    Activate(_image, isActive);
}

void SortMenuEntry::OnClick() {
    Activate(_image, !_image->IsActiveSelf());
    // Sends a copy, so the argument stays whole even if the handler gives this row another key.
    _tap(std::string(_titleKey));
}

void SortMenuBase::Build(Builder<SortMenuBase>& ui) {
    BuildListMenu({ui, ui.Self()}, "IDS_SORT_SELECTION_TITLE").CloseCross().OnClick(&SortMenuBase::Hide);
}

void SortMenuBase::Show() {
    GetGameObject()->SetActive(true);
    InitVirtualCanvas();
}

void SortMenuBase::InitializeEntry(const std::string& titleKey, SortMenuEntry& entry, int) {
    entry.Initialize(titleKey, Bind<&SortMenuBase::OnPanelTapped>(this), titleKey == _activeEntryName);
}

void SortMenuBase::OnPanelTapped(std::string titleKey) {
    _activeEntryName = titleKey;
    for (const Row& row : Entries) {
        // Rows without an entry are passed over; InitializeEntry ticks by _activeEntryName, which
        // is already the new key.
        if (row.Entry && row.Data != titleKey) row.Entry->ResetState();
    }
    OnPicked(titleKey);
    Hide();
}

}  // namespace Havrel
