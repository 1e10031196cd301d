#pragma once

#include "game/features/pre-battle/preparation/AbstractPreBattleView.h"
#include "game/features/pvp/matchmaking/OpponentTeamRow.h"

namespace Havrel {

/// The screen before a casual battle, with the opponent's team on its stage.
class PvpCasualPreBattleView final : public AbstractPreBattleView {
public:
    static void Build(Builder<PvpCasualPreBattleView>& ui);

    void SetEnemyPortraits(std::span<const Character> enemies) const;

private:
    Wired<OpponentTeamRow> _enemiesPortraits;
};

}  // namespace Havrel
