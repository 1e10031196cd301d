#pragma once

#include "game/features/roster/CharactersRosterTab.h"

namespace Havrel {

class Context;

/// The logic of the roster's tab of characters.
class CharacterRosterController final : public Trackable {
public:
    CharacterRosterController(Ref<Context> context, Ref<CharactersRosterTab> view);

    /// The command that waits for it, if that is the next.
    void ExecuteControllerCommands() const;

private:
    void OnViewEntered() const;
    void RefreshView(bool sortingChanged) const;
    void OnSortCharacters(CharacterSortingStrategy strategy) const;
    void OnCharacterInspected(const CharacterPortrait::Character& character) const;
    void GoToCharacterManagement(const std::string& uid) const;
    void PrepareFtueCharacterPress();

    const Ref<Context> _context;
    const Ref<CharactersRosterTab> _view;
    const Ref<RosterModel> _rosterModel;
};

}  // namespace Havrel
