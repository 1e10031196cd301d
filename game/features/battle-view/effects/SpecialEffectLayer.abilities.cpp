/*
 * Plays the timelines of an ability, from the choice of asset and targets to the binding of each
 * clip. PlayAbilityVfx waits for an enemy caster to arrive, finds origin and targets, sets up the
 * mood, and then hands one Aim for each target, or a single one for all, to
 * PlayAbilityVfxDirector. That binds the tracks by their kind and passes the filled Play to Start.
 * Handlers on the effect pools later count the instances of each player caster in _sortingBands,
 * so that different casters draw in separate ranges of orders.
 */
#include "game/features/battle-view/effects/SpecialEffectLayer.h"

#include <algorithm>

#include "data/DamageEffect.h"
#include "data/ForceAttackEffect.h"
#include "data/TimelineAssetDataRef.h"
#include "data/logging/HvLogger.h"
#include "engine/timelines/AudioTrack.h"
#include "engine/timelines/TimelineClip.h"
#include "engine/timelines/TimelineTrack.h"
#include "game/features/battle-view/effects/BattlePowerMoveGroupSorter.h"
#include "game/features/battle-view/effects/VfxTargets.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/ui/timelines/VfxClips.h"
#include "game/ui/timelines/VfxTrack.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"

namespace Havrel {

namespace {

// Distance between the bands of two casters: the one at index 0 is lifted by 0, the one at index 2
// by 2000.
constexpr int PowermoveOrderLayerOffset = 1000;

// The result refers into data, so data has to outlive it.
const BattleVfxData::Timeline& TimelineFor(const BattleVfxPayload& payload,
                                           const BattleAbilityVfxData& data) {
    const auto& ofEnemies = payload.IsSubsequentAttack ? data.SecondaryTimelineSequenceEnemyOverride
                                                       : data.TimelineSequenceEnemyOverride;
    // An override that is missing or has no Guid falls back to the common timeline, so an effect
    // needs one only where enemies differ.
    if (!payload.IsPlayerVfx() && ofEnemies && !ofEnemies->Guid.empty()) return ofEnemies;
    return payload.IsSubsequentAttack ? data.SecondaryTimelineSequence : data.TimelineSequence;
}

// Holds references into the effect data and copies nothing, so it must not outlive that data.
struct Templates {
    const BattleVfxData::Effect &Cast, &Impact, &Source;
};

// The side is chosen by where the target is shown, not by who casts: a target in the UI gets the
// Enemy templates, one in the scene the Player templates.
Templates TemplatesFor(const BattleAbilityVfxData& data, bool isUi, bool isSubsequent) {
    if (isUi && isSubsequent)
        return {data.SecondaryCastVfxEnemy, data.SecondaryImpactVfxEnemy, data.SecondarySourceVfxEnemy};
    if (isSubsequent)
        return {data.SecondaryCastVfxPlayer, data.SecondaryImpactVfxPlayer, data.SecondarySourceVfxPlayer};
    if (isUi) return {data.CastVfxEnemy, data.ImpactVfxEnemy, data.SourceVfxEnemy};
    return {data.CastVfxPlayer, data.ImpactVfxPlayer, data.SourceVfxPlayer};
}

/// Leads each clip from the target before to its own. Tells when the first clip begins that has none left.
/// Unless the play is cut there, the last target gets that one, too, with all that follow.
std::optional<double> SetupTrackClips(TimelineBindings& bindings, const TimelineTrack& track,
                                      const std::vector<TargetPayload>& targets, VfxBinding binding,
                                      const Ref<Transform>& moodAnchor, bool isCutShort) {
    // Targets without a node are left out here, so this list can be shorter than targets and its
    // indices need not match.
    for (const TargetPayload& target : targets) {
        if (target.Node) binding.TargetTransforms.push_back(target.Node);
    }
    // Kept apart because binding.Origin is overwritten for each clip, while the first clip and
    // charge clips still need the caster's point.
    const Ref<Transform> origin = binding.Origin;
    for (std::size_t i = 0; i < track.Clips.size(); ++i) {
        const TimelineClip& clip = *track.Clips[i];
        // With 3 targets and 5 clips, the start of the fourth clip is returned, and the last two
        // clips stay unbound.
        if (isCutShort && i == targets.size()) return clip.Start;
        // Without a cut, 2 targets and 4 clips give the target indices 0, 1, 1, 1.
        const TargetPayload& target = targets[std::min(i, targets.size() - 1)];
        // A target without a node ends the binding of this track, but reports no cut. It also
        // means that the node of the target before, used as origin below, is never null.
        if (!target.Node) break;
        // Clip 0 starts at the caster's origin and clip 1 at target 0. Past the end the index
        // stays on the last target: with 2 targets, clip 3 leads from target 1 to target 1. Mood
        // clips start at the scene's anchor wherever they stand in the track.
        binding.Origin = dynamic_cast<const MoodClip*>(&clip) ? moodAnchor
                         : i == 0                             ? origin
                                                              : targets[std::min(i, targets.size()) - 1].Node;
        // A charge clip leads back to the caster's origin instead of on to the target.
        binding.Target = dynamic_cast<const ChargeClip*>(&clip) ? origin : target.Node;
        binding.TargetRow = target.TargetRow;
        binding.UseInitialPosition = target.IsTile;
        bindings.Set(clip, binding);
    }
    return std::nullopt;
}

}  // namespace

// Payload, data and handle are taken by value because the routine is suspended between frames,
// when references to the caller's objects might no longer hold.
Routine SpecialEffectLayer::PlayAbilityVfx(BattleVfxPayload payload, AbilityVfx data, Handle handle) {
    // Serves as a pattern: each director gets its own copy, so bindings made for one target do not
    // reach the next.
    const Play play{_assets.GetTimelineAsset(TimelineFor(payload, *data)), handle};
    if (!play.Timeline) {
        HvLogger::LogError("[VFX] Could not retrieve correct timeline asset");
        co_return;
    }
    // Only enemies are waited for. The health check ends the wait for a caster that dies on its
    // way.
    while (!payload.IsPlayerVfx() && !_scene->HasArrived(payload.CasterModel) &&
           !payload.CasterModel->Health().IsEmpty())
        co_yield NextFrame;

    const VfxTargets finder(*_scene);
    const auto find = [&](VfxTargets::UiTarget ui, VfxTargets::SceneTarget stage) {
        return finder.GetTargetTransforms(payload.CharacterTargets, ui, stage,
                                          data->UseCharacterTargetForAOEImpact);
    };
    const Ref<Transform> origin = finder.GetOriginTransform(payload, *data);
    if (!origin) co_return;
    // Tiles come from their own list in the payload; the other kinds of target are looked up from
    // its characters.
    const auto targets = data->EnemyTarget == VfxTargets::UiTarget::Tile
                             ? finder.GetTargetTransforms(payload.TileTargets)
                             : find(data->EnemyTarget, data->PlayerTarget);
    if (targets.empty()) {
        HvLogger::LogWarning("[VFX] Invalid target list (targetInfoList) retrieved is empty");
        co_return;
    }
    // Comes before the first director starts, so that the handler that ends the mood is on the
    // handle before a soft-complete marker can be reached.
    TryShowMoodVfx(payload, data, targets, *handle);

    using enum BattleAbilityVfxData::VfxBehaviourType;
    if (data->BehaviourType == PerTarget) {
        // Without a delay, or with one target, the directors all start in the same frame.
        const bool isStaggered = targets.size() > 1 && data->ProjectileDelay > 0;
        for (const VfxTargetInfo& target : targets) {
            // The clips of a track follow this target's own impact points, and with IsCutShort
            // off, clips beyond the last point reuse it instead of ending the play.
            PlayAbilityVfxDirector(payload, *data, play, origin.Get(),
                                   {.Cast = {{target.CastTarget}},
                                    .Impact = target.ImpactTargets,
                                    .Source = {{target.CastTarget}},
                                    .IsUi = target.IsUiTarget,
                                    .IsSubsequent = payload.IsSubsequentAttack,
                                    .IsCutShort = false,
                                    .MutesSource = !isStaggered && &target != &targets.front()});
            // The wait also follows the last target: 3 targets and a delay of 0.5 start at about
            // 0, 0.5 and 1 second, and this routine ends at about 1.5.
            if (isStaggered) co_yield std::make_shared<WaitForSecondsEnumerator>(data->ProjectileDelay);
        }
        co_return;
    }

    const bool isAoe = data->BehaviourType == Aoe;
    // One director serves all targets, so the first target decides for all of them whether the UI
    // or the scene templates are used. IsCutShort keeps its default, so the play ends where the
    // clips outnumber the targets.
    Aim aim{.Cast = {},
            .Impact = {},
            .Source = {{targets.front().CastTarget}},
            .IsUi = targets.front().IsUiTarget,
            .IsSubsequent = isAoe && payload.IsSubsequentAttack,
            .MayEndForceAttack = isAoe};
    for (const VfxTargetInfo& target : targets) {
        aim.Cast.push_back({target.CastTarget});
        // Impact points of all targets form one list in target order, and impact clip i goes to
        // point i of that list.
        aim.Impact.insert(aim.Impact.end(), target.ImpactTargets.begin(), target.ImpactTargets.end());
    }
    // An area effect has a single cast point, which replaces the list gathered above, and one area
    // point. The impact points of the single targets stay.
    if (isAoe) {
        const auto cast = find(data->EnemyTarget, data->AoeCastTarget);
        const auto area = find(data->AoeImpactEnemyTarget, data->AoeImpactPlayerTarget);
        if (cast.empty() || area.empty()) {
            HvLogger::LogWarning("[VFX] Invalid target list (targetInfoList) retrieved is empty");
            co_return;
        }
        aim.Cast = {{cast.front().CastTarget}};
        aim.Aoe = {{area.front().CastTarget}};
    }
    PlayAbilityVfxDirector(payload, *data, play, origin.Get(), aim);
}

// Takes the play by value, since it fills the bindings and then moves the play into Start.
void SpecialEffectLayer::PlayAbilityVfxDirector(const BattleVfxPayload& payload,
                                                const BattleAbilityVfxData& data, Play play,
                                                Transform* origin, const Aim& aim) {
    const Templates templates = TemplatesFor(data, aim.IsUi, aim.IsSubsequent);
    const VfxBinding plain{
        .Origin = origin, .FlipVfx = payload.ShouldFlipVfx, .RotationOnZAxis = payload.RandomRotationOnZAxis};
    VfxBinding sorted = plain;
    // This handler and the next are a pair: one counts an instance in for the caster, the other
    // counts it out. Both copy the caster's pointer, because they can run after the payload
    // reference has ended.
    sorted.GetPoolEvent = {this, [this, caster = payload.CasterModel](const Ref<GameObject>& vfx) {
                               TryToSetSortingGroupLayer(caster, *vfx);
                           }};
    sorted.PooledEvent = {this, [this, caster = payload.CasterModel](const Ref<GameObject>& vfx) {
                              TryResetSortingGroupLayer(caster, *vfx);
                          }};
    // Source effects take no part in the sorting bands, so they start from the plain binding.
    VfxBinding source = plain;
    source.ResetScaleForUi = data.CameraSource == BattleAbilityVfxData::VfxSourceType::Portrait;

    for (const auto& track : play.Timeline->Tracks) {
        const auto bind = [&](const std::vector<TargetPayload>& targets, VfxBinding binding,
                              const BattleVfxData::Effect& original) {
            binding.Pool = _assets.GetVfxPool(original);
            const auto cut = SetupTrackClips(play.Bindings, *track, targets, std::move(binding),
                                             _scene->Objects.BgMoodVfxTarget, aim.IsCutShort);
            // An empty optional compares as less than 0, so a track without a cut changes nothing,
            // and neither does a cut at 0. Among several tracks the earliest wins: 2.0 and then
            // 1.5 give 1.5.
            if (cut > 0) play.Bindings.Cut = std::min(*cut, play.Bindings.Cut.value_or(*cut));
        };
        const auto* const effects = dynamic_cast<const VfxTrack*>(track.get());
        // False for each kind if the track is no VfxTrack, so such tracks fall through to the
        // audio check at the end.
        const auto is = [effects](VfxTrack::Kind kind) { return effects && effects->Is == kind; };
        if (is(VfxTrack::Kind::Cast)) {
            bind(aim.Cast, sorted, templates.Cast);
        } else if (is(VfxTrack::Kind::Impact)) {
            bind(aim.Impact, sorted, templates.Impact);
        } else if (is(VfxTrack::Kind::Mood)) {
            bind(aim.Impact, plain, data.TimelineMoodVfxAsset);
        } else if (is(VfxTrack::Kind::Source)) {
            if (!aim.MutesSource) bind(aim.Source, source, templates.Source);
        } else if (is(VfxTrack::Kind::AoeImpact)) {
            // The list is filled for area effects only; for other behaviours this track stays
            // unbound, without a warning.
            if (!aim.Aoe.empty())
                bind(aim.Aoe, sorted, aim.IsUi ? data.AoeVfxEnemyAsset : data.AoeVfxPlayerAsset);
        } else if (!dynamic_cast<const AudioTrack*>(track.get())) {
            HvLogger::LogWarning("[VFX] Track type [" + track->Name() + "] not supported.");
        }
    }
    // Whether there is a force-attack mood is asked now, when the play is set up, not when its
    // marker is reached.
    if (aim.MayEndForceAttack && payload.IsFinalAttack && !payload.AbilityEffectSource &&
        _moods.HasForceAttackMood())
        play.OnSoftComplete = Bind<&MoodLayer::KillForceAttackMood>(&_moods);
    // OnMarker reads this to choose between the two sets of shake flags.
    play.IsTargetUi = aim.IsUi;
    Start(std::move(play));
}

// Takes the targets by value because it may replace them with those of the caster.
void SpecialEffectLayer::TryShowMoodVfx(const BattleVfxPayload& payload, const AbilityVfx& data,
                                        std::vector<VfxTargetInfo> targets, SpecialEffectHandle& handle) {
    const auto pool = _assets.FindVfxPool(data->GlobalMoodVfxAsset);
    if (!pool) return;
    // An enemy's mood lies on the enemy.
    if (!payload.CharacterTargets.empty() && payload.CharacterTargets.front()->IsOnPlayerTeam())
        targets =
            VfxTargets(*_scene).GetTargetTransforms({&payload.CasterModel, 1}, data->EnemyTarget,
                                                    data->PlayerTarget, data->UseCharacterTargetForAOEImpact);
    // The source is compared by the address of the WireType object, not by its content.
    const bool isForceAttack = payload.AbilityEffectSource == &ForceAttackEffect::WireType;
    _moods.SetupMood({data, pool, std::move(targets)}, payload.IsFinalAttack, isForceAttack);
    // A hit that is not the final one leaves its mood up if its source is damage or a force
    // attack. A payload without a source matches neither address, so its mood ends at the
    // soft-complete marker. The handler holds a share of the data, so KillMood gets the same
    // object that was set up.
    if (payload.IsFinalAttack || (!isForceAttack && payload.AbilityEffectSource != &DamageEffect::WireType))
        handle.SoftCompleted += {this, [this, data] { _moods.KillMood(data); }};
}

// Instances without a sorter, and those of enemies or of no caster, are not counted and keep their
// order.
void SpecialEffectLayer::TryToSetSortingGroupLayer(const IBattleCharacterModel* caster, GameObject& vfx) {
    const auto* const sorter = vfx.GetComponent<BattlePowerMoveGroupSorter>();
    if (!caster || !caster->IsOnPlayerTeam() || !sorter) return;
    auto band = std::ranges::find(_sortingBands, caster, &SortingBand::Caster);
    // A new caster takes the place after the last band. The entry starts at 0 and is counted up at
    // once, so no band with a count of 0 stays in the list.
    if (band == _sortingBands.end()) band = _sortingBands.insert(band, {caster, 0});
    ++band->Count;
    // The second caster in the list is lifted by 1000, however many instances either has out.
    sorter->Lift(static_cast<int>(band - _sortingBands.begin()) * PowermoveOrderLayerOffset);
}

void SpecialEffectLayer::TryResetSortingGroupLayer(const IBattleCharacterModel* caster, GameObject& vfx) {
    // The sorter is tested as in TryToSetSortingGroupLayer, so an instance that was not counted in
    // is not counted out.
    const auto* const sorter = vfx.GetComponent<BattlePowerMoveGroupSorter>();
    // No test of the team is needed here: enemies and a null caster never get a band.
    const auto band = std::ranges::find(_sortingBands, caster, &SortingBand::Caster);
    if (!sorter || band == _sortingBands.end()) return;
    // Removing a band moves the later ones down by one place, which counts for the next instances
    // that those casters lift.
    if (--band->Count == 0) _sortingBands.erase(band);
    sorter->Reset();
}

}  // namespace Havrel
