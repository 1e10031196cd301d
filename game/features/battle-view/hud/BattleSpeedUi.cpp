/*
 * Wires a round button that cycles the battle speed when unlocked and otherwise toggles a tooltip
 * with the unlock requirement.
 */
#include "game/features/battle-view/hud/BattleSpeedUi.h"

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattleSpeedUi::Build(Builder<BattleSpeedUi>& ui) {
    ui.AsOverlay().Size(96);
    ui.Backdrop()->SetSprite(Theme::RoundButtonSprite(Tone::Muted));
    ui.OnClick(&BattleSpeedUi::OnPressed);
    ui->_label = ui.Number().FontSize(36);
    ui->_lock = ui.Icon("lock", 48);
    const auto tooltip =
        ui.Card("Tooltip").Size(480, 140).Pin(Align::End, Align::Center, {-112, 0}).Centered().Hidden();
    ui->_tooltip = tooltip.OnClick(&BattleSpeedUi::HideToolTip);
    ui->_tooltipText = tooltip.Paragraph();
}

// Needs a non-null speed. Whether the label or the lock shows is settled here, and a press does
// not refresh it.
void BattleSpeedUi::Initialize(Ref<IBattleSpeed> speed) {
    _speed = std::move(speed);
    Activate(_label, _speed->IsUnlocked());
    Activate(_lock, !_speed->IsUnlocked());
    _tooltipText->SetText(_speed->UnlockRequirementString());
    UpdateButtonText();
}

void BattleSpeedUi::OnPressed() {
    // Build wires the click before Initialize supplies the speed, so an early press does nothing.
    if (!_speed) return;
    if (!_speed->IsUnlocked()) return _tooltip->SetActive(!_tooltip->IsActiveSelf());
    _speed->CycleBattleSpeed();
    UpdateButtonText();
}

void BattleSpeedUi::UpdateButtonText() const {
    _label->SetText(ToText(_speed->GetCurrentPlayerFacingBattleSpeed()) + "x");
}

}  // namespace Havrel
