/*
 * Arranges how one cascade is shown: tiles activate and vanish, projectiles fly and land, the
 * defeated fall and the board refills. A TileSequencer gathers the attack and reactions of one
 * fired tile and hands them over when it finishes, so it has to finish before its cascade does.
 * The cascade files actions by tile and keeps projectiles and defeats in lists, because their
 * timing depends on the whole cascade. Its Finish joins everything into one parallel action and
 * gives it to the parent, together with the actions after which the board has settled.
 */
#include "battle/playback/sequencers/CascadeSequencer.h"

#include <algorithm>
#include <cmath>

#include "battle/playback/sequencers/BattleVfxUtil.h"
#include "data/ImmunityAgainstCriticalEffect.h"
#include "match3/tiles/TileExtensions.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel::Playback {
namespace {

// The sounds are reached by adding to TileMatchCombo1, so that many values must follow one another
// in the enum.
constexpr int MatchSounds = 10;
constexpr float SoftCompleteMarkDelay = 0.25f;

/// The last one holds for all later cascades.
float GetCascadeSpeedModifier(const GridDelays& delays, int cascadeNumber) {
    const auto& modifiers = delays.CascadeSpeedModifiers;
    // Cascades count from 1, so with three modifiers cascade 2 takes index 1 and cascade 5 takes
    // index 2. The empty case must be split off, as clamping between 1 and 0 is undefined.
    // Negative modifiers are raised to 0.
    return modifiers.empty()
               ? 1
               : std::max(modifiers[std::clamp<std::size_t>(cascadeNumber, 1, modifiers.size()) - 1], 0.f);
}

float IntervalOf(const GridDelays& delays, TileType type) {
    if (type == TileType::Horizontal) return delays.HorizontalGemIntervalDelay;
    if (type == TileType::Vertical) return delays.VerticalGemIntervalDelay;
    // Any other type gives 0, and thus no delay between a special tile and those it hits.
    return type == TileType::Cross ? float(delays.CrossGemIntervalDelay) : 0;
}

Sound MatchSoundOf(int cascadeNumber) {
    // Cascade 1 plays the first sound; cascade 12 is clamped to 10 and plays the last.
    return static_cast<Sound>(static_cast<int>(Sound::TileMatchCombo1) +
                              std::clamp(cascadeNumber, 1, MatchSounds) - 1);
}

bool SweepsOverOthers(const BaseTile& tile) { return IsSpecialTile(tile) && !IsTargetTile(tile); }

}  // namespace

// The refill is made at once, with the positions that the tiles have as the cascade begins. It
// uses the board and the speed, so both members must be declared before it.
CascadeSequencer::CascadeSequencer(ActionFactory& make, CascadesSequencer& parent,
                                   const Scopes::Cascade& cascade)
    : Sequencer(make, &parent),
      _cascades(parent),
      _board(cascade.Board),
      _number(cascade.Number),
      _speed(GetCascadeSpeedModifier(make.Delays, cascade.Number)),
      _refill(make.MoveAndCreateTiles(_board, _speed)) {}

void CascadeSequencer::On(const Facts::TileRemoved& removed) {
    // A converted tile is filed under the tile it replaces, and its conversion takes the place of
    // the removal in all later timing.
    const TilePtr& converted = removed.ConvertedTile;
    _tiles.Add(
        removed.Tile,
        FiredTile{converted ? _make.Show(ConvertTileAction{converted, converted->Coordinates(), _speed})
                            : _make.Show(RemoveTileAction{removed.Tile, _speed})});
}

void CascadeSequencer::On(const Facts::TileCountedForGoal& counted) {
    // The entry may not exist yet; it is then created without a removal, which the sequences
    // accept as null.
    const BaseTile& tile = *counted.Tile;
    _tiles.GetOrAdd(counted.Tile)
        .Rest.push_back(_make.Show(UpdateMatchAmountAction{tile.TypeIndex(), tile.SpecialTypeIndex()}));
}

void CascadeSequencer::AddDefeat(Character& defeated, ActionPtr defeat) {
    _defeats.emplace_back(&defeated, std::move(defeat));
}

