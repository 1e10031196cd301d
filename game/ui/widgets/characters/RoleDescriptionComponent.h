#pragma once

#include "data/ColorType.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

struct CharacterRoleData;

/// A role's name and what it means, divided by a line in the character's colour.
class RoleDescriptionComponent : public UIComponent {
public:
    static void Build(Builder<RoleDescriptionComponent>& ui);

    void Initialize(const CharacterRoleData& role, ColorType color) const;
    void ResetState() override {}

private:
    Wired<TextComponent> _title;
    Wired<TextComponent> _descriptionText;
    Wired<Image> _divider;
};

}  // namespace Havrel
