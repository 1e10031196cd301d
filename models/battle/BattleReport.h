#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/AbilityType.h"
#include "data/TileType.h"

// What a battle notes for the server and for statistics. A new `BattleReportPayload` is an empty report.

namespace Havrel {

class IEnemyModel;
struct BattleReportPayload;

/// The parts of a raid boss count as the boss.
void AddDefeatedEnemy(BattleReportPayload& report, const IEnemyModel& enemy);

void AddUsedPowerMove(BattleReportPayload& report, std::string_view powerMoveUid,
                      std::string_view characterUid);
/// Only counts as long as no power move was used.
void AddNbMovesBeforeFirstPowerMove(BattleReportPayload& report) noexcept;
void AddUsedSynergy(BattleReportPayload& report, std::string_view synergyUid,
                    std::vector<std::string> characterUids, bool isManual);
void AddUsedBattleItem(BattleReportPayload& report, std::string_view battleItemUid);

// These only count special tiles.
void TryAddCreatedSpecialTile(BattleReportPayload& report, TileType type);
void TryAddMatchedSpecialTile(BattleReportPayload& report, TileType type);

/// Called for each cascade from the second on. A chain of them counts once, as the longest that it became.
void AddPlayerCombo(BattleReportPayload& report, int cascadeNumber);

struct DamageDealt {
    std::string_view Attacker;
    std::string_view Target;
    int Damage = 0;
    AbilityType Type = AbilityType::None;
    bool IsPlayer = false;  // the attacker is on the player's team
    bool IsSynergy = false;
};
void AddDamageDealt(BattleReportPayload& report, const DamageDealt& dealt);
void AddHealthGained(BattleReportPayload& report, std::string_view caster, AbilityType type,
                     int healthGained);

/// Begins the lists and the damage of the player anew. What else was counted stays.
void Clear(BattleReportPayload& report) noexcept;

}  // namespace Havrel
