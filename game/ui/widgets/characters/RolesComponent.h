/*
 * Declares a badge of two images, and keeps the load of its icon as a member beside them.
 */
#pragma once

#include "client-kit/assets/LatestLoad.h"
#include "client-kit/components/UIComponent.h"
#include "data/ColorType.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

struct CharacterRoleData;

/// A role's icon on the character's colour.
class RolesComponent : public UIComponent {
public:
    static void Build(Builder<RolesComponent>& ui);

    void SetRole(const CharacterRoleData& role, ColorType color);
    // Clears nothing: the icon and material of the last SetRole stay.
    void ResetState() override {}

private:
    Wired<Image> _primaryRole;
    Wired<Image> _primaryRoleMaterial;
    LatestLoad _iconLoad;
};

}  // namespace Havrel
