#pragma once

#include <ranges>
#include <vector>

#include "models/battle/enemies/IEnemyModel.h"
#include "models/battle/teams/TeamModel.h"

namespace Havrel {

class RaidBossModel;
class RaidBossPartModel;

/// The enemies of the current phase. Parts of raid bosses may leave the battle for a while.
class EnemyTeamModel final : public TeamModel {
public:
    using EnemyList = ListPool<IEnemyModel*>::List;
    using Parts = std::vector<RaidBossPartModel*>;

    bool Add(IEnemyModel& enemy);
    /// All parts of a raid boss fall with its main part.
    bool Defeat(IBattleCharacterModel& member) override;
    /// Forgets the parts of a beaten raid boss, too: they have no place in the next phase.
    void Clear() noexcept override;

    // The lists of the team, with its members as the enemies that they are
    auto AllEnemies() const { return All() | AsEnemies; }
    auto UnspawnedEnemies() const { return Unspawned() | AsEnemies; }
    auto ActiveEnemies() const { return Active() | AsEnemies; }

    /// Whom a tile hits that flies up the column; null when nobody alive stands there.
    IEnemyModel* GetEnemyForColumn(int column) const;
    /// Those that come into view. Outside the initial phase the others come as many rows nearer.
    EnemyList GetUnspawnedEnemiesBeforeCurrentRow(int lastVisibleRow, int forwardMoves, bool isInitialPhase);
    bool IsThereAnEnemyOnTheLastPossibleRow() const;

    const Parts& RaidBossParts() const noexcept { return _parts; }
    RaidBossPartModel* RaidBossMainPart() const noexcept { return _mainPart; }
    /// Null unless it fights.
    RaidBossPartModel* ActiveRaidBossMainPart() const;
    bool IsRaidBossAlive() const { return ActiveRaidBossMainPart() != nullptr; }
    bool HasBossInTeam() const noexcept { return RaidBossModel != nullptr; }

    const Parts& GetUntargetableParts() const noexcept { return _untargetableParts; }
    void MakePartUntargetable(RaidBossPartModel& part);
    void MakePartTargetable(RaidBossPartModel& part);
    void MakeAllRaidBossPartsUntargetable();
    void BringBackAllRaidBossPartsIntoBattle();

    /// The latest one, which views may still show when it is beaten. Null in battles without one.
    Havrel::RaidBossModel* RaidBossModel = nullptr;

private:
    static constexpr auto AsEnemies = std::views::transform(&IBattleCharacterModel::AsEnemy);

    Parts _parts;
    Parts _untargetableParts;
    RaidBossPartModel* _mainPart = nullptr;
};

}  // namespace Havrel
