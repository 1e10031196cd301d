/*
 * Declares a panel whose requests go out as cheat events and whose answers come back through three
 * setters, one for each message label. Initialize has to run before a league can be chosen, since
 * it fills the dropdown and the trophies behind it.
 */
#pragma once

#include <vector>

#include "game/shell/debug/cheats/CheatsPanel.h"

namespace Havrel {

class IDatabaseService;

/// Asks for an opponent by account, or for so many trophies.
class CheatsBattlePvpPanel final : public CheatsPanel {
public:
    // Compared with the size of the text as typed, so a space counts too.
    static constexpr std::size_t AccountIdLength = 13;

    static void Build(Builder<CheatsBattlePvpPanel>& ui);

    void Initialize(const IDatabaseService& database);

    // Dropped while the panel is hidden.
    void SetPvpOpponentMessage(std::string_view message) const { Tell(*_accountIdMessageField, message); }
    void SetPvpTrophiesMessage(std::string_view message) const { Tell(*_trophiesMessageField, message); }
    void SetLeagueTrophiesMessage(std::string_view message) const { Tell(*_leagueMessageField, message); }

private:
    void OnFindOpponentWithAccountId();
    void OnSetTrophies();
    void OnLeagueSelected(int option);
    // The new text is ignored: the edit itself makes the old message stale, and an empty one hides
    // the label.
    void OnAccountIdTextValueChanged(const std::string&) { SetPvpOpponentMessage({}); }
    void OnSetPvpTrophiesTextValueChanged(const std::string&) { SetPvpTrophiesMessage({}); }
    void Tell(Label& label, std::string_view message) const;

    Wired<InputField> _accountIdField;
    Wired<InputField> _trophiesField;
    Wired<Label> _accountIdMessageField;
    Wired<Label> _trophiesMessageField;
    Wired<Label> _leagueMessageField;
    Wired<Dropdown> _leagueSelection;
    /// By the dropdown's options.
    std::vector<int> _leagueTrophies;
};

}  // namespace Havrel
