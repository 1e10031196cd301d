/*
 * Turns a plain bar into one of five pieces with a number over it, then recolours it where that is
 * asked for and rewrites the number at each change of ratio.
 */
#include "game/features/battle-view/hud/bars/HealthBar.h"

#include "game/features/battle-view/hud/bars/BarSplits.h"
#include "game/features/battle-view/hud/bars/BattleUiSettings.h"

namespace Havrel {

void HealthBar::Build(Builder<HealthBar>& ui) {
    ui.BuildBase<Bar>();
    ui->SetColor(BattleUiSettings::EnemyHealthColor);
    BarSplits::Cover(ui, 5, 2);
    ui->_textualValue = ui.Number().Named("Points").FontSize(25).Cover(6).Centered();
}

void HealthBar::SetPercentage(float ratio) {
    using namespace BattleUiSettings;
    Bar::SetPercentage(ratio);
    // Both bounds belong to the lower colour: 0.3 is still low, 0.6 still medium.
    if (UseMultiColor) {
        SetColor(ratio <= LowHealthPercentage      ? LowHealthColor
                 : ratio <= MediumHealthPercentage ? MediumHealthColor
                                                   : HighHealthColor);
    }
    // The number shown never drops below MinValue.
    _textualValue->SetText(std::to_string(std::max(ValueOf(ratio), MinValue)));
}

}  // namespace Havrel
