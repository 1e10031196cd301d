/*
 * Switches between a list of events, the map of one event and any sections that a derived view
 * adds. The path holds the sections that were entered, and ShowTopSection makes its last one the
 * only active one. Open has to come first, because it stores the actions and starts the path with
 * the list. GoToSection then appends to the path, and the back action that it gives to the bottom
 * bar removes the last step again.
 */
#include "game/features/events/maps/BaseEventView.h"

#include <algorithm>
#include <string>

#include "engine/ui/layout/Layout.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

Node::Box BaseEventView::BuildSections(const Builder<BaseEventView>& ui, std::string_view titleKey) {
    const auto sections = ui.ScreenBetweenBars().Overlay("Sections").Grow();
    ui->_sections = sections;

    const auto list = sections.Column("Events").Grow().Gap(Space::Medium);
    list.Ribbon().Title(titleKey);
    const auto entries = list.Overlay().Grow();
    ui->_entries.Parent = entries.ScrollList().Gap(Space::Medium).Content();
    ui->_emptyText = entries.Heading("IDS_EVENT_CHECK_BACK_TITLE").Named("Empty");
    ui->_listViewSection = list;

    const auto map = sections.Column("Map").Grow().Gap(Space::Small).Hidden();
    ui->_banner = map.Add<EventHubEntry>("Banner");
    const auto ground = map.Overlay("Ground").Grow().Clipped();
    ui->_mapBackdrop = ground.Add<BlurredBackdrop>();
    // So large that the whole path lies on it.
    ground.Icon("island seed=story", 1800).Named("Island").Pin(Align::Center, Align::Center);
    const auto path = ground.ScrollList("Path").Gap(Space::None).Pad(0, Space::Large);
    ui->_mapScrollRect = path;
    // A short path begins at the bottom, too.
    ui->_mapNodes.Parent = path.Content().Pin(Align::Stretch, Align::End);
    ui->_mapViewSection = map;
    return sections;
}

void BaseEventView::Open(Actions actions) {
    _actions = std::move(actions);
    ClearEntries();
    _path = {_listViewSection};
    ShowTopSection();
    _topBar->ShowBar();
    _topBar->TogglePortrait(false);
    _bottomBar->SetBottomBarState({.Layout = ButtonLayout::CloseButton, .BackAction = _actions.Leave});
}

void BaseEventView::ClearEntries() {
    _entries.Clear();
    UpdateEmptyText();
}

void BaseEventView::AddEntry(std::shared_ptr<HubEvent> event, EntryOptions options) {
    EventHubEntry& entry = _entries.Get();
    // Taken before the event is moved away. The handler keeps the key rather than the entry,
    // because a pooled entry may by then show another event.
    const std::string key = event->Key();
    entry.Setup(std::move(event), std::move(options));
    entry.EventExpired = Handler<>(this, [this, key] { PoolEntry(key); });
    UpdateEmptyText();
}

void BaseEventView::PoolEntry(std::string_view key) {
    const auto entries = _entries.InUse();
    const auto found =
        std::ranges::find(entries, key, [](const auto& entry) { return entry->Shown()->Key(); });
    // Without a match nothing is pooled, as when ClearEntries came before the expiry.
    if (found != entries.end()) _entries.Pool(**found);
    UpdateEmptyText();
}

void BaseEventView::ShowMapForEvent(std::shared_ptr<MissionHubEvent> selectedEvent) {
    selectedEvent->InitializeRequirements();
    GoToSection(*_mapViewSection);
    // GoToSection has just set all the resources to None, so the one for this event has to be set
    // after it.
    ShowTopSection(ShownResource(*selectedEvent));
    _banner->Setup(selectedEvent, {.IsFeatured = true});
    LeaveWithEventOf(*_banner);
    _mapBackdrop->Show(selectedEvent->EventSprite());

    const Handler<int> pressed(
        this, [this, selectedEvent](int index) { _actions.MapNodePressed(selectedEvent, index); });
    _mapNodes.Clear();
    // Added from last to first, so that mission 0 ends up at the bottom: 3 missions are added as
    // 2, 1, 0.
    for (int index = selectedEvent->MissionCount() - 1; index >= 0; --index)
        _mapNodes.Get().Initialize(*selectedEvent, index, pressed);
    // The new nodes have to be laid out before the position is set, or it would be worked out from
    // the old height of the path.
    Layout::UpdateCanvases();
    // Scrolling is on for the jump to the bottom, and only then goes off for short paths: 5
    // missions stay fixed, 6 can be scrolled.
    _mapScrollRect->Vertical = true;
    _mapScrollRect->SetVerticalPosition(0);
    _mapScrollRect->Vertical = selectedEvent->MissionCount() >= MinimumMissionsAmountForScroll;
}

void BaseEventView::GoToSection(GameObject& section) {
    _path.emplace_back(&section);
    ShowTopSection();
    _bottomBar->SetBottomBarState({.Layout = ButtonLayout::SimpleCloseLayout,
                                   .BackAction = Bind<&BaseEventView::GoToPreviousView>(this)});
}

void BaseEventView::GoToPreviousView() {
    // The first section is never removed, since ShowTopSection needs a last element to show.
    if (_path.size() > 1) _path.pop_back();
    ShowTopSection();
}

// The cards of a section bring themselves up to date when it is shown.
void BaseEventView::ShowTopSection(TopBarResourceEnum resource) const {
    // Goes through the direct children only, so a section placed elsewhere would not be switched.
    for (const auto& section : _sections->Children())
        section->SetActive(section.get() == _path.back().Get());
    _topBar->SetTopBarResources(TopBarResourceEnum::None, TopBarResourceEnum::None, resource);
}

}  // namespace Havrel
