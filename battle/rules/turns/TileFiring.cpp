/*
 * Turns matched tiles into damage to enemies and charge for both sides. FireTiles sends the plain
 * tiles off in a fixed order and the homing ones after them, then updates the report and raises
 * the match triggers. Each shot opens its own tile scope, in which Hit deals the damage and Charge
 * fills the characters' specials. When the battle has ended or no hero is active nothing fires,
 * yet the tiles are still removed, counted and raised.
 */
#include "battle/rules/turns/TileFiring.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/damage/Damage.h"
#include "battle/rules/damage/Formulas.h"
#include "data/BattleReportPayload.h"
#include "data/PvpBattleDetails.h"
#include "data/logging/HvLogger.h"
#include "models/battle/BattleReport.h"

namespace Havrel::Rules {
namespace {

using enum TriggerUsageContext;
using TileList = ListPool<TilePtr>::List;

bool IsHomingTile(const TilePtr& tile) noexcept { return tile->SpecialTypeIndex() == TileType::Square; }

// Compares column, then row, then uid, so a tile at (1, 4) goes before one at (2, 0). The order
// has to be fixed because choosing a target may draw from battle.Random(): another order would
// give the draws to other tiles.
TileList OrderFiredTiles(const MatchData::Tiles& matched) {
    TileList ordered;
    ordered.assign(matched.begin(), matched.end());
    std::ranges::sort(ordered, {}, [](const TilePtr& tile) {
        return std::tuple(tile->Coordinates().X, tile->Coordinates().Y, tile->Uid());
    });
    return ordered;
}

// A converted tile keeps its uid, which is how it is matched to the removed one. An empty pointer
// means that the tile was not converted.
TilePtr FindConvertedTileOrDefault(const MatchData& matchData, int uid) {
    const auto& converted = matchData.GetModifiedTiles();
    const auto found =
        std::ranges::find_if(converted, [&](const TilePtr& tile) { return tile->Uid() == uid; });
    return found == converted.end() ? TilePtr() : *found;
}

// Returns the gain even when it is zero and no fact is told; callers pass it on to
// RaiseChargeGained as it is.
double Charge(BattleState& battle, Character& character, const TilePtr& tile, float multiplier) {
    const double gained = Formulas::GainCharge(battle, character, multiplier);
    if (gained > 0) battle.Tell(Facts::TileCharged{tile, character, gained});
    return gained;
}

void ChargeForFirstHit(BattleState& battle, IEnemyModel& enemy, const TilePtr& tile) {
    // Sets the flag and reads its old value in one step, so further hits give nothing until
    // something clears it.
    if (!std::exchange(enemy.HitByTile, true))
        Charge(battle, enemy, tile, battle.Config.EnemySpecialWhenAttacked);
}

void Hit(BattleState& battle, const Scopes::Tile& tile, IEnemyModel& enemy, float multiplier) {
    // The attack has no attacker, just the colour of the tile. The damage is worked out from the
    // whole player team, not from its active heroes alone.
    DamageInfo attack = DamageInfo::Simple(nullptr, enemy, tile.Fired->TypeIndex(), 1);
    attack.Tile = tile.Fired;
    DamageInfos infos;
    GetPlayerTileDamage(battle, attack, battle.Model.PlayerTeam.All(), multiplier, infos);
    CommonDamage(battle, infos, &tile);
}

// The ghost factor comes on top of the normal charge: with 2 per tile and a factor of 0.5, a ghost
// tile gives 1.
float GetTileSpecialMultiplier(const BattleState& battle, bool isGhostTile) {
    const BattleConfig& config = battle.Config;
    if (!isGhostTile) return config.PlayerSpecialPerTile;
    const bool isPvp = Is<PvpBattleDetails>(*battle.Setup.Details);
    return config.PlayerSpecialPerTile *
           (isPvp ? config.GhostTileMultiplierInPvpMode : config.GhostTileMultiplier);
}

void FireHomingTile(BattleState& battle, const TilePtr& tile, IEnemyModel& enemy) {
    const BattleConfig& config = battle.Config;
    const Scopes::Tile fired{tile, true};
    const auto scope = battle.Open(fired);
    Hit(battle, fired, enemy, config.HomingTileMultiplier);
    for (Character* const hero : battle.Model.PlayerTeam.GetActiveCharactersOfType(tile->TypeIndex())) {
        // Both factors apply: with 2 per tile and a homing factor of 3, the hero is charged with a
        // multiplier of 6.
        const float multiplier = config.PlayerSpecialPerTile * config.HomingTileSpecialMultiplier;
        RaiseChargeGained(battle, hero, *hero, Charge(battle, *hero, tile, multiplier));
        ChargeForFirstHit(battle, enemy, tile);
    }
}

/// All choose their enemies before any hits.
void FireHomingTiles(BattleState& battle, const TileList& firedTiles) {
    // Asked first, so that the lack of a living enemy is logged only when a homing tile was due to
    // fire.
    if (std::ranges::none_of(firedTiles, IsHomingTile)) return;
    if (std::ranges::none_of(battle.Model.EnemyTeam.Active(), IsAlive))
        return HvLogger::LogHvError("FireHomingTargets - No available enemy to shoot homing tile at.");

    // Choosing up front keeps the draws and the choices independent of the damage. Two tiles may
    // settle on the same enemy, and the second still flies there if the first defeats it.
    std::vector<std::pair<TilePtr, IEnemyModel*>> pairs;
    for (const TilePtr& tile : firedTiles) {
        if (IsHomingTile(tile)) pairs.emplace_back(tile, ChooseTargetForHomingTile(battle, *tile));
    }
    for (const auto& [tile, enemy] : pairs) {
        // A homing tile without a target does nothing here. It charges no heroes either, unlike a
        // plain tile that meets nobody.
        if (enemy) FireHomingTile(battle, tile, *enemy);
    }
}

void UpdateMatchTilesIfNeeded(BattleState& battle, const TilePtr& tile) {
    if (!battle.Model.DoesAnyGroupContainColorAndType(tile->TypeIndex(), tile->SpecialTypeIndex())) return;
    battle.Model.AddMatchedTile(tile->TypeIndex(), tile->SpecialTypeIndex());
    battle.Tell(Facts::TileCountedForGoal{tile});
}

void TriggerTilesMatched(BattleState& battle, const MatchData& matchData) {
    MultiTilesTriggerPayload all;
    all.MatchedTiles.reserve(matchData.GetMatchedTiles().size());
    for (const TilePtr& tile : matchData.GetMatchedTiles()) {
        // The payload is built in the list and raised from there, so the trigger for the whole
        // match later gets the same payloads. The single triggers come before it.
        battle.Abilities.Raise({TriggerType::SingleTileMatched},
                               all.MatchedTiles.emplace_back(PayloadOf(*tile)), HoldUntilCascadesFinished);
        TryAddMatchedSpecialTile(battle.Report(), tile->SpecialTypeIndex());
    }
    // Hands the list over; it must not be used after this.
    battle.Abilities.Raise({TriggerType::MultiTilesMatched}, std::move(all), HoldUntilCascadesFinished);

    for (const TilePtr& tile : matchData.GetModifiedTiles()) {
        TryAddCreatedSpecialTile(battle.Report(), tile->SpecialTypeIndex());
        battle.Abilities.Raise({TriggerType::SpecialTileCreated}, PayloadOf(*tile),
                               HoldUntilCascadesFinished);
    }
}

}  // namespace

void FireTiles(BattleState& battle, const MatchData& matchData) {
    if (matchData.GetMatchedTiles().empty()) return;
    const TileList tiles = OrderFiredTiles(matchData.GetMatchedTiles());
    // Settled once for the whole match and not asked again between shots.
    const bool canFire = !battle.HasEnded() && battle.Model.PlayerTeam.HasActive();

    for (const TilePtr& tile : tiles) {
        // Told for each matched tile, including colourless and homing ones, and before the tile's
        // own shot.
        battle.Tell(Facts::TileRemoved{tile, FindConvertedTileOrDefault(matchData, tile->Uid())});
        // The target is looked up just for tiles that fire, so the others neither draw a random
        // number nor count as a blank match.
        if (canFire && tile->TypeIndex() != ColorType::NoColor && !IsHomingTile(tile))
            FireTile(battle, tile, TryFindActiveTargetEnemy(battle, *tile));
        UpdateMatchTilesIfNeeded(battle, tile);
    }
    if (canFire) FireHomingTiles(battle, tiles);
    battle.Report().NbTilesDestroyed += static_cast<int>(tiles.size());
    TriggerTilesMatched(battle, matchData);
}

void FireTile(BattleState& battle, const TilePtr& tile, TileTarget target) {
    const Scopes::Tile fired{tile, target.IsHoming};
    const auto scope = battle.Open(fired);
    if (IEnemyModel* const enemy = target.Enemy) {
        Hit(battle, fired, *enemy, 1);
        // The enemy gains charge for each tile that hits it, and below once more for the first:
        // the first tile gives both amounts, the next just this one.
        RaiseChargeGained(battle, enemy, *enemy,
                          Charge(battle, *enemy, tile, battle.Config.EnemySpecialPerTileHit));
        ChargeForFirstHit(battle, *enemy, tile);
    }

    // Without an enemy the tile is a ghost and charges the heroes at the ghost rate.
    const float multiplier = GetTileSpecialMultiplier(battle, !target.Enemy);
    for (Character* const hero : battle.Model.PlayerTeam.GetActiveCharactersOfType(tile->TypeIndex()))
        RaiseChargeGained(battle, hero, *hero, Charge(battle, *hero, tile, multiplier),
                          HoldUntilCascadesFinished);
}

}  // namespace Havrel::Rules
