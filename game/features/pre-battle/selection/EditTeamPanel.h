#pragma once

#include "game/ui/portraits/CharacterPortraitPrebattlePlayer.h"
#include "game/ui/portraits/lists/CharacterSelection.h"
#include "game/ui/portraits/menus/FilterMenu.h"
#include "game/ui/portraits/menus/SortMenu.h"
#include "models/requirements/CharacterMatching.h"

namespace Havrel {

/// The characters from which a team is picked: those who are available, and below them those who aren't. It
/// filters them itself, and asks its owner to sort them.
class EditTeamPanel final : public Component {
public:
    using Character = CharacterPortrait::Character;
    using Card = CharacterPortraitPrebattlePlayer;

    static void Build(Builder<EditTeamPanel>& ui);
    /// The menus cover the whole screen, so they are added to its root, after all else.
    static void BuildMenus(const Builder<EditTeamPanel>& ui, const Builder<RectTransform>& root);

    /// Whether those are marked who have a synergy with the team.
    bool ShowsSynergies = true;

    Event<CharacterSortingStrategy> Sort;
    /// For the owner to fill a card, when it comes into view or is drawn again.
    Event<const Character&, Card&> OnIndexVisible;

    void InitializeMenus(const CharacterList& allCharacters, CharacterSortingStrategy sorting);
    /// What the battle asks of the team; empty for nothing.
    void SetRestrictions(std::string_view text) const;

    /// The filters stay.
    void UpdateCharacters(CharacterList available, CharacterList unavailable);
    void UpdateGroupBonusesMap(CharacterList synergizing) { _synergizing = std::move(synergizing); }
    /// Draws the cards that are in view again.
    void UpdateEditTeamPortraits();

    void Open();
    /// With its menus.
    void Close() const;
    bool IsOpen() const { return GetGameObject()->IsActiveSelf(); }
    /// False when none was open.
    bool CloseMenu() const;

private:
    using Grid = CharacterSelection<Card>;

    void ShowFilterMenu() const { _filterMenu->Show(); }
    void ShowSortMenu() const { _characterSortMenu->Show(); }
    void AddFilter(const FilterMenu::Tag& tag);
    void RemoveFilter(const FilterMenu::Tag& tag);
    void ClearFilters();
    void ApplyFilters() const;
    void InitializeCard(const Character& character, Card& card);
    void OnScroll();

    Wired<Grid> _teamGridAvailable;
    Wired<Grid> _teamGridUnavailable;
    Wired<GameObject> _unavailableTitle;
    Wired<FilterMenu> _filterMenu;
    Wired<CharacterSortMenu> _characterSortMenu;

    // The restrictions head the list. Once they have scrolled away, a reminder unfolds in their place.
    Wired<TextComponent> _restrictions;
    Wired<TextComponent> _restrictionReminder;
    Wired<RectTransform> _viewport;
    Wired<Animator> _restrictionFoldoutAnimator;
    bool _restrictionsVisible = true;

    CharacterList _allAvailableCharacters;
    CharacterList _allUnavailableCharacters;
    CharacterList _synergizing;
    std::vector<FilterMenu::Tag> _tags;
};

}  // namespace Havrel
