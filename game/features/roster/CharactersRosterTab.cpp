/*
 * Builds the character page of the roster and ties its menus, labels and grid to the roster model.
 * A change of filter goes from the menu into the model's FilteredTags and then out as the Filter
 * event, while a chosen sort leaves just as the Sort event; neither redraws the grid here.
 * UpdateWithPlayerState and ApplyFilters read the model back into the labels, the menu and the
 * cells. Those two and the callback that fills a cell dereference the models, so SetModels has to
 * come before them.
 */
#include "game/features/roster/CharactersRosterTab.h"

#include <algorithm>
#include <fmt/ranges.h>

#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/characters/CleanCharacterName.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/extensions/GameObjectExtension.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void CharacterSelectionRoster::InitializeEntry(const CharacterPortrait::Character& character,
                                               CharacterPortraitRoster& entry, int index) {
    CharacterSelection::InitializeEntry(character, entry, index);
    const auto rewards = RootServices::TryGet<ResourceUtil>();
    // Set in either case, so that a cell used again for another character loses the mark of the
    // former one. Without a bound ResourceUtil the mark stays off.
    entry.ShowResourceMultiplierIndicator(rewards && rewards->IsCharacterShardsInMultiplierEvent(*character));
}

void CharactersRosterTab::Build(Builder<CharactersRosterTab>& ui) {
    const auto choices = ui.AsColumn().Row().ContentX(Align::Stretch);
    // Makes one button and hands back its text, so that the label can be rewritten later. The sort
    // label starts empty and waits for UpdateWithPlayerState, while the filter label starts with
    // the text for no filter.
    const auto choice = [&](const char* name, std::string_view icon, std::string_view text,
                            void (CharactersRosterTab::*show)() const) {
        const auto button = choices.Row(name)
                                .On(Surface::Card)
                                .Height(Theme::SmallButtonHeight)
                                .Pad(Space::Medium, 0)
                                .OnClick(show);
        button.Icon(icon, IconSize::Small).Tint(Theme::Accent);
        return button.Text(text).Grow().FontSize(34);
    };
    ui->_sortAppliedText = choice("Sort", "sort", "", &CharactersRosterTab::ShowSortMenu);
    ui->_filtersAppliedText =
        choice("Filter", "filter", "IDS_FILTER_NONE_DESC", &CharactersRosterTab::ShowFilterMenu);
    ui->_characterSelection = ui.ScrollGrid(3, "Cards").With<CharacterSelectionRoster>();
    ui->_characterSortMenu = ui.Add<CharacterSortMenu>("SortMenu");
    ui->_filterMenu = ui.Add<FilterMenu>("FilterMenu");
    ui->_blockInputView = ui.TouchArea("Block").Hidden();
}

void CharactersRosterTab::InitializeView() {
    using Self = CharactersRosterTab;
    _filterMenu->Initialize(Bind<&Self::AddFilter>(this), Bind<&Self::RemoveFilter>(this),
                            Bind<&Self::ClearFilters>(this));
    _characterSortMenu->Initialize(
        CharacterSort::Strategies,
        {this, [this](const std::string&, CharacterSortingStrategy strategy) { Sort(strategy); }});
    // Set before the canvas is initialized, so that a cell that turns visible from then on finds
    // its callback.
    _characterSelection->SetOnIndexVisibleAction(Bind<&Self::OnIndexVisible>(this));
    _characterSelection->InitVirtualCanvas();
}

void CharactersRosterTab::SetModels(Ref<RosterModel> roster, Ref<const ResourceModel> resources) {
    _rosterModel = std::move(roster);
    _resourceModel = std::move(resources);
}

void CharactersRosterTab::UpdateWithPlayerState() const {
    // The menu gets SortedCharacters and not FilteredCharacters, so its choice doesn't depend on
    // what the present filters leave.
    std::vector<CharacterPortrait::Character> all;
    for (const std::string& uid : _rosterModel->SortedCharacters())
        all.push_back(_rosterModel->GetCharacter(uid));
    _filterMenu->UpdateWithPlayerState(all, _rosterModel->FilteredTags);
    _sortAppliedText->SetLocalizedText("loc:IDS_SORT_SELECTION_TITLE: loc:" +
                                       _characterSortMenu->Choose(_rosterModel->SortingStrategy));
}

void CharactersRosterTab::ApplyFilters() const {
    // Each key carries its own prefix: two tags with the keys A and B give
    // "loc:IDS_FILTER_SELECTION_TITLE: loc:A, loc:B".
    std::vector<std::string> names;
    for (const auto& tag : _rosterModel->FilteredTags)
        names.push_back("loc:" + tag->GetLocalizationKey());
    _filtersAppliedText->SetLocalizedText(
        names.empty() ? "loc:IDS_FILTER_NONE_DESC"
                      : fmt::format("loc:IDS_FILTER_SELECTION_TITLE: {}", fmt::join(names, ", ")));
    // The tags above are read for the label alone; which cells appear is up to what the model
    // returns here.
    _characterSelection->UpdateCharacters(_rosterModel->FilteredCharacters());
    _characterSelection->SetData();
}

bool CharactersRosterTab::CloseMenus() const {
    // Read before the menus are hidden, as both would count as closed afterwards.
    // RostersView::OnBackOut takes the answer as a sign that the back key has been used up.
    const bool wasOpen = _filterMenu->IsShown() || _characterSortMenu->IsShown();
    _filterMenu->Hide();
    _characterSortMenu->Hide();
    return wasOpen;
}

void CharactersRosterTab::OnIndexVisible(const CharacterPortrait::Character& character,
                                         CharacterPortraitRoster& card) {
    // The reset comes first, as everything below it is set for the new character.
    card.ResetView();
    card.Initialize(character, *_resourceModel, _rosterModel.Get(), false);
    card.GetGameObject()->SetName(CleanCharacterName(character->Data()->FriendlyName()));
    // A cell that has the component already keeps it and gets just the new ID: the uid "abc" makes
    // "RosterCharacterabc".
    GetOrAddComponent<TutorialButton>(*card.GetGameObject())->TutorialButtonID =
        "RosterCharacter" + character->Uid();
    card.SetOnClickAction({this, [this](const std::string& uid) { CharacterSelected(uid); }});
    card.SetOnLongPressAction(
        {this, [this](const CharacterPortrait::Character& held) { CharacterInspected(held); }});
    card.OnRecruit += {this, [this](const std::string& uid) { RecruitClicked(uid); }};
}

void CharactersRosterTab::AddFilter(const FilterMenu::Tag& filter) {
    // A tag that is set already changes nothing, so this method adds no duplicate and raises no
    // needless Filter.
    if (std::ranges::count(_rosterModel->FilteredTags, filter) > 0) return;
    _rosterModel->FilteredTags.push_back(filter);
    Filter();
}

void CharactersRosterTab::RemoveFilter(const FilterMenu::Tag& filter) {
    // std::erase returns how many tags it removed; at 0 the list is as before and no event is
    // raised.
    if (std::erase(_rosterModel->FilteredTags, filter) > 0) Filter();
}

void CharactersRosterTab::ClearFilters() {
    // Works before SetModels too, when there is no list to clear. Filter is raised even then, and
    // also if no tag was set.
    if (_rosterModel) _rosterModel->FilteredTags.clear();
    Filter();
}

}  // namespace Havrel
