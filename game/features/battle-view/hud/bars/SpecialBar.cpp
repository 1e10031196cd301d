#include "game/features/battle-view/hud/bars/SpecialBar.h"

#include "game/features/battle-view/hud/bars/BattleUiSettings.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void SpecialBar::Build(Builder<SpecialBar>& ui) {
    ui.BuildBase<Bar>();
    ui->SetColor(Color::Hex(0x4FD8FF));
}

float SpecialBar::GetCorrectLerpTime(bool falls) const {
    return falls ? BattleUiSettings::BarFillTime : BattleUiSettings::SpecialBarEmptyTime;
}

void SpecialBar::CheckAfterFillAnimation() {
    if (TargetRatio() > 0.99f) PlayAbilityReady();
}

}  // namespace Havrel