void CascadeSequencer::AddProjectile(const Scopes::Tile& tile, const std::optional<DamageInfo>& attack,
                                     ActionPtr reactions, ActionPtr rest) {
    // Without an attack the projectile flies as a miss with no target and no homing. It brings
    // about no landing and no defeat waits for it.
    Character* const target = attack ? &attack->GetTarget() : nullptr;
    const ImpactType impact = attack ? GetImpactType(*attack) : ImpactType::Missed;
    const auto payload = MakeProjectilePayload(tile.Fired, target, impact, attack && tile.IsHoming, _speed);
    ActionPtr projectile = _make.Show(TileProjectileAction{payload});
    if (attack) {
        projectile = Sequential({projectile, _make.Show(ProjectileImpactAction{payload}),
                                 Landing(tile, *attack, std::move(reactions))});
        // Recorded only after Landing has run: that looks for earlier projectiles of the same kind
        // and would otherwise find this one and hide its label. The recorded action includes the
        // landing, so a defeat waits for the hit and not just for the flight.
        _projectiles.push_back({target, impact, projectile});
    }
    _tiles.GetOrAdd(tile.Fired).Rest.push_back(Parallel({projectile, std::move(rest)}));
}

ActionPtr CascadeSequencer::Landing(const Scopes::Tile& tile, const DamageInfo& attack, ActionPtr reactions) {
    Character& target = attack.GetTarget();
    // A label appears once for each kind of impact on a target. If an enemy takes two weak hits
    // and a critical one, the first weak and the critical hit are labelled.
    const bool isLabelShown = std::ranges::any_of(_projectiles, [&](const Projectile& earlier) {
        return earlier.Target == &target && earlier.Impact == GetImpactType(attack);
    });
    Actions landing{_make.Show(EnemyHitAction{&target}), _make.UpdateSpecial(target),
                    _make.Show(ChangeHealthAndArmorAction{&target, attack, true, !isLabelShown}),
                    std::move(reactions)};

    if (RaidBossPartModel* const part = Rules::AsRaidBossPart(target)) {
        // A homing tile does not count for the weak spot; for others the column of the fired tile
        // decides. The stun counter below is a separate matter, and one hit can do both.
        if (!tile.IsHoming && part->CheckWeakSpotHit(tile.Fired->Coordinates().X, false))
            landing.push_back(_make.Call(&IBattleActionProvider::HitRaidBossWeakPoint, part));
        if (part->IsMainPart() && part->CheckStrongTypeHit(attack.ColorAttackType, false) &&
            !attack.HasAttackDodged)
            landing.push_back(_make.Call(&IBattleActionProvider::IncrementRaidBossStunCounter));
    }
    return Parallel(std::move(landing));
}

ActionPtr CascadeSequencer::Activate(const TilePtr& tile) const {
    std::vector<Vector2Int> cells;
    for (const TilePtr& hit : _board.AdditionalMatches().Of(tile))
        cells.push_back(hit->Coordinates());
    return _make.Show(
        ActivateTileAction{tile, _speed, std::move(cells), tile->SpecialTypeIndex() != TileType::Color});
}

const TilePtr* CascadeSequencer::FindAnchor(const TilePtr& tile) const {
    // Only tiles that already have an activation qualify, so a tile can wait only for one placed
    // before it and no circle of waits can arise. If several have hit the tile, the last in the
    // dictionary wins. The pointer leads into its keys and must not outlast a change of it.
    const TilePtr* anchor = nullptr;
    for (const auto& [other, fired] : _tiles) {
        if (fired.Activation && std::ranges::count(_board.AdditionalMatches().Of(other), tile) > 0)
            anchor = &other;
    }
    return anchor;
}

/// It grows with the distance and shrinks as cascades speed up. Only a very long one holds up more than the
/// end of the cascade.
ActionPtr CascadeSequencer::RippleDelay(const BaseTile& special, const BaseTile& hit) const {
    const Vector2Int from = special.Coordinates(), to = hit.Coordinates();
    // At speed 1 and an interval of 0.1, a tile three cells away in the same row waits 3 * 0.1 *
    // (2 - 1) = 0.3 seconds; at speed 1.5 it is 0.15. The floor of 0.01 keeps the factor positive
    // from speed 2 on.
    const float seconds = std::hypot(static_cast<float>(to.X - from.X), static_cast<float>(to.Y - from.Y)) *
                          IntervalOf(_make.Delays, special.SpecialTypeIndex()) * std::max(2 - _speed, 0.01f);
    // Truncation makes the second value 0 for delays under four seconds: 0.3 * 0.25 = 0.075
    // becomes 0, while 4 * 0.25 gives 1.
    return DelayAction(seconds, std::trunc(seconds * SoftCompleteMarkDelay));
}

