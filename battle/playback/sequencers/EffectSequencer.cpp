/*
 * Collects what one ability effect causes and passes it to the parent as one sequence, together
 * with a list of who was changed and how. Hits are merged by attacker and target as they arrive.
 * Shots are gathered by gem and only become actions when the destroyed gems are reported, so they
 * have to be added before that. Board changes wait for the one that was latest when this sequencer
 * was opened.
 */
#include "battle/playback/sequencers/EffectSequencer.h"

#include <algorithm>

#include "battle/playback/sequencers/BattleVfxUtil.h"
#include "core/life/Ref.h"
#include "data/AddArmorEffect.h"
#include "data/AddChargeEffect.h"
#include "data/BattleConfig.h"
#include "data/HealEffect.h"
#include "data/RemoveArmorEffect.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "support/text/Numbers.h"

namespace Havrel::Playback {
namespace {

/// The later hit says where the bars end.
void Merge(DamageInfo& merged, const DamageInfo& later) {
    // Added up as double, where two ints cannot overflow: 2,000,000,000 twice makes 4,000,000,000
    // before the cast brings it back into the range of int.
    for (const auto amount : {&DamageInfo::Damage, &DamageInfo::ArmorDelta, &DamageInfo::HealthDelta})
        merged.*amount = SaturatingCast<int>(static_cast<double>(merged.*amount) + later.*amount);
    // One hit with a flag is enough to set it for the merged one.
    for (const auto flag :
         {&DamageInfo::IsAbility, &DamageInfo::IsArmorDestroyed, &DamageInfo::IsAttackCritical,
          &DamageInfo::TargetIsImmuneToCriticalAttack, &DamageInfo::HasAttackMissed,
          &DamageInfo::HasDamageBlocked, &DamageInfo::HasAttackDodged, &DamageInfo::IsFromForceAttack})
        merged.*flag |= later.*flag;
    // The enumerator with the lowest value wins, whichever hit it came from.
    merged.MultiplierAttackType = std::min(merged.MultiplierAttackType, later.MultiplierAttackType);
    merged.TargetHealth = later.TargetHealth;
    merged.TargetArmor = later.TargetArmor;
}

// The action plays later, when the tiles of the model may have changed again.
std::vector<TilePtr> ClonesOf(Facts::Tiles tiles) {
    std::vector<TilePtr> clones;
    for (const TilePtr& tile : tiles)
        clones.push_back(tile->Clone());
    return clones;
}

}  // namespace

// The change and the reactions are kept for each hit, even when the hit itself is merged into an
// earlier one. A merged hit keeps the place of the first.
void EffectSequencer::AddHit(const DamageInfo& attack, ActionPtr reactions) {
    _changes.emplace_back(attack.Target, Change::Damage);
    _postDamage.push_back(std::move(reactions));
    const auto earlier = std::ranges::find_if(_hits, [&](const DamageInfo& each) {
        return each.Attacker == attack.Attacker && &each.GetTarget() == &attack.GetTarget();
    });
    if (earlier == _hits.end()) return _hits.push_back(attack);
    Merge(*earlier, attack);
}

/// Basic attacks follow each other at intervals.
ActionPtr EffectSequencer::ConsolidateCharacterDamages() {
    Actions hits;
    float basicAttacks = 0;
    for (const DamageInfo& hit : _hits) {
        // Hits of abilities, and those without an attacker, land at once and need no attack
        // animation.
        if (hit.IsAbility || !hit.Attacker) {
            hits.push_back(_make.ReceiveHit(hit));
            continue;
        }
        const float interval = hit.ForceAttackDelayOverride.value_or(_make.Config.DefaultDelayForceAttack);
        // With an interval of 0.3, three basic attacks start at 0, 0.3 and 0.6. Only basic attacks
        // raise the count, so an ability hit between them leaves no gap.
        hits.push_back(
            Sequential({DelayAction(interval * basicAttacks++),
                        _make.PlayBasicAttack(hit, &hit == &_hits.back()), _make.ReceiveHit(hit)}));
    }
    return Parallel(std::move(hits), Completion::Strict);
}

/// A gem flies once, as its last attack came out.
void EffectSequencer::AddShot(const Scopes::GemShot& shot, ActionPtr reactions) {
    const DamageInfo& attack = shot.Attack;
    // A second shot of the same gem finds the entry of the first: it replaces the attack, but its
    // extras are added to those already there.
    Shot& ofGem = _shots.GetOrAdd(attack.Tile);
    ofGem.Attack = ActionFactory::AsItStands(attack);

    RaidBossPartModel* const part = Rules::AsRaidBossPart(attack.GetTarget());
    // Homing shots do not count for weak spots. For the others the column of the gem decides.
    if (part && !attack.IsUsingHomingAnimation && part->CheckWeakSpotHit(attack.Tile->Coordinates().X, false))
        ofGem.Extras.push_back(_make.Call(&IBattleActionProvider::HitRaidBossWeakPoint, part));
    if (shot.IsStrongHit)
        ofGem.Extras.push_back(_make.Call(&IBattleActionProvider::IncrementRaidBossStunCounter));
    ofGem.Extras.push_back(std::move(reactions));
}

// Flight and impact share one payload, so both concern the same target and the same kind of
// impact.
ActionPtr EffectSequencer::Shoot(const TilePtr& gem, Character* target, ImpactType impact, bool isHoming) {
    const auto payload = MakeProjectilePayload(gem, target, impact, isHoming, 1);
    return Sequential({_make.Show(RemoveTileAction{gem, 1}), _make.Show(TileProjectileAction{payload}),
                       _make.Show(ProjectileImpactAction{payload})});
}

void EffectSequencer::On(const Facts::GemsDestroyed& destroyed) {
    Actions gems;
    for (const TilePtr& gem : destroyed.Gems) {
        // These gems have no target. When shot they still fly, as a miss, otherwise they are only
        // removed.
        gems.push_back(destroyed.AreShot ? Shoot(gem, nullptr, ImpactType::Missed, false)
                                         : _make.Show(RemoveTileAction{gem, 1}));
    }
    // Taken out of the member, so that gems destroyed later in the same effect do not fire these
    // shots again.
    for (auto& [gem, shot] : std::exchange(_shots, {})) {
        const DamageInfo& attack = shot.Attack;
        gems.push_back(
            Sequential({Shoot(gem, attack.Target, GetImpactType(attack), attack.IsUsingHomingAnimation),
                        _make.ReceiveHit(attack), Sequential(std::move(shot.Extras))}));
    }
    // Shot gems fly side by side, others go one after the other. The board refills only after all
    // of them.
    _board = _make.ChangeBoardAfter(
        _earlierBoardChange,
        Sequential({destroyed.AreShot ? Parallel(std::move(gems)) : Sequential(std::move(gems)),
                    _make.MoveAndCreateTiles(destroyed.Board, 1)},
                   Completion::Strict));
}

void EffectSequencer::On(const Facts::TilesReplaced& replaced) {
    _board = _make.ChangeBoardAfter(
        _earlierBoardChange,
        _make.Show(ReplaceTilesAction{ClonesOf(replaced.OldTiles), ClonesOf(replaced.NewTiles)}));
}

void EffectSequencer::On(const Facts::Healed& healed) {
    Character& target = healed.Target;
    _changes.emplace_back(&target, Change::Healing);
    // Health changes count damage as positive, so healing by 50 is passed as -50.
    _gauges.push_back(Parallel(
        {_make.ExecuteVfx(_make.EventVfx(BattleCharacterEventType::Heal, target, &HealEffect::WireType)),
         _make.ChangeHealth(target, -healed.Amount)}));
}

void EffectSequencer::On(const Facts::ArmorChanged& changed) {
    Character& target = changed.Target;
    // Gain and loss share the event type and differ in the effect that is named as the source.
    const RecordType* const source =
        changed.IsGain ? &AddArmorEffect::WireType : &RemoveArmorEffect::WireType;
    _changes.emplace_back(&target, Change::Armor);
    _gauges.push_back(
        Parallel({_make.ExecuteVfx(_make.EventVfx(BattleCharacterEventType::ArmorBoost, target, source)),
                  _make.Show(ChangeArmorAction{&target, target.Armor().Current(), changed.IsGain})}));
}

void EffectSequencer::On(const Facts::ChargeChanged& changed) {
    Character& target = changed.Target;
    _changes.emplace_back(&target, Change::Charge);
    // Who is linked looks ready for more than that.
    const bool isLinked = target.Special().IsFull() && target.IsInSynergyGroup();
    // Null stands for no action: enemies never show that their ability is ready.
    _gauges.push_back(Sequential(
        {_make.ExecuteVfx(
             _make.EventVfx(BattleCharacterEventType::ChargeBoost, target, &AddChargeEffect::WireType)),
         _make.UpdateSpecial(target),
         target.IsOnPlayerTeam() && !isLinked ? _make.Show(ShowAbilityReadyAction{&target}) : nullptr}));
}

// The board action is null when the effect left the board alone. Defeats stand last, so that
// nobody falls before the gauges have moved.
void EffectSequencer::Finish() {
    _parent->AddEffect(Sequential({ConsolidateCharacterDamages(), Sequential(std::move(_postDamage)), _board,
                                   Parallel(std::move(_gauges)), Sequential(std::move(_actions)),
                                   Parallel(std::move(_defeats))}),
                       std::move(_changes));
}

}  // namespace Havrel::Playback
