/*
 * Builds the pause popup and passes each press on as an event. Build wires the three toggles to
 * their handlers, Initialize sets them to the current settings, and later changes run through
 * Switch, which sets the knob and then reports the value. Nothing here stores a setting, ends the
 * battle or closes the menu; that is up to the listeners.
 */
#include "game/features/battle-view/hud/menus/PauseMenu.h"

#include "game/features/battle-view/hud/HudLayout.h"

namespace Havrel {

void PauseMenu::Build(Builder<PauseMenu>& ui) {
    const auto dialog = InnerPopup(ui);
    ui.Find("Scrim").OnClick(&PauseMenu::ClosePressed);
    dialog.Title("IDS_BATTLE_PAUSE_TITLE");
    ui->_objectives = dialog.Add<BattleObjectivesSection>().On(Surface::Well);

    const auto setting = [&](const char* name, std::string_view key, void (PauseMenu::*onToggle)(bool)) {
        const auto row = dialog.Row();
        // The text grows, which pushes the toggle to the far end of the row.
        row.Text(key).Grow().ContentX(Align::Start);
        return row.Add<AnimatedToggle>(name).OnChange(onToggle);
    };
    ui->_musicToggle = setting("Music", "IDS_BATTLE_PAUSE_MUSIC", &PauseMenu::OnMusicToggle);
    ui->_sfxToggle = setting("Sfx", "IDS_BATTLE_PAUSE_SFX", &PauseMenu::OnSfxToggle);
    ui->_powerSaverToggle =
        setting("PowerSaver", "IDS_BATTLE_PAUSE_POWER_SAVER", &PauseMenu::OnPowerSaverToggle);

    const auto buttons = dialog.Row().ContentX(Align::Stretch);
    buttons.DangerButton("Flee", "IDS_BATTLE_PAUSE_FLEE_BTN").OnClick(&PauseMenu::FleePressed);
    // Fight means to go on, so it raises the same event as the cross and the scrim.
    buttons.PrimaryButton("Fight", "IDS_BATTLE_PAUSE_FIGHT_BTN").OnClick(&PauseMenu::ClosePressed);
    dialog.CloseCross().OnClick(&PauseMenu::ClosePressed);
}

void PauseMenu::Switch(const AnimatedToggle& toggle, Event<bool>& toggled, bool active) {
    // Game time stands still, so the knob can't slide.
    toggle.SetState(active);
    toggled(active);
}

void PauseMenu::Initialize(const GameSettings::Values& settings) const {
    _musicToggle->SetInitialState(settings.MusicEnabled);
    _sfxToggle->SetInitialState(settings.SfxEnabled);
    _powerSaverToggle->SetInitialState(settings.PowerSaverEnabled);
}

}  // namespace Havrel
