/*
 * Shows a character's portrait beside the name and description of an ability. Build makes the
 * three widgets once, and Initialize fills them from a character, an ability and a level.
 */
#include "game/ui/portraits/group-bonuses/CharacterGroupBonusEntry.h"

#include "data/abilities/AbilityLevels.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"

namespace Havrel {

void CharacterGroupBonusEntry::Build(Builder<CharacterGroupBonusEntry>& ui) {
    ui.AsRow().On(Surface::Well).Gap(Space::Medium);
    ui->_portraitInstance = ui.Add<CharacterPortraitPrebattlePlayer>("Portrait");
    const auto words = ui.Column().Grow().Gap(Space::Tiny);
    ui->_abilityNameText = words.Heading().Named("Ability");
    ui->_descriptionText = words.Paragraph().Named("Description");
}

void CharacterGroupBonusEntry::Initialize(CharacterPortrait::Character model, const AbilityData& ability,
                                          int level) const {
    // Resets the portrait before it is filled, as the same entry can be given one character after
    // another.
    _portraitInstance->ResetView();
    _portraitInstance->Initialize(std::move(model), false, false);
    _abilityNameText->SetLocalizationKey(GetAbilityNameLocalizationKey(ability));
    AbilityLocalizationUtils::ShowAbilityDescription(*_descriptionText, ability, level, nullptr);
}

}  // namespace Havrel
