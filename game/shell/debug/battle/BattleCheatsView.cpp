/*
 * Builds a button that folds a panel of battle cheats in and out. Win and Lose share one handler,
 * as do the two charges, and the bound flag tells them apart. They act on the battle through the
 * BattleController pointer, which is set from outside after the panel is built.
 */
#include "game/shell/debug/battle/BattleCheatsView.h"

#include "battle/rules/BattleController.h"
#include "game/shell/debug/cheats/StoredSwitchToggle.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattleCheatsView::Build(Builder<BattleCheatsView>& ui) {
    const auto column =
        ui.Hud(SortingLayer::OverLoadingPopups).Pad(Space::Medium).Column().AlignY(Align::Start);
    column.IconButton("Cheats", "bug").AlignX(Align::Center).OnClick(&BattleCheatsView::OnCheatsPressed);
    const auto content = column.Panel("Buttons").Hidden();
    ui->_content = content;
    const auto buttons = content.Grid(2);
    buttons.PositiveButton("Win", "Win").Compact().OnClick(&BattleCheatsView::OnDecide, true);
    buttons.DangerButton("Lose", "Lose").Compact().OnClick(&BattleCheatsView::OnDecide, false);
    buttons.SecondaryButton("PlayerCharge", "Charge heroes")
        .Compact()
        .OnClick(&BattleCheatsView::OnCharge, true);
    buttons.SecondaryButton("EnemyCharge", "Charge enemies")
        .Compact()
        .OnClick(&BattleCheatsView::OnCharge, false);
    // The same helper fills the battle section of the cheats screen.
    StoredSwitchToggle::AddInvincibility(content);
}

void BattleCheatsView::OnDecide(bool isWon) {
    // In here the name means the member pointer, which hides the class of that name.
    if (BattleController) BattleController->Decide(isWon);
    // Folds the panel away so that the outcome can be seen, while OnCharge leaves it open for
    // further presses.
    Activate(_content, false);
}

void BattleCheatsView::OnCharge(bool playerTeam) {
    if (BattleController) BattleController->FillCharges(playerTeam);
}

}  // namespace Havrel
