/*
 * Draws a slot's mark as a faint hexagon with two hidden pictures over it, a filled hexagon and a
 * plus. Each state sets both pictures through ShowParts, so nothing of the state before is left
 * showing.
 */
#include "game/ui/widgets/characters/GearSlotComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GearSlotComponent::Build(Builder<GearSlotComponent>& ui) {
    ui.Size(32).Picture("shape hexagon").Tint(Theme::Ink.WithAlpha(0.8f));
    ui->_equippedIcon = ui.Picture("shape hexagon fill=#8FD0FF,#2F63E0").Named("Equipped").Hidden();
    ui->_plusIcon = ui.Picture("plus").Named("Plus").Hidden();
}

void GearSlotComponent::SetReady(bool levelReached) const {
    ShowParts(false, true);
    _plusIcon->SetColor(levelReached ? Theme::Good : Theme::Warning);
}

void GearSlotComponent::ShowParts(bool equipped, bool plus) const {
    Activate(_equippedIcon, equipped);
    Activate(_plusIcon, plus);
}

}  // namespace Havrel
