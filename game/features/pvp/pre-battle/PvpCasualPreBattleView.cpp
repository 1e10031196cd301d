/*
 * Puts a row of opponent portraits on the shared pre-battle screen.
 */
#include "game/features/pvp/pre-battle/PvpCasualPreBattleView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PvpCasualPreBattleView::Build(Builder<PvpCasualPreBattleView>& ui) {
    ui.BuildBase<AbstractPreBattleView>();
    ui->_enemiesPortraits = ui.Find("Enemies").Add<OpponentTeamRow>();
}

void PvpCasualPreBattleView::SetEnemyPortraits(std::span<const Character> enemies) const {
    SetStageName("loc:IDS_PVP_PRE_TITLE");
    // Show fills the row and also returns the number displayed as the enemy team's power.
    SetEnemyTeamPower(std::to_string(_enemiesPortraits->Show(enemies)));
}

}  // namespace Havrel
