#pragma once

#include "engine/objects/Wired.h"
#include "engine/ui/controls/Toggle.h"
#include "game/shell/debug/cheats/CheatsBattle.h"
#include "game/ui/widgets/builder/Node.h"

namespace Havrel {

/// A check box that shows a stored switch, and sets it.
class StoredSwitchToggle final : public Component {
public:
    static Builder<Toggle> AddTo(const Node& parent, const char* caption, StoredSwitch stored);
    /// Those of the player's characters and of the enemies.
    static void AddInvincibility(const Node& parent);

    void OnEnabled() override { _toggle->SetOnWithoutNotice(_switch.IsOn()); }

private:
    void OnToggled(bool isOn) { _switch.Set(isOn); }

    Wired<Toggle> _toggle;
    StoredSwitch _switch{};
};

}  // namespace Havrel
