/*
 * Applies the ability effects that work on the board: destroying gems, replacing tiles, recoloring
 * tiles to match characters, and changing gem odds. Destroyed gems can become shots, which are
 * aimed while the gems still lie on the board and resolved after they are removed. Both kinds of
 * replacement gather their tiles in Replacements, which announces them together in Finish.
 * Destroying and replacing end with ShuffleIfStuck, while changed odds are just registered and
 * announced.
 */
#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/EffectTargeting.h"
#include "battle/rules/abilities/effects/Effects.h"
#include "battle/rules/damage/Attacks.h"
#include "battle/rules/damage/Damage.h"
#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"
#include "battle/rules/turns/Cascades.h"
#include "battle/rules/turns/TileTargets.h"
#include "data/BattleReportPayload.h"
#include "data/DestroyGemEffect.h"
#include "data/ReplaceTileEffect.h"
#include "data/ReplaceTileWithTargetColorEffect.h"
#include "match3/GridController.h"
#include "models/battle/BattleReport.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel::Rules {
namespace {

using Tiles = std::vector<TilePtr>;

/// Adds the attacks of a gem. False when it flies at nobody.
bool AimGem(const AbilityPayload& run, const TilePtr& gem, std::vector<DamageInfo>& shots) {
    BattleState& battle = run.Battle;
    const TileTarget target = TryFindActiveTargetEnemy(battle, *gem);
    if (!target.Enemy) return false;

    DamageInfo shot = DamageInfo::Simple(nullptr, *target.Enemy, gem->TypeIndex(), 1);
    shot.Tile = gem;
    shot.SourceAbilityData = run.Cast->AbilityData().get();
    shot.AbilityType = run.Cast->AbilityType();
    shot.IsAbility = shot.IsShootingTilesFromAbility = true;
    shot.IsUsingHomingAnimation = target.IsHoming;

    DamageInfos infos;
    GetPlayerTileDamage(battle, shot, battle.Model.PlayerTeam.All(), 1, infos);
    // One gem can yield several entries, and missed or dodged ones are kept as well. They share
    // the same Tile, by which Shoot tells whether the gem still has a shot.
    for (const auto* const list : {&infos.Missed, &infos.Dodged, &infos.Final})
        shots.insert(shots.end(), list->begin(), list->end());
    return true;
}

void LandShot(BattleState& battle, const DamageInfo& shot) {
    RaidBossPartModel* const part = AsRaidBossPart(shot.GetTarget());
    {
        // Only the main part of a raid boss can take a strong hit, so CheckStrongTypeHit is not
        // called for other targets.
        const bool isStrongHit =
            part && part->IsMainPart() && part->CheckStrongTypeHit(shot.ColorAttackType, true);
        // This scope closes with the inner block, so the shot has ended before a defeat is handled
        // below.
        const auto scope = battle.Open(Scopes::GemShot{shot, isStrongHit});
        // A strong hit implies that part is not null, so it needs no further check.
        if (isStrongHit && part->ShouldBeStunnedFromStrongTiles()) battle.RaidbossBehaviour->StunRaidBoss();
    }
    if (IsDead(&shot.GetTarget())) DefeatTarget(battle, shot, TriggerUsageContext::HoldUntilCascadesFinished);
}

/// The last gem hits first. Those that find their enemy beaten count as flown at nobody.
void Shoot(BattleState& battle, std::vector<DamageInfo> shots, Tiles& gemsWithoutTarget) {
    // Walks backwards while erasing. The iterator is stepped down before use, and erase returns
    // the place after the removed shot, so the next step reaches the one before it. If c is erased
    // from a, b, c, the iterator becomes the end and then moves to b.
    for (auto shot = shots.end(); shot != shots.begin();) {
        if (CanBeApplied(*--shot)) {
            ComputeDamages(battle, *shot, nullptr);
            continue;
        }
        // Several shots may share a gem, which must be listed just once.
        if (std::ranges::count(gemsWithoutTarget, shot->Tile) == 0) gemsWithoutTarget.push_back(shot->Tile);
        shot = shots.erase(shot);
    }
    for (const DamageInfo& shot : shots) {
        // A gem whose first shot was dropped but whose second still lands was listed above and is
        // taken off again here. This pass runs only after damage has been computed for the
        // remaining shots.
        std::erase(gemsWithoutTarget, shot.Tile);
        LandShot(battle, shot);
    }
}

/// Tiles on their way to take the places of others.
class Replacements {
public:
    explicit Replacements(BattleState& battle) noexcept : _battle(battle) {}

    /// A tile stays where there is none of the kind that is asked for.
    void Add(const TilePtr& tile, ColorType color, TileType type) {
        TilePtr newTile = _battle.Generator->GenerateNewTileFrom(*tile, color, type);
        // Without a new tile nothing has been changed yet, so the old one keeps its place and
        // neither list grows.
        if (!newTile) return;
        _battle.Board.TileGrid.Place(newTile, tile->Coordinates());
        TryAddCreatedSpecialTile(_battle.Report(), newTile->SpecialTypeIndex());
        // Both lists grow together, so the same index gives an old tile and its replacement.
        _old.push_back(tile);
        _new.push_back(std::move(newTile));
    }

