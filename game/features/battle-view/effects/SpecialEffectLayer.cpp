/*
 * Runs the life of a battle effect from request to last director. PlayVfxAction prepares the
 * assets, creates a handle and picks a player by the type of the data; those players end in Start,
 * except for lingering effects. Start takes a director from the pool, raises the handle's count
 * and files the Play in _plays under the director's address. From then on the director's events
 * drive it: OnMarker handles soft completion, shakes and skips, and OnStopped removes the Play,
 * returns icons and director, and lowers the count that PlayVfxAction waits on.
 */
#include "game/features/battle-view/effects/SpecialEffectLayer.h"

#include <utility>

#include "data/DamageEffect.h"
#include "data/constants/GameConstants.h"
#include "data/logging/CoroutineUtil.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/timelines/TimelineMarkers.h"
#include "engine/timelines/AudioTrack.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "models/battle/enemies/EnemyPosition.h"
#include "models/battle/enemies/IEnemyElementModel.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

namespace {

constexpr int DirectorsAtFirst = 8;

// The anchor is a child of the scene's effect anchor, set to the position for pooled objects, and
// is handed to _assets.
Transform* CreatePoolAnchor(const BattleScene& scene) {
    Transform* const anchor =
        GameObject::Create("VFX_Pool_Anchor", scene.Objects.SpecialEffectAnchor.Get())->GetTransform();
    anchor->SetLocalPosition(GameConstants::PooledPosition);
    return anchor;
}

/// Successive hits alternate, unless the enemy stands at an edge and the effect has a rule for that.
bool ShouldFlipVfx(const BattleVfxPayload& payload, const BattleAbilityVfxData& data,
                   const BattleScene& scene) {
    using enum BattleAbilityVfxData::VfxFlipType;
    const auto rule = payload.IsPlayerVfx() ? data.PlayerVfxFlipType : data.EnemyVfxFlipType;
    // For a player's effect the enemy is the first target, for an enemy's effect it is the caster.
    // If neither is an enemy element, the edge test is skipped.
    const IBattleCharacterModel* const target =
        payload.CharacterTargets.empty() ? nullptr : payload.CharacterTargets.front();
    const auto* const enemy =
        dynamic_cast<const IEnemyElementModel*>(payload.IsPlayerVfx() ? target : payload.CasterModel);
    // NoFlip turns off just the edge test; the alternation at the end still applies.
    if (enemy && rule != NoFlip) {
        const EnemyPosition position = scene.ShownPosition(*enemy);
        // The left edge is tested first, so an enemy wide enough to cover both edges counts as
        // left. There FlipIfEnemyIsRight gives false, without a look at the count.
        if (position.IsOverlappingWithColumn(0)) return rule == FlipIfEnemyIsLeft;
        if (position.IsOverlappingWithColumn(GameConstants::NumEnemyColumns - 1))
            return rule == FlipIfEnemyIsRight;
    }
    // Payload counts 0 and 2 flip, 1 and 3 do not.
    return payload.VfxPayloadCount % 2 == 0;
}

}  // namespace

SpecialEffectLayer::SpecialEffectLayer(BattleScene& scene,
                                       std::shared_ptr<const StatusEffectConfig> statusEffectConfig)
    : _scene(&scene),
      _statusEffectConfig(std::move(statusEffectConfig)),
      _assets(CreatePoolAnchor(scene)),
      _moods(&scene),
      _directorPool(
          [this] {
              // The handlers are attached once, when a director is created, and stay on it while
              // it goes in and out of the pool. Attaching them in Start would make each marker
              // count several times.
              auto* const director = GameObject::Create("Director", _scene->Objects.SpecialEffectAnchor.Get())
                                         ->AddComponent<TimelineDirector>();
              director->MarkerReached += Bind<&SpecialEffectLayer::OnMarker>(this);
              director->Stopped += Bind<&SpecialEffectLayer::OnStopped>(this);
              return Ref(director);
          },
          DirectorsAtFirst) {}

// The payload is a copy of its own, so flip and rotation can be written into it below.
Routine SpecialEffectLayer::PlayVfxAction(BattleVfxPayload payload, Handler<> onSoftCompleteMarker) {
    co_yield _assets.Prepare(payload.DataRef);
    const auto data = _assets.GetData(payload.DataRef);
    // The scene is tested after the wait, since it may have gone while the assets were being
    // prepared.
    if (!data || !_scene) co_return;
    const auto handle = std::make_shared<SpecialEffectHandle>();
    if (onSoftCompleteMarker) handle->SoftCompleted += std::move(onSoftCompleteMarker);

    if (const auto ability = std::dynamic_pointer_cast<const BattleAbilityVfxData>(data)) {
        // Decided once for the payload, so all directors of the ability flip alike.
        payload.ShouldFlipVfx = ShouldFlipVfx(payload, *ability, *_scene);
        // Bounds in the wrong order, such as 10 and -10, leave the payload's rotation as it was.
        // Equal bounds are accepted.
        if (payload.AbilityEffectSource == &DamageEffect::WireType &&
            ability->LowerBoundRotationRandomness <= ability->HigherBoundRotationRandomness)
            payload.RandomRotationOnZAxis =
                _random.Next(ability->LowerBoundRotationRandomness, ability->HigherBoundRotationRandomness);
        // An ability has waits of its own, so its routine is run to the end here before the
        // directors are waited for. The other kinds start theirs at once. The payload is moved
        // away and not read again.
        co_yield CoroutineUtil::RunThrowingIterator(
            ToRecursive(PlayAbilityVfx(std::move(payload), ability, handle)));
    } else if (const auto* const event = dynamic_cast<const BattleCharacterVfxData*>(data.get())) {
        PlayCharacterVfx(payload, *event, handle);
    } else if (const auto* const status = dynamic_cast<const BattleStatusEffectVfxData*>(data.get())) {
        PlayStatusEffectVfx(payload, *status, handle);
    } else if (const auto* const lingering =
                   dynamic_cast<const BattleLingeringStatusEffectVfxData*>(data.get())) {
        PlayLingeringStatusEffect(payload, *lingering);
    } else if (const auto* const action = dynamic_cast<const EnemyActionVfxData*>(data.get())) {
        PlayEnemyActionVfx(payload, *action, handle);
    }
    // The count is already 0 for lingering effects, for unknown data and when no timeline was
    // found, so the routine then ends without waiting.
    while (handle->ActiveDirectors > 0 && _scene)
        co_yield NextFrame;
}

