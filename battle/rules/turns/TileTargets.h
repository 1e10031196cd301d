#pragma once

#include "battle/rules/Characters.h"
#include "match3/tiles/BaseTile.h"

// Whom tiles fly at.

namespace Havrel {
class EnemyTeamModel;
}

namespace Havrel::Rules {

struct BattleState;

struct TileTarget {
    IEnemyModel* Enemy = nullptr;
    /// Taunt or stealth have turned it away from its column.
    bool IsHoming = false;
};

/// The enemy in the tile's column, unless another taunts or it hides. Nobody counts as a blank match.
TileTarget TryFindActiveTargetEnemy(BattleState& battle, const BaseTile& tile);
/// The enemy that the player has singled out, or else one that suits the colour. Null for nobody.
IEnemyModel* ChooseTargetForHomingTile(BattleState& battle, const BaseTile& tile);

/// Not while another taunts, nor while it hides and another doesn't.
bool CanBeSingledOut(const EnemyTeamModel& team, const IEnemyModel& enemy);

}  // namespace Havrel::Rules
