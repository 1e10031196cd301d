/*
 * Plays the effects that belong to characters: one-off events, enemy actions, status effects with
 * icons, and effects that linger. The first three resolve their targets, bind a timeline with
 * BindToCharacter and give a Play to Start, which counts it on the handle. Status effects also
 * take an icon from a pool for each status, and these stay with the Play until its director stops.
 * Lingering effects have no director; they are pooled instances recorded in _lingering until one
 * of the stop methods takes them out.
 */
#include "game/features/battle-view/effects/SpecialEffectLayer.h"

#include <algorithm>

#include "data/logging/HvLogger.h"
#include "engine/timelines/AnimationTrack.h"
#include "game/features/battle-view/effects/StatusEffectVfx.h"
#include "game/features/battle-view/effects/VfxTargets.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/features/battle-view/stage/EnemyInstance.h"
#include "game/ui/timelines/CustomTimelineBehaviour.h"
#include "game/ui/timelines/VfxTrack.h"
#include "game/ui/widgets/animation/TargetMaterials.h"
#include "runtime-kit/extensions/TransformExtensions.h"

namespace Havrel {

namespace {

// A status's timeline has one track of any kind, that of the particles, and one for each icon.
constexpr std::size_t StatusEffectVfxTrackOffset = 1;
// Index of the first icon track. With 2 icons shown, tracks 2 and 3 are used and track 4 is the
// first spare one.
constexpr std::size_t IconTrackOffset = 2;

// An empty result is logged here, so callers can simply loop over it or return without a message
// of their own.
std::vector<VfxTargetInfo> FindEach(const BattleScene& scene, const BattleVfxPayload& payload,
                                    VfxTargets::SceneTarget where) {
    auto targets = VfxTargets(scene).GetTargetTransforms(payload.CharacterTargets,
                                                         VfxTargets::UiTarget::SinglePortrait, where, false);
    if (targets.empty())
        HvLogger::LogWarning("[VFX] Invalid target list (targetInfoList) retrieved is empty");
    return targets;
}

// Particles may be null and the target may have no impact points, as for enemy actions.
TimelineBindings BindToCharacter(const TimelineAsset& timeline, const VfxTargetInfo& target,
                                 const TargetMaterials& materials, std::shared_ptr<VfxPool> particles) {
    VfxBinding binding{.Pool = std::move(particles)};
    for (const TargetPayload& point : target.ImpactTargets) {
        if (point.Node) binding.TargetTransforms.push_back(point.Node);
    }
    TimelineBindings bindings;
    for (const auto& track : timeline.Tracks) {
        // Status effects pass a null Animated here, and BindStatusIcons then binds the tracks
        // again that get an icon.
        if (dynamic_cast<const AnimationTrack*>(track.get())) bindings.Bind(*track, target.Animated.Get());
        for (const auto& clip : track->Clips) {
            // The materials are those of all the payload's characters, not just of this target, so
            // each director gets the same set.
            if (dynamic_cast<const CharacterMaterialVfxTrack*>(track.get())) bindings.Set(*clip, materials);
            if (dynamic_cast<const VfxTrack*>(track.get())) bindings.Set(*clip, binding);
        }
    }
    return bindings;
}

}  // namespace

// Starts one director for each target, all on the same handle, so the action ends when the last of
// them has stopped.
void SpecialEffectLayer::PlayCharacterVfx(const BattleVfxPayload& payload, const BattleCharacterVfxData& data,
                                          const Handle& handle) {
    // On an intro, enemies are made visible before their materials and targets are looked up.
    // Targets without an enemy instance are passed over.
    for (const IBattleCharacterModel* target : payload.CharacterTargets) {
        if (EnemyInstance* const instance = _scene->GetEnemyInstance(target); instance && payload.IsVfxIntro)
            instance->ShowCharacter();
    }
    const auto materials = VfxTargets(*_scene).GetTargetMaterials(payload.CharacterTargets);
    for (const VfxTargetInfo& target : FindEach(*_scene, payload, data.SceneTargetType)) {
        const auto timeline = _assets.GetTimelineAsset(target.IsUiTarget ? data.UiTimelineSequence
                                                                         : data.SceneTimelineSequence);
        // Only this target is skipped, because UI and scene targets have separate timelines and
        // the other one may exist.
        if (!timeline) continue;
        const auto particles =
            _assets.GetVfxPool(target.IsUiTarget ? data.ParticlesVfxUiAsset : data.ParticlesVfxSceneAsset);
        Start({.Timeline = timeline,
               .Of = handle,
               .Speed = payload.Speed,
               .Bindings = BindToCharacter(*timeline, target, materials, particles)});
    }
}

// Acts on the first character of the payload only, and plays nothing if that one has no enemy
// instance in the scene.
void SpecialEffectLayer::PlayEnemyActionVfx(const BattleVfxPayload& payload, const EnemyActionVfxData& data,
                                            const Handle& handle) {
    const auto timeline = _assets.GetTimelineAsset(data.TimelineSequence);
    if (!timeline)
        return HvLogger::LogWarning("Missing Timeline Asset for EnemyVfxPayload " + data.FriendlyName);
    const EnemyInstance* const enemy = payload.CharacterTargets.empty()
                                           ? nullptr
                                           : _scene->GetEnemyInstance(payload.CharacterTargets.front());
    if (!enemy) return;
    const auto materials = VfxTargets(*_scene).GetTargetMaterials(payload.CharacterTargets);
    // With ShouldHold the director is played in hold mode, and StopAtEnd stops it. The target
    // given here has just an animated object, so effect clips get a binding without pool or
    // transforms.
    Start({.Timeline = timeline,
           .Of = handle,
           .Holds = payload.ShouldHold,
           .Bindings = BindToCharacter(*timeline, {.Animated = enemy->Animated}, materials, nullptr)});
}

// Particles and icons can sit at different points of a character, so two target lists are looked
// up and paired by index.
void SpecialEffectLayer::PlayStatusEffectVfx(const BattleVfxPayload& payload,
                                             const BattleStatusEffectVfxData& data, const Handle& handle) {
    const VfxTargets finder(*_scene);
    const auto materials = finder.GetTargetMaterials(payload.CharacterTargets);
    auto targets = FindEach(*_scene, payload, data.ParticleSystemSceneTargetType);
    const auto icons = FindEach(*_scene, payload, data.IconSceneTargetType);
    // If the lists differ in length, the surplus is dropped: 3 particle targets and 2 icon targets
    // give 2 plays.
    for (std::size_t i = 0; i < std::min(targets.size(), icons.size()); ++i) {
        VfxTargetInfo& target = targets[i];
        const Ref<Transform>& iconNode = icons[i].ImpactTargets.front().Node;
        const auto timeline = _assets.GetTimelineAsset(target.IsUiTarget ? data.UiTimelineSequence
                                                                         : data.SceneTimelineSequence);
        // Without a node there is no position for the icons, so the whole play is left out for
        // this target, particles included.
        if (!timeline || !iconNode) continue;
        target.Animated = nullptr;  // the animation tracks are for the icons
        const auto particles =
            _assets.GetVfxPool(target.IsUiTarget ? data.ParticlesVfxUiAsset : data.ParticlesVfxSceneAsset);
        // The icon pool travels with the play because OnStopped returns the icons to it.
        Play play{.Timeline = timeline,
                  .Of = handle,
                  .Bindings = BindToCharacter(*timeline, target, materials, particles),
                  .IconPool = _assets.GetVfxPool(data.IconVfxAsset)};
        // Icons are placed at the position that the finder derives from the node; they are not
        // attached to the node. This has to come before Start, which moves the play away.
        BindStatusIcons(play, payload, finder.GetScreenCharacterPosition(iconNode->Position()));
        Start(std::move(play));
    }
}

// Gives the animation tracks, in their order, one status each. With 3 statuses and 2 such tracks,
// the third status gets no icon.
void SpecialEffectLayer::BindStatusIcons(Play& play, const BattleVfxPayload& payload,
                                         Vector3 position) const {
    const auto& tracks = play.Timeline->Tracks;
    for (const auto& track : tracks) {
        // The number of icons so far is also the index of the next status, so the loop must not
        // read StatusEffects once both sizes are equal.
        if (play.Icons.size() == payload.StatusEffects.size() ||
            !dynamic_cast<const AnimationTrack*>(track.get()))
            continue;
        const Ref<GameObject> icon = play.IconPool->Get();
        // Without the component or the configuration the icon is not initialized, but it is still
        // placed, bound and returned later.
        if (auto* const shown = icon->GetComponent<StatusEffectVfx>(); shown && _statusEffectConfig)
            shown->Initialize(*payload.StatusEffects[play.Icons.size()], *_statusEffectConfig);
        icon->GetTransform()->SetPosition(position);
        play.Bindings.Bind(*track, icon.Get());
        play.Icons.push_back(icon);
    }
    // Ends the play before the first icon track that has no icon, but not before the particles are
    // done. With 1 icon and 5 tracks, spare is 3: if track 3 starts at 1.0 and track 1 ends at
    // 1.4, the cut is at 1.4. If all icon tracks are in use, spare equals the number of tracks and
    // there is no cut. Since spare is at least 2, the particle track exists whenever it is read.
    if (const std::size_t spare = play.Icons.size() + IconTrackOffset; spare < tracks.size())
        play.Bindings.Cut = std::max(tracks[spare]->Start(), tracks[StatusEffectVfxTrackOffset]->End());
}

// Shows the effect on the first target only. It starts no director and takes no handle, so the
// action that played it does not wait for it.
void SpecialEffectLayer::PlayLingeringStatusEffect(const BattleVfxPayload& payload,
                                                   const BattleLingeringStatusEffectVfxData& data) {
    const auto targets = FindEach(*_scene, payload, data.SceneTargetType);
    if (targets.empty() || !targets.front().CastTarget) return;
    const auto pool = _assets.GetVfxPool(targets.front().IsUiTarget ? data.VfxUiAsset : data.VfxSceneAsset);
    const Ref<GameObject> vfx = pool->Get();
    SetParentReset(*vfx->GetTransform(), targets.front().CastTarget.Get());
    const IBattleCharacterModel* const bearer = payload.CharacterTargets.front();
    // Only enemies keep a list of lingering effects. StopLingering undoes this with the same
    // component.
    if (EnemyInstance* const enemy = _scene->GetEnemyInstance(bearer))
        enemy->RegisterLingeringVfx(vfx->GetComponent<LayerOrderingByZPositionComponent>());
    // An entry with the same target and tag is not looked for, so playing an effect twice adds two
    // instances, and one stop removes both. The pool is kept with the instance so that it goes
    // back where it came from.
    _lingering.push_back({bearer, payload.StatusEffectTag, pool, vfx});
}

void SpecialEffectLayer::StopLingeringEffect(const IBattleCharacterModel* target,
                                             std::int32_t statusEffectTag) {
    StopLingering(target, statusEffectTag);
}

// No tag means that each tag matches.
void SpecialEffectLayer::StopAllLingeringEffectOnCharacter(const IBattleCharacterModel* target) {
    StopLingering(target, std::nullopt);
}

void SpecialEffectLayer::StopLingering(const IBattleCharacterModel* target, std::optional<std::int32_t> tag) {
    // Without a scene or an enemy instance there is nothing to unregister from, yet the instances
    // still go back to their pools.
    EnemyInstance* const enemy = _scene ? _scene->GetEnemyInstance(target) : nullptr;
    std::erase_if(_lingering, [&](const Lingering& effect) {
        // Without a tag the entry's own tag is compared with itself, so the target alone decides.
        if (effect.Target != target || effect.Tag != tag.value_or(effect.Tag)) return false;
        if (enemy && effect.Vfx)
            enemy->UnregisterLingeringVfx(effect.Vfx->GetComponent<LayerOrderingByZPositionComponent>());
        // The predicate runs once for each entry, so it can do the clean-up as well: an instance
        // is pooled once, and its entry is removed in the same pass.
        effect.Pool->Pool(effect.Vfx);
        return true;
    });
}

}  // namespace Havrel