/// Plain tiles go at once. Special ones that matched are activated one after the other; then each tile that
/// was hit follows the activation of the one that hit it.
ActionPtr CascadeSequencer::TimedTileChains() {
    // This moves the remaining actions out of the entry, so it may run only once for each tile.
    const auto ownChain = [](FiredTile& fired) {
        return Sequential({fired.Removal, Parallel(std::move(fired.Rest))});
    };
    Actions atOnce, specials, delayed;
    const auto place = [&](const TilePtr& tile, FiredTile& fired) {
        // The anchor is sought before this tile gets its activation, so the tile cannot be found
        // as its own anchor.
        const TilePtr* const anchor = FindAnchor(tile);
        fired.Activation = Activate(tile);
        if (anchor) {
            // The wait matters when the anchor is itself delayed. If special tile A hits special
            // tile B and B hits C, then B follows A and C follows B, although all delayed chains
            // start together.
            delayed.push_back(Sequential({Monitored({_tiles[*anchor].Activation}),
                                          RippleDelay(**anchor, *tile), fired.Activation, ownChain(fired)}));
        } else if (SweepsOverOthers(*tile)) {
            // Only the activation joins the queue of special tiles. Removal and projectile come
            // later, so they do not hold up the next special tile.
            specials.push_back(fired.Activation);
            delayed.push_back(ownChain(fired));
        } else {
            atOnce.push_back(Sequential({fired.Activation, ownChain(fired)}));
        }
    };

    const PackedLists<int>& waves = _board.TileWaves();
    // Going wave by wave gives earlier tiles their activation first, which makes them available as
    // anchors for later ones. A tile listed in two waves is placed once, since it then has an
    // activation.
    for (std::size_t wave = 0; wave < waves.size(); ++wave) {
        for (auto& [tile, fired] : _tiles) {
            if (!fired.Activation && std::ranges::count(waves[wave], tile->Uid()) > 0) place(tile, fired);
        }
    }
    // Tiles that belong to no wave are placed last, when every possible anchor among the waves is
    // known.
    for (auto& [tile, fired] : _tiles) {
        if (!fired.Activation) place(tile, fired);
    }
    atOnce.push_back(Sequential({Sequential(std::move(specials)), Parallel(std::move(delayed))}));
    return Parallel(std::move(atOnce));
}

/// Minions that fall with their boss wait for all projectiles.
ActionPtr CascadeSequencer::Defeats() const {
    Actions defeats;
    for (const auto& [defeated, defeat] : _defeats) {
        // A character that was hit waits for its own projectiles only: with two of five aimed at
        // it, it falls after those two.
        const bool isHit = std::ranges::count(_projectiles, defeated, &Projectile::Target) > 0;
        Actions awaited;
        for (const Projectile& projectile : _projectiles) {
            if (!isHit || projectile.Target == defeated) awaited.push_back(projectile.Action);
        }
        defeats.push_back(Sequential({Monitored(std::move(awaited)), defeat}));
    }
    return Parallel(std::move(defeats));
}

void CascadeSequencer::Finish() {
    Actions settling;
    for (const auto& [tile, fired] : _tiles)
        settling.push_back(fired.Removal);
    // The refill waits for the removals but not for projectiles or defeats. The match sound needs
    // at least one tile, and the combo is shown for even cascades only.
    const ActionPtr cascade = Parallel({
        TimedTileChains(),
        Defeats(),
        Sequential({Monitored(settling), _refill}),
        _tiles.empty() ? nullptr : _make.Show(TileMatchAction{MatchSoundOf(_number)}),
        _number % 2 == 0 ? _make.Show(TileComboAction{_number}) : nullptr,
        Parallel(std::move(_actions)),
    });
    // Added only now, after the list was copied for the wait above; any earlier, and the refill
    // would wait for itself.
    settling.push_back(_refill);
    _cascades.AddCascade(cascade, std::move(settling));
}

/// Heroes that miss come first. The last attack is the one that all of them make together.
void TileSequencer::AddHit(const DamageInfo& attack, ActionPtr reactions) {
    // Reactions pile up over all hits, whereas the attack below is replaced by each new one.
    _reactions.push_back(std::move(reactions));
    DamageInfo& shown = _attack.emplace(attack);
    shown.TargetIsImmuneToCriticalAttack = Rules::Has<ImmunityAgainstCriticalEffect>(&attack.GetTarget());
    // An immune target takes the critical mark off this copy, so the impact is then judged by the
    // other flags and the colours.
    shown.IsAttackCritical &= !shown.TargetIsImmuneToCriticalAttack;
}

void TileSequencer::On(const Facts::TileCharged& charged) {
    // Charge gained by enemies gets neither a trail nor an update of the bar here.
    if (!charged.Character.IsOnPlayerTeam()) return;
    Add(_make.Show(
        ChargeTrailAction{charged.Tile->Coordinates(), charged.Tile->TypeIndex(), &charged.Character}));
    Add(_make.UpdateSpecial(charged.Character));
}

void TileSequencer::Finish() {
    // If no hit was added, the attack is empty and the cascade shows a miss.
    _cascade.AddProjectile(_tile, _attack, Parallel(std::move(_reactions)), Parallel(std::move(_actions)));
}

}  // namespace Havrel::Playback
