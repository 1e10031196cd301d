/*
 * Reads and writes on/off switches in the player settings under fixed keys. Nothing is cached, so
 * a change shows at the next IsOn, whoever made it.
 */
#pragma once

#include "engine/application/PlayerSettings.h"

namespace Havrel {

/// A developer's switch that lasts from run to run.
struct StoredSwitch {
    // Without a stored value the default counts, as 0 or 1.
    bool IsOn() const { return PlayerSettings::GetInt(Key, IsOnAtFirst) == 1; }
    void Set(bool isOn) const {
        PlayerSettings::SetInt(Key, isOn);
        PlayerSettings::Save();
    }

    // Renaming a key loses the stored choice.
    const char* Key;
    bool IsOnAtFirst = false;
};

namespace CheatsBattle {
inline constexpr StoredSwitch PlayerCharactersInvincible{
    "Havrel.Cheats.Battle.PlayerCharactersInvincibleActive"};
inline constexpr StoredSwitch EnemyCharactersInvincible{
    "Havrel.Cheats.Battle.EnemyCharactersInvincibleActive"};
inline constexpr StoredSwitch HvLogo{"Havrel.Cheats.Battle.HvLogoEnabled", true};
}  // namespace CheatsBattle

}  // namespace Havrel
