/*
 * Shows a share as a coloured percentage, so that 0.25 with isPositive set reads "+25 %";
 * isPositive chooses sign and style, and a share of 0 deactivates the object.
 */
#include "game/features/inventory/StatBonus.h"

#include <fmt/format.h>

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void StatBonus::Build(Builder<StatBonus>& ui) { ui->_value = ui.AsRow().On(Surface::Pill).Number(); }

void StatBonus::Show(double bonusAmount, bool isPositive) const {
    GetGameObject()->SetActive(bonusAmount != 0);
    _value->SetText(fmt::format("{}{} %</style>", isPositive ? "<style=textGreen>+" : "<style=textPenalty>-",
                                std::llround(bonusAmount * 100)));
}

}  // namespace Havrel
