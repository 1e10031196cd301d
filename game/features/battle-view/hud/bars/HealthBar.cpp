#include "game/features/battle-view/hud/bars/HealthBar.h"

#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/bars/BattleUiSettings.h"

namespace Havrel {

void HealthBar::Build(Builder<HealthBar>& ui) {
    constexpr int Fragments = 5;
    ui.BuildBase<Bar>();
    ui->SetColor(BattleUiSettings::EnemyHealthColor);
    for (int i = 1; i < Fragments; ++i) {
        const auto split =
            HudLayout::Plate(ui, "panel fill=#000000 radius=0").Tint(Theme::Ink.WithAlpha(0.3f));
        const float x = static_cast<float>(i) / Fragments;
        split.Rectangle().SetAnchors({x, 0}, {x, 1});
        split.Rectangle().SetSizeDelta({2, -4});
    }
    ui->_textualValue = ui.Number().Named("Points").FontSize(25).Cover(6).Centered();
}

void HealthBar::SetPercentage(float ratio) {
    using namespace BattleUiSettings;
    Bar::SetPercentage(ratio);
    if (UseMultiColor) {
        SetColor(ratio <= LowHealthPercentage      ? LowHealthColor
                 : ratio <= MediumHealthPercentage ? MediumHealthColor
                                                   : HighHealthColor);
    }
    _textualValue->SetText(std::to_string(std::max(ValueOf(ratio), MinValue)));
}

}  // namespace Havrel
