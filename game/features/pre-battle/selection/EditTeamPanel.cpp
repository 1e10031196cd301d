/*
 * Shows the pickable characters in two grids that share one scroll list, and narrows them with the
 * tags chosen in the filter menu. The owner hands in full lists, which are kept unfiltered.
 * Opening, new lists and changed tags all lead to ApplyFilters, which refills both grids from
 * them. Cards are filled as they come into view, through InitializeCard and the owner's event.
 * BuildMenus has to run after Build and before the menus are initialized or closed.
 */
#include "game/features/pre-battle/selection/EditTeamPanel.h"

#include <algorithm>

#include "engine/ui/CanvasScaler.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/CleanCharacterName.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void EditTeamPanel::Build(Builder<EditTeamPanel>& ui) {
    const auto title =
        ui.AsColumn().On(Surface::Panel).Pad(Space::Small).Gap(Space::Tiny).Row("Title").Pad(Space::Small, 0);
    title.Heading("IDS_PRE_EDIT_TITLE").Grow();
    title.IconButton("Filter", "filter").OnClick(&EditTeamPanel::ShowFilterMenu);
    title.IconButton("Sort", "sort").OnClick(&EditTeamPanel::ShowSortMenu);

    const auto list = ui.ScrollList();
    list.Bind(list->ValueChanged, &EditTeamPanel::OnScroll);
    ui->_viewport = list.Find("Viewport");
    ui->_restrictions = list.Paragraph().Named("Restrictions").Tint(Theme::Warning).Hidden();
    const auto grid = [&](std::string name) {
        const auto section = list.Grid(5, std::move(name)).Gap(Space::Small);
        section.SceneObject().GetComponent<GridLayout>()->SetUsualWidth(CanvasScaler().ReferenceSize.X);
        // The grid component sits on the section's own object but scrolls with the outer list, so
        // both grids move as one.
        Grid* const cards = section.SceneObject().AddComponent<Grid>();
        cards->Scroll = list;
        cards->Section = section;
        return cards;
    };
    ui->_teamGridAvailable = grid("Available");
    ui->_unavailableTitle = list.Note("IDS_PRE_UNAVAILABLE_TITLE").ContentX(Align::Center);
    ui->_teamGridUnavailable = grid("Unavailable");

    // Pinned to the viewport and not to the list's content, so it stays put while the restrictions
    // scroll away.
    const auto reminder = list.Find("Viewport").Pill("Reminder").Pin(Align::Center, Align::Start).Hidden();
    ui->_restrictionReminder = reminder.Text().Tint(Theme::Warning);
    // OnScroll sets triggers by these two names, so they must stay the same in both places.
    ui->_restrictionFoldoutAnimator = ui.Animate(Switch("Close", Look("Open").Active(reminder, {true})));
}

void EditTeamPanel::BuildMenus(const Builder<EditTeamPanel>& ui, const Builder<RectTransform>& root) {
    ui->_filterMenu = root.Add<FilterMenu>();
    ui->_characterSortMenu = root.Add<CharacterSortMenu>("SortMenu");
}

void EditTeamPanel::InitializeMenus(const CharacterList& allCharacters, CharacterSortingStrategy sorting) {
    _filterMenu->Initialize(Bind<&EditTeamPanel::AddFilter>(this), Bind<&EditTeamPanel::RemoveFilter>(this),
                            Bind<&EditTeamPanel::ClearFilters>(this));
    _filterMenu->UpdateWithPlayerState(allCharacters, _tags);
    // The panel never sorts: a choice is passed on as the Sort event, and a new order arrives
    // through UpdateCharacters.
    _characterSortMenu->Initialize(
        CharacterSort::Strategies,
        {this, [this](const std::string&, CharacterSortingStrategy strategy) { Sort(strategy); }});
    _characterSortMenu->Choose(sorting);
}

void EditTeamPanel::SetRestrictions(std::string_view text) const {
    _restrictions->SetText(text);
    _restrictionReminder->SetText(text);
    Activate(_restrictions, !text.empty());
}

// The order matters. ApplyFilters does nothing while the panel is inactive, so it is activated
// first, and the grids need their callback and canvas before they are filled.
void EditTeamPanel::Open() {
    GetGameObject()->SetActive(true);
    _restrictionsVisible = true;
    for (Grid* const grid : {_teamGridAvailable.Get(), _teamGridUnavailable.Get()}) {
        grid->SetOnIndexVisibleAction(Bind<&EditTeamPanel::InitializeCard>(this));
        grid->InitVirtualCanvas();
    }
    ApplyFilters();
}

