#pragma once

#include "engine/ui/controls/Dropdown.h"
#include "game/features/guild/rows/GuildIcon.h"
#include "game/features/guild/screen/GuildBaseView.h"
#include "game/ui/players/forms/CheckedField.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/switches/AnimatedToggle.h"

namespace Havrel {

/// The one form to found a guild and to edit it. Its controller works the controls.
class GuildEditView final : public GuildBaseView {
public:
    static void Build(Builder<GuildEditView>& ui);

    Wired<TextComponent> Title;
    Wired<GuildIcon> Icon;
    Wired<ButtonComponent> EditIconButton;
    Wired<CheckedField> Alias;
    Wired<CheckedField> Description;
    Wired<Dropdown> Location;
    /// On for a closed guild.
    Wired<AnimatedToggle> ClosedToggle;
    Wired<ButtonComponent> PrivacyInfoButton;
    Wired<ButtonComponent> DeleteButton;
    Wired<ButtonComponent> ConfirmButton;
};

}  // namespace Havrel
