/*
 * Writes what happens in a battle into its report. Several events are kept twice, as an entry in a
 * list and as a total per key, and the two have to be updated together. The totals per key go
 * through Count, and entries for enemies, power moves and synergies pass Checked before they are
 * stored, so a refused one changes neither list nor total.
 */
#include "models/battle/BattleReport.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "data/BattleReportPayload.h"
#include "data/EnemyDefeatedData.h"
#include "data/PowerMoveUsedData.h"
#include "data/SynergyUsedData.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel {

namespace {

/// Totals wrap around, as they do on the server.
template <class Key>
void Count(OrderedDictionary<Key, std::int32_t>& counts,
           typename OrderedDictionary<Key, std::int32_t>::Lookup key, std::int32_t amount = 1) {
    std::int32_t& count = counts.GetOrAdd(key);
    // Signed overflow would be undefined, so the sum is made unsigned: 2147483647 plus 1 becomes
    // -2147483648. Negative amounts work the same way, which AddPlayerCombo relies on.
    count = static_cast<std::int32_t>(static_cast<std::uint32_t>(count) + static_cast<std::uint32_t>(amount));
}

/// Refuses entries that name nobody.
template <class Entry>
std::shared_ptr<Entry> Checked(std::shared_ptr<Entry> entry) {
    CheckRecord(*entry);
    return entry;
}

// Parts of a raid boss are reported under the boss's uid, so they share one total. The cast relies
// on IsRaidBoss being true for nothing but a RaidBossPartModel.
const std::string& UidOf(const IEnemyModel& enemy) {
    return enemy.IsRaidBoss() ? static_cast<const RaidBossPartModel&>(enemy).RaidBossUid() : enemy.Uid();
}

}  // namespace

void AddDefeatedEnemy(BattleReportPayload& report, const IEnemyModel& enemy) {
    const auto entry = std::make_shared<EnemyDefeatedData>();
    entry->Uid = UidOf(enemy);
    entry->IsMinionBoss = enemy.IsMinionBoss();
    entry->IsRaidBoss = enemy.IsRaidBoss();
    report.DefeatedEnemies.push_back(Checked(entry));
    Count(report.DefeatedEnemyCounts, entry->Uid);
}

// Keeps one entry for each pair of move and character and raises its count when the pair occurs
// again.
void AddUsedPowerMove(BattleReportPayload& report, std::string_view powerMoveUid,
                      std::string_view characterUid) {
    const auto isSame = [&](const auto& used) {
        return used->Uid == powerMoveUid && used->CharacterUid == characterUid;
    };
    auto entry = std::ranges::find_if(report.UsedPowerMoves, isSame);
    if (entry == report.UsedPowerMoves.end()) {
        const auto added = std::make_shared<PowerMoveUsedData>();
        added->Uid = powerMoveUid;
        added->CharacterUid = characterUid;
        // Inserting may invalidate the old iterator, so the one returned for the new entry takes
        // its place.
        entry = report.UsedPowerMoves.insert(entry, Checked(added));
    }
    ++(*entry)->Count;
    report.NbPowerMoveUsedPerCharacter.Set(characterUid, (*entry)->Count);
}

// Counts until the first power move is recorded. A move reported after its own power move is
// therefore no longer included.
void AddNbMovesBeforeFirstPowerMove(BattleReportPayload& report) noexcept {
    if (report.UsedPowerMoves.empty()) ++report.NbMovesBeforeFirstPowerMove;
}

void AddUsedSynergy(BattleReportPayload& report, std::string_view synergyUid,
                    std::vector<std::string> characterUids, bool isManual) {
    const auto entry = std::make_shared<SynergyUsedData>();
    entry->Uid = synergyUid;
    entry->Characters = std::move(characterUids);
    entry->IsManual = isManual;
    report.UsedSynergies.push_back(Checked(entry));
    Count(report.UsedSynergyCounts, synergyUid);
}

void AddUsedBattleItem(BattleReportPayload& report, std::string_view battleItemUid) {
    report.UsedBattleItems.emplace_back(battleItemUid);
    Count(report.UsedBattleItemCounts, battleItemUid);
}

void TryAddCreatedSpecialTile(BattleReportPayload& report, TileType type) {
    // The range check depends on the order of the enumerators, so a type added between the two
    // bounds is counted as well. TryAddMatchedSpecialTile has a different upper bound.
    if (type < TileType::Horizontal || type > TileType::Morvokh) return;
    report.CreatedSpecialTiles.push_back(type);
    Count(report.CreatedSpecialTileCounts, type);
}

void TryAddMatchedSpecialTile(BattleReportPayload& report, TileType type) {
    if (type < TileType::Horizontal || type > TileType::Square) return;
    Count(report.NbSpecialTilesExecuted, type);
}

// Counts a chain of cascades once, at the length it has reached, provided that each step is
// reported in turn. Steps 2, 3 and 4 leave a single combo of 4, since each step above 2 takes back
// the one before.
void AddPlayerCombo(BattleReportPayload& report, int cascadeNumber) {
    auto& combos = report.NbComboExecuted;
    Count(combos, cascadeNumber);
    if (cascadeNumber <= 2) return;
    Count(combos, cascadeNumber - 1, -1);
    // Drops totals that have come down to 0, and also the -1 that arises when the step before was
    // never reported.
    if (combos[cascadeNumber - 1] <= 0) combos.Remove(cascadeNumber - 1);
}

// The player's totals put a synergy before a power move. A synergy of type PowerMove that deals 50
// adds 50 to the synergy damage and nothing to the player's power move damage, yet the attacker's
// own power move total still grows by 50. Damage taken is counted per target for both sides.
void AddDamageDealt(BattleReportPayload& report, const DamageDealt& dealt) {
    const bool isPowerMove = dealt.Type == AbilityType::PowerMove;
    if (dealt.IsPlayer) {
        report.PlayerDamageDealt += dealt.Damage;
        if (dealt.IsSynergy) {
            report.PlayerSynergyMoveDamageDealt += dealt.Damage;
        } else if (isPowerMove) {
            report.PlayerPowerMoveDamageDealt += dealt.Damage;
        }
    }
    Count(report.TotalDmgTakenPerCharacter, dealt.Target, dealt.Damage);
    if (isPowerMove) Count(report.TotalDmgPowerMovePerCharacter, dealt.Attacker, dealt.Damage);
}

void AddHealthGained(BattleReportPayload& report, std::string_view caster, AbilityType type,
                     int healthGained) {
    // Healing of any other type leaves the report unchanged.
    if (type == AbilityType::PowerMove) Count(report.TotalHealPowerMovePerCharacter, caster, healthGained);
}

// Resets just the fields named here. Others, such as UsedPowerMoves, the combos and the totals per
// character, keep their values.
void Clear(BattleReportPayload& report) noexcept {
    report.DefeatedEnemies.clear();
    report.DefeatedEnemyCounts.clear();
    report.UsedSynergies.clear();
    report.UsedSynergyCounts.clear();
    report.UsedBattleItems.clear();
    report.UsedBattleItemCounts.clear();
    report.CreatedSpecialTiles.clear();
    report.CreatedSpecialTileCounts.clear();
    report.HasQuit = false;
    report.NumBattleStarEarned = 0;
    report.PlayerDamageDealt = 0;
    report.BattleDuration = 0;
    report.PlayerPowerMoveDamageDealt = 0;
    report.PlayerSynergyMoveDamageDealt = 0;
}

}  // namespace Havrel
