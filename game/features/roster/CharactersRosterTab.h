#pragma once

#include "game/ui/portraits/lists/CharacterSelection.h"
#include "game/ui/portraits/menus/FilterMenu.h"
#include "game/ui/portraits/menus/SortMenu.h"

namespace Havrel {

/// The roster's cells, with a mark on those whose shards a live event multiplies.
class CharacterSelectionRoster final : public CharacterSelection<CharacterPortraitRoster> {
private:
    void InitializeEntry(const CharacterPortrait::Character& character, CharacterPortraitRoster& entry,
                         int index) override;
};

/// The player's characters, recruited or not, with the menus that sort and filter them.
class CharactersRosterTab final : public Component {
public:
    static void Build(Builder<CharactersRosterTab>& ui);

    Event<> ViewEntered;
    // With the uid
    Event<std::string> CharacterSelected;
    Event<std::string> RecruitClicked;
    Event<CharacterPortrait::Character> CharacterInspected;
    Event<CharacterSortingStrategy> Sort;
    Event<> Filter;

    /// Drops the filters of the former visit.
    void InitializeView();
    void SetModels(Ref<RosterModel> roster, Ref<const ResourceModel> resources);
    void OnEnterTab() { ViewEntered(); }

    /// Fills the filter menu anew, and says how the characters are sorted.
    void UpdateWithPlayerState() const;
    /// Shows the filtered characters, and says what they are filtered by.
    void ApplyFilters() const;
    void BlockInput(bool isActive) const { _blockInputView->SetActive(isActive); }
    /// Whether one was open.
    bool CloseMenus() const;

private:
    void OnIndexVisible(const CharacterPortrait::Character& character, CharacterPortraitRoster& card);
    void AddFilter(const FilterMenu::Tag& filter);
    void RemoveFilter(const FilterMenu::Tag& filter);
    void ClearFilters();
    void ShowFilterMenu() const { _filterMenu->Show(); }
    void ShowSortMenu() const { _characterSortMenu->Show(); }

    Wired<TextComponent> _sortAppliedText;
    Wired<TextComponent> _filtersAppliedText;
    Wired<CharacterSelectionRoster> _characterSelection;
    Wired<FilterMenu> _filterMenu;
    Wired<CharacterSortMenu> _characterSortMenu;
    Wired<GameObject> _blockInputView;

    Ref<RosterModel> _rosterModel;
    Ref<const ResourceModel> _resourceModel;
};

}  // namespace Havrel
