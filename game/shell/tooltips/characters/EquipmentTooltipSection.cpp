/*
 * Shows an enemy's equipment as a card with its title, its health and up to two abilities.
 * `Initialize` can run again for another enemy: it hides the ability texts first and then fills
 * those for which the equipment has a named ability.
 */
#include "game/shell/tooltips/characters/EquipmentTooltipSection.h"

#include "data/AbilityData.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel {

void EquipmentTooltipSection::Build(Builder<EquipmentTooltipSection>& ui) {
    const auto head = ui.AsColumn().On(Surface::Card).Gap(Space::Tiny).Row();
    ui->_titleText = head.Heading().FontSize(36).Grow();
    head.Icon("heart", IconSize::Tiny).Tint(Theme::Bad);
    ui->_healthValue = head.Number();
    ui->_powerMove = ui.Paragraph().FontSize(32);
    ui->_passiveName = ui.Note().Tint(Theme::Accent);
    ui->_passiveDescription = ui.Paragraph().FontSize(32);
}

void EquipmentTooltipSection::Initialize(const EnemyEquipmentModel& equipment,
                                         const IDatabaseService& database) const {
    using AbilityLocalizationUtils::ShowAbilityDescription;
    // An ability counts only if it exists and its name key is neither missing nor empty.
    const auto isNamed = [](const auto& ability) {
        return ability && !ability->NameKey.value_or("").empty();
    };
    // Without this step a text from the previous equipment would remain when the new one lacks
    // that ability.
    for (const auto* const text : {&_powerMove, &_passiveName, &_passiveDescription})
        (*text)->Hide();
    // The level counts from 1 and the description from 0, so level 1 is passed as 0.
    if (const auto move = equipment.PowermoveAbility(); isNamed(move))
        ShowAbilityDescription(*_powerMove, *move, equipment.PowerMoveAbilityLevel() - 1, &database);
    if (const auto passive = equipment.PassiveAbility(); isNamed(passive)) {
        _passiveName->SetLocalizationKey(*passive->NameKey);
        ShowAbilityDescription(*_passiveDescription, *passive, equipment.PassiveAbilityLevel() - 1, nullptr);
    }
    _titleText->SetLocalizedText("loc:IDS_CHAR_EQUIPMENT_TITLE - " + equipment.Data()->LocalizedName());
    _healthValue->SetText(equipment.Health().Current());
}

}  // namespace Havrel
