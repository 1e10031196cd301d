/*
 * Puts a check box under a parent node and attaches the component that ties it to a stored switch.
 */
#include "game/shell/debug/cheats/StoredSwitchToggle.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

Builder<Toggle> StoredSwitchToggle::AddTo(const Node& parent, const char* caption, StoredSwitch stored) {
    const auto box = parent.CheckBox(caption, caption);
    const auto self = box.With<StoredSwitchToggle>();
    self->_toggle = box;
    self->_switch = stored;
    // A change goes through OnToggled to the switch; OnEnabled sets the box without notice, so
    // showing the value doesn't write it back.
    return box.OnChange(&StoredSwitchToggle::OnToggled);
}

void StoredSwitchToggle::AddInvincibility(const Node& parent) {
    AddTo(parent, "Heroes are invincible", CheatsBattle::PlayerCharactersInvincible);
    AddTo(parent, "Enemies are invincible", CheatsBattle::EnemyCharactersInvincible);
}

}  // namespace Havrel
