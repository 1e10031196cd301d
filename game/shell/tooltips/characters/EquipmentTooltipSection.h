/*
 * Declares the equipment section of the character card, which holds only widgets and keeps nothing
 * of the model.
 */
#pragma once

#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class EnemyEquipmentModel;
class IDatabaseService;

/// The piece of equipment that an enemy carries.
class EquipmentTooltipSection : public Component {
public:
    static void Build(Builder<EquipmentTooltipSection>& ui);

    // Const, as it changes the wired widgets and not the fields themselves.
    void Initialize(const EnemyEquipmentModel& equipment, const IDatabaseService& database) const;

private:
    Wired<TextComponent> _titleText;
    Wired<TextComponent> _healthValue;
    Wired<TextComponent> _powerMove;
    Wired<TextComponent> _passiveName;
    Wired<TextComponent> _passiveDescription;
};

}  // namespace Havrel