// Only the grids are emptied. The character lists and the tags stay, so Open can fill the grids
// again without the owner.
void EditTeamPanel::Close() const {
    _teamGridAvailable->Clear();
    _teamGridUnavailable->Clear();
    GetGameObject()->SetActive(false);
    CloseMenu();
}

bool EditTeamPanel::CloseMenu() const {
    // Read before the menus are hidden, since afterwards both would report that they are closed.
    const bool wasOpen = _filterMenu->IsShown() || _characterSortMenu->IsShown();
    _filterMenu->Hide();
    _characterSortMenu->Hide();
    return wasOpen;
}

void EditTeamPanel::UpdateCharacters(CharacterList available, CharacterList unavailable) {
    _allAvailableCharacters = std::move(available);
    _allUnavailableCharacters = std::move(unavailable);
    // While the panel is closed this has no effect, and the new lists show at the next Open.
    ApplyFilters();
}

void EditTeamPanel::AddFilter(const FilterMenu::Tag& tag) {
    // A tag is held once at most, so a repeated choice doesn't refill the grids.
    if (std::ranges::count(_tags, tag) > 0) return;
    _tags.push_back(tag);
    ApplyFilters();
}

void EditTeamPanel::RemoveFilter(const FilterMenu::Tag& tag) {
    if (std::erase(_tags, tag) > 0) ApplyFilters();
}

void EditTeamPanel::ClearFilters() {
    _tags.clear();
    ApplyFilters();
}

void EditTeamPanel::ApplyFilters() const {
    if (!IsOpen()) return;
    // The characters are taken by value because the tags cut the list down in place. The full list
    // survives, so removing a tag brings people back. Tags add up: one may leave 12 of 40, and the
    // next 3 of those 12.
    const auto fill = [this](Grid& grid, CharacterList characters) {
        for (const FilterMenu::Tag& tag : _tags)
            tag->Filter(characters);
        grid.UpdateCharacters(characters);
        grid.SetData();
    };
    fill(*_teamGridAvailable, _allAvailableCharacters);
    fill(*_teamGridUnavailable, _allUnavailableCharacters);
    // Follows the filtered grid and not the full list, so the title goes when the filters leave
    // nobody below it.
    _unavailableTitle->SetActive(!_teamGridUnavailable->Entries.empty());
}

void EditTeamPanel::UpdateEditTeamPortraits() {
    for (const Grid* const grid : {_teamGridAvailable.Get(), _teamGridUnavailable.Get()}) {
        for (const auto& row : grid->Entries) {
            // Rows without a card are skipped; they get theirs filled when they come into view.
            if (row.Entry) InitializeCard(row.Data, *row.Entry);
        }
    }
}

void EditTeamPanel::InitializeCard(const Character& character, Card& card) {
    card.GetGameObject()->SetName(CleanCharacterName(character->Data()->FriendlyName()));
    OnIndexVisible(character, card);
    // Set after the owner has filled the card, so this has the last word. It also passes false,
    // which clears a mark left from an earlier drawing.
    card.ShowBonusIcon(ShowsSynergies && std::ranges::count(_synergizing, character) > 0);
}

void EditTeamPanel::OnScroll() {
    // The text and the viewport have different local spaces, so their edges are compared in world
    // space.
    const auto heightOf = [](const RectTransform& rect, float y) { return rect.TransformPoint({0, y, 0}).Y; };
    const RectTransform& text = *_restrictions->GetRectTransform();
    // Hidden restrictions count as visible, so the reminder never unfolds for an empty text.
    // Otherwise the lower edge of the text must be below the top of the viewport: with the top at
    // 1000, an edge at 900 is in view and one at 1010 has scrolled away.
    const bool isVisible =
        !text.GetGameObject()->IsActiveSelf() ||
        heightOf(text, text.LocalRect().Min().Y) < heightOf(*_viewport, _viewport->LocalRect().Max().Y);
    // Scrolling calls this again and again, so the trigger is set only when the visibility flips.
    if (std::exchange(_restrictionsVisible, isVisible) != isVisible)
        _restrictionFoldoutAnimator->SetTrigger(isVisible ? "Close" : "Open");
}

}  // namespace Havrel