// No coroutine itself: the trail is taken from its pool during the call, and the routine returned
// is the trail's own. The handler holds a reference to the trail and puts it back into the pool.
Routine SpecialEffectLayer::PlayChargeTrail(Vector3 from, Color color, Vector3 to) {
    const Ref<BattleChargeTrail> trail =
        _chargeTrails.Get(*_scene->Objects.ChargeTrailPrefab, _scene->Objects.SpecialEffectAnchor.Get());
    return trail->Initialize(from, to, color, {this, [this, trail] { _chargeTrails.Pool(trail); }});
}

// Expects a play with a timeline and a handle, and takes it over until OnStopped.
void SpecialEffectLayer::Start(Play play) {
    const auto settings = RootServices::TryGet<GameSettings>();
    for (const auto& track : play.Timeline->Tracks) {
        // Read once per play. Without settings the sound stays on.
        if (dynamic_cast<const AudioTrack*>(track.get()))
            play.Bindings.SetMuted(*track, settings && !settings->Settings.SfxEnabled);
    }
    const Ref<TimelineDirector> director = _directorPool.Get();
    // A speed of 0 or less is replaced by 1. It is set each time, because a pooled director may
    // still have the speed of its last play.
    director->Speed = play.Speed > 0 ? play.Speed : 1;
    director->Play(play.Timeline, play.Bindings, play.Holds ? TimelineWrap::Hold : TimelineWrap::Stop);
    if (play.Holds) _scene->StartCoroutine(StopAtEnd(director));
    // Has to come before the next line, which moves the play and with it the handle.
    ++play.Of->ActiveDirectors;
    _plays.emplace(director.Get(), std::move(play));
}

// The director is tested in each round, as it may be destroyed between two frames. Stopping it
// leads to OnStopped, as for any other play.
Routine SpecialEffectLayer::StopAtEnd(Ref<TimelineDirector> director) {
    while (director && !director->HasEnded())
        co_yield NextFrame;
    if (director) director->Stop();
}

void SpecialEffectLayer::OnMarker(TimelineDirector& director, const TimelineMarker& marker) {
    const auto found = _plays.find(&director);
    // Markers of a director that has no play on file are ignored.
    if (found == _plays.end()) return;
    Play& play = found->second;
    if (dynamic_cast<const SoftCompleteMarker*>(&marker)) {
        // Copied because a callback may stop the director, which removes the play from the map;
        // the handle must still be there for the event that follows.
        const Handle handle = play.Of;
        // The handler is taken out before it runs, so it runs at the first soft-complete marker
        // only. The handle's event is raised at each one.
        std::exchange(play.OnSoftComplete, nullptr)();
        handle->SoftCompleted();
    } else if (const auto* const shake = dynamic_cast<const CamShakeMarker*>(&marker)) {
        if (shake->ShakeSettings)
            return _scene->Shake(*shake->ShakeSettings,
                                 play.IsTargetUi ? shake->PlayerShakeFlags : shake->EnemyShakeFlags);
        HvLogger::LogWarning(
            "[VFX] CamShakeMarker detected, but no ShakeSettings asset found. Is it set within the Marker in "
            "the Timeline?");
    } else if (dynamic_cast<const SkipToEndMarker*>(&marker)) {
        // The stop can remove the play from the map, so the reference to it must not be used after
        // this.
        director.Stop();
    } else {
        HvLogger::LogWarning("Marker undefined in SpecialEffectLayer.");
    }
}

void SpecialEffectLayer::OnStopped(TimelineDirector& director) {
    // Takes the entry out of the map but keeps the play alive until the method ends. A second stop
    // of the same director finds nothing and returns, so nothing is pooled or counted down twice.
    const auto entry = _plays.extract(&director);
    if (!entry) return;
    const Play& play = entry.mapped();
    // Plays without icons may have no IconPool; the loop then has no rounds and does not touch it.
    for (const auto& icon : play.Icons)
        play.IconPool->Pool(icon);
    --play.Of->ActiveDirectors;
    // Comes last, so the director is not free for a new play while the old one is still being
    // cleared up.
    _directorPool.Pool(&director);
}

}  // namespace Havrel
