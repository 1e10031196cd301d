/*
 * Carries out a swap or an activation, then the cascades, then what follows a move. Refused moves
 * return before anything is counted, and the move counters go up only once PostBoardActions is
 * through.
 */
#include "battle/rules/turns/Moves.h"

#include "battle/rules/BattleState.h"
#include "battle/rules/turns/Cascades.h"
#include "battle/rules/turns/EnemyTurn.h"
#include "data/BattleReportPayload.h"
#include "match3/GridController.h"
#include "models/battle/BattleReport.h"

namespace Havrel::Rules {
namespace {

void FinishMove(BattleState& battle) {
    PostBoardActions(battle, true);
    ++battle.Report().NbTileMovesExecuted;
    // Autoplay moves count in both numbers.
    if (battle.Model.AutoPlayEnabled) ++battle.Report().NbTileMovesExecutedAutoplay;
}

}  // namespace

bool SwapTiles(BattleState& battle, const TileSwap& swap) {
    // The order matters: the swap is only tried while the battle runs.
    if (!battle.IsRunning() || !GridController::SwapTiles(battle.Board, swap, battle.Pass)) {
        battle.Tell(Facts::SwapRefused{swap});
        return false;
    }
    battle.Tell(Facts::TilesSwapped{battle.Pass});
    AddNbMovesBeforeFirstPowerMove(battle.Report());
    ProcessCascades(battle, swap);
    FinishMove(battle);
    return true;
}

bool ActivateTile(BattleState& battle, Vector2Int coordinates) {
    if (!battle.IsRunning() || !battle.Board.TileGrid.CoordinatesAreValid(coordinates) ||
        !GridController::UseTileEffect(battle.Board, coordinates, battle.Pass, true))
        return false;
    if (battle.Setup.Tutorial) battle.Setup.Tutorial->OnGridAction();
    // A tile swapped with itself stands for the activated one.
    ProcessCascades(battle, TileSwap{coordinates, coordinates}, true);
    FinishMove(battle);
    return true;
}

}  // namespace Havrel::Rules
