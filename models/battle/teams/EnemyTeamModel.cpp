/*
 * Keeps enemies in the lists of the base team, and raid boss parts in lists of its own as well.
 * Adding a part registers it, and defeating the main part takes the others with it. Leaving the
 * battle moves an active part to a waiting list, from which it can return.
 */
#include "models/battle/teams/EnemyTeamModel.h"

#include <algorithm>
#include <utility>

#include "data/constants/GameConstants.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel {

bool EnemyTeamModel::Add(IEnemyModel& enemy) {
    if (enemy.IsRaidBoss()) {
        auto& part = static_cast<RaidBossPartModel&>(enemy);
        if (part.IsMainPart()) _mainPart = &part;
        _parts.push_back(&part);
    }
    return AddMember(enemy);
}

bool EnemyTeamModel::Defeat(IBattleCharacterModel& member) {
    // Kept from the first call, because the loop below defeats the main part once more.
    const bool wasActive = TeamModel::Defeat(member);
    if (_mainPart && *_mainPart == member) {
        for (RaidBossPartModel* const part : _parts)
            TeamModel::Defeat(*part);
    }
    return wasActive;
}

void EnemyTeamModel::Clear() noexcept {
    TeamModel::Clear();
    _parts.clear();
    _untargetableParts.clear();
    _mainPart = nullptr;
}

IEnemyModel* EnemyTeamModel::GetEnemyForColumn(int column) const {
    for (IEnemyModel* const enemy : ActiveEnemies()) {
        if (!enemy->Health().IsEmpty() && enemy->Position.IsOverlappingWithColumn(column)) return enemy;
    }
    return nullptr;
}

EnemyTeamModel::EnemyList EnemyTeamModel::GetUnspawnedEnemiesBeforeCurrentRow(int lastVisibleRow,
                                                                              int forwardMoves,
                                                                              bool isInitialPhase) {
    EnemyList inView;
    for (IEnemyModel* const enemy : UnspawnedEnemies()) {
        if (enemy->Position.Row < lastVisibleRow) {
            inView.push_back(enemy);
        } else if (forwardMoves > 0 && !isInitialPhase) {
            // With 6 as the last visible row, an enemy on row 8 that comes 2 nearer lands on row
            // 6. This call doesn't return it, since its row was tested before.
            enemy->Position.Row -= forwardMoves;
        }
    }
    return inView;
}

bool EnemyTeamModel::IsThereAnEnemyOnTheLastPossibleRow() const {
    return std::ranges::any_of(ActiveEnemies(), [](const IEnemyModel* enemy) {
        return enemy->Position.Row == GameConstants::MaxStartingRowForAnEnemy;
    });
}

RaidBossPartModel* EnemyTeamModel::ActiveRaidBossMainPart() const {
    return std::ranges::find(Active(), _mainPart) == Active().end() ? nullptr : _mainPart;
}

void EnemyTeamModel::MakePartUntargetable(RaidBossPartModel& part) {
    part.IsUntargetable = true;
    // A part that isn't active gets the flag but no place in the waiting list, so bringing all
    // back leaves it out.
    if (std::ranges::find(Active(), &part) == Active().end()) return;
    Remove(part);
    _untargetableParts.push_back(&part);
}

void EnemyTeamModel::MakePartTargetable(RaidBossPartModel& part) {
    part.IsUntargetable = false;
    std::erase(_untargetableParts, &part);
    // AddMember and not Add, which would list the part among the boss parts a second time.
    AddMember(part);
    Spawn(part);
}

void EnemyTeamModel::MakeAllRaidBossPartsUntargetable() {
    for (RaidBossPartModel* const part : _parts)
        MakePartUntargetable(*part);
}

void EnemyTeamModel::BringBackAllRaidBossPartsIntoBattle() {
    // The list is emptied before the loop, since MakePartTargetable erases from it and would upset
    // the iteration.
    for (RaidBossPartModel* const part : std::exchange(_untargetableParts, {}))
        MakePartTargetable(*part);
}

}  // namespace Havrel
