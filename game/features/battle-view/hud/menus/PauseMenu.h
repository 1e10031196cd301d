/*
 * Declares the pause popup, whose choices leave as events: two for the buttons and one for each
 * toggle. Listeners have to act on them, for the menu itself keeps no settings.
 */
#pragma once

#include "game/services/app-core/settings/GameSettings.h"
#include "game/ui/widgets/objectives/BattleObjectivesSection.h"
#include "game/ui/widgets/switches/AnimatedToggle.h"

namespace Havrel {

/// The objectives, the settings that matter in a battle, and the way out of it.
class PauseMenu final : public Component {
public:
    static void Build(Builder<PauseMenu>& ui);

    Event<> FleePressed;
    Event<> ClosePressed;
    Event<bool> MusicToggled;
    Event<bool> SfxToggled;
    Event<bool> PowerSaverToggled;

    /// Raises nothing.
    void Initialize(const GameSettings::Values& settings) const;
    // Usable only once Build has wired the section.
    BattleObjectivesSection& Objectives() const { return *_objectives; }

private:
    // Each handler pairs a toggle with its own event; a mix-up would move one knob and report
    // another setting.
    void OnMusicToggle(bool active) { Switch(*_musicToggle, MusicToggled, active); }
    void OnSfxToggle(bool active) { Switch(*_sfxToggle, SfxToggled, active); }
    void OnPowerSaverToggle(bool active) { Switch(*_powerSaverToggle, PowerSaverToggled, active); }
    static void Switch(const AnimatedToggle& toggle, Event<bool>& toggled, bool active);

    Wired<BattleObjectivesSection> _objectives;
    Wired<AnimatedToggle> _musicToggle;
    Wired<AnimatedToggle> _sfxToggle;
    Wired<AnimatedToggle> _powerSaverToggle;
};

}  // namespace Havrel
