/*
 * Lays a role's icon over a disc whose material carries the character's colour. SetRole sets the
 * material at once, while the icon comes through the callback of a load.
 */
#include "game/ui/widgets/characters/RolesComponent.h"

#include "data/CharacterRoleData.h"
#include "data/SpriteDataRef.h"
#include "data/presentation/palettes/MaterialSwatches.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void RolesComponent::Build(Builder<RolesComponent>& ui) {
    ui->_primaryRoleMaterial = ui.Size(64).Picture("shape circle fill=#FFFFFF,#9A9A9A border=#202020");
    ui->_primaryRole = ui.Picture().Named("Icon").Cover(-10);
}

void RolesComponent::SetRole(const CharacterRoleData& role, ColorType color) {
    _iconLoad.Start(this, SpriteBundledRef(role.IconSprite), [this](const AssetPtr<Sprite>& sprite) {
        // A load that brings no sprite leaves the icon that was there before.
        if (sprite) _primaryRole->SetSprite(sprite);
    });
    _primaryRoleMaterial->SetMaterial(
        MaterialSwatches::CharacterManagement::GetGradientSpecialMaterial(color));
}

}  // namespace Havrel