    // To be called once, after the last Add. The check for a stuck board runs even if no tile was
    // replaced.
    void Finish() const {
        if (!_old.empty()) _battle.Tell(Facts::TilesReplaced{_old, _new});
        ShuffleIfStuck(_battle);
    }

private:
    BattleState& _battle;
    Tiles _old;
    Tiles _new;
};

// NoColor gives no graph, and the caller then skips that character.
std::optional<DataReference> GraphFor(const ReplaceTileWithTargetColorEffect& effect, ColorType color) {
    switch (color) {
        case ColorType::Blue:
            return effect.TargetGraphForBlueCharacters;
        case ColorType::Green:
            return effect.TargetGraphForGreenCharacters;
        case ColorType::Purple:
            return effect.TargetGraphForPurpleCharacters;
        case ColorType::Red:
            return effect.TargetGraphForRedCharacters;
        case ColorType::Yellow:
            return effect.TargetGraphForYellowCharacters;
        case ColorType::NoColor:
            break;
    }
    return std::nullopt;
}

}  // namespace

/// Matches that the falling gems make wait until the board is solved.
EffectTargets ApplyDestroyGemEffect(AbilityPayload& run, const CompiledEffect& effect) {
    BattleState& battle = run.Battle;
    Tiles gems = EvaluateTileTargets(run, effect);
    // Special tiles are neither destroyed nor counted.
    std::erase_if(gems, [](const TilePtr& tile) { return tile->SpecialTypeIndex() != TileType::Base; });
    if (gems.empty()) return {};
    battle.Report().NbTilesDestroyed += static_cast<int>(gems.size());
    AddNbMovesBeforeFirstPowerMove(battle.Report());

    const bool areShot = effect.As<DestroyGemEffect>().IsShootingTileOnDestroy;
    std::vector<Vector2Int> cells;
    std::vector<DamageInfo> shots;
    Tiles gemsWithoutTarget;
    for (const TilePtr& gem : gems) {
        cells.push_back(gem->Coordinates());
        // When gems are not shot, AimGem is not called and each gem counts as having no target.
        if (!areShot || !AimGem(run, gem, shots)) gemsWithoutTarget.push_back(gem);
    }

    MatchData change;
    GridController::RemoveTiles(battle.Board, cells, change, false);
    // Has to run before GemsDestroyed is told, because it completes the list of gems without a
    // target.
    Shoot(battle, std::move(shots), gemsWithoutTarget);
    battle.Tell(Facts::GemsDestroyed{change, gemsWithoutTarget, areShot});
    ShuffleIfStuck(battle);
    return {.Tiles = std::move(gems)};
}

EffectTargets ApplyReplaceTilesEffect(AbilityPayload& run, const CompiledEffect& effect) {
    const auto& record = effect.As<ReplaceTileEffect>();
    Tiles tiles = EvaluateTileTargets(run, effect);
    Replacements replacements(run.Battle);
    for (const TilePtr& tile : tiles) {
        // Color and kind are chosen separately. With ToColor red, no KeepTargetColor and a special
        // type of None, a blue base tile becomes a red base tile.
        replacements.Add(
            tile, record.KeepTargetColor ? tile->TypeIndex() : record.ToColor.value_or(ColorType::NoColor),
            record.ToSpecialType == TileType::None ? tile->SpecialTypeIndex() : record.ToSpecialType);
    }
    replacements.Finish();
    return {.Tiles = std::move(tiles)};
}

EffectTargets ApplyReplaceTilesWithTargetColorEffect(AbilityPayload& run, const CompiledEffect& effect) {
    EffectTargets reached{EvaluateCharacterTargets(run, effect)};
    std::vector<Vector2Int> painted;
    Replacements replacements(run.Battle);
    for (const Character* const character : reached.Characters) {
        const TargetGraph* const graph = run.Battle.Design.GetGraph(
            GraphFor(effect.As<ReplaceTileWithTargetColorEffect>(), character->Color()));
        if (!graph) continue;
        // The search is given the cells painted for earlier characters, and the list grows with
        // each tile found.
        for (const TilePtr& tile : run.FindTiles(graph, painted)) {
            painted.push_back(tile->Coordinates());
            reached.Tiles.push_back(tile);
            // Takes the character's color but keeps the tile's own kind.
            replacements.Add(tile, character->Color(), tile->SpecialTypeIndex());
        }
    }
    replacements.Finish();
    return reached;
}

EffectTargets ApplyModifyGemOddsEffect(AbilityPayload& run, const CompiledEffect& effect) {
    run.Battle.GemOdds.Register(run.Cast, effect, run.Parameters);
    run.Battle.Tell(Facts::GemOddsChanged{true});
    return {};
}

}  // namespace Havrel::Rules
