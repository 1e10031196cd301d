/*
 * Stacks a heading, a line and a paragraph, and fills them from a role's localization keys and the
 * character's colour.
 */
#include "game/ui/widgets/characters/RoleDescriptionComponent.h"

#include "core/errors/EnumName.h"
#include "data/CharacterRoleData.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void RoleDescriptionComponent::Build(Builder<RoleDescriptionComponent>& ui) {
    ui->_title = ui.AsColumn().Gap(Space::Tiny).Heading();
    ui->_divider = ui.Divider();
    ui->_descriptionText = ui.Paragraph().FontSize(32);
}

void RoleDescriptionComponent::Initialize(const CharacterRoleData& role, ColorType color) const {
    _title->SetLocalizationKey(role.LocalizationKey.value_or(""));
    _descriptionText->SetLocalizationKey(role.DescriptionKey);
    // The palette is asked by the name of the colour, not its value, so renaming a ColorType value
    // changes the key used here.
    _divider->SetColor(ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(EnumName(color)));
}

}  // namespace Havrel
