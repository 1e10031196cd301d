#pragma once

#include <chrono>

#include "engine/ui/controls/Toggle.h"
#include "game/shell/debug/cheats/CheatsPanel.h"

namespace Havrel {

/// Tutorials, the level, time, invitations and the migration of the player's data.
class CheatsPlayerDataPanel final : public CheatsPanel {
public:
    static void Build(Builder<CheatsPlayerDataPanel>& ui);

    void OnUpdate() override;

private:
    void OnSetPlayerLevel();
    void OnSetFriendInvite();
    void Shift(std::chrono::milliseconds by) { _currentTimeOffset += by; }
    void OnApplyTime();
    void OnResetTime();
    /// Restarts the game, whose next requests for the player's state ask for that version.
    void OnMigrate();

    Wired<InputField> _playerLevelInputField;
    Wired<InputField> _friendInviteInputField;
    Wired<Label> _timeLabel;
    Wired<Toggle> _persistenceToggle;
    Wired<Dropdown> _migratedVersionDropdown;
    std::chrono::milliseconds _currentTimeOffset{};
};

}  // namespace Havrel
