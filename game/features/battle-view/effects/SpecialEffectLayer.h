/*
 * Declares the layer that plays battle effects and the records it keeps while they run. A request
 * becomes a shared SpecialEffectHandle and one or more Plays, each owned by _plays for as long as
 * its director runs. Effects without a timeline are kept in _lingering, and _sortingBands tracks
 * how many sorted instances each player caster has out. Pools for assets, directors and charge
 * trails are members, so instances are used again from one effect to the next.
 */
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "core/events/Event.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/StatusEffectConfig.h"
#include "data/presentation/BattleVfxData.h"
#include "engine/math/Color.h"
#include "engine/math/DrawGenerator.h"
#include "engine/math/Vector3.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineBindings.h"
#include "engine/timelines/TimelineDirector.h"
#include "game/features/battle-view/effects/BattleChargeTrail.h"
#include "game/features/battle-view/effects/MoodLayer.h"
#include "game/features/battle-view/effects/VfxAssets.h"
#include "game/features/battle-view/pools/TemplatePools.h"
#include "game/ui/timelines/VfxPool.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "support/pools/GenericPool.h"

namespace Havrel {

class BattleScene;

/// Plays all effects of a battle that are timelines, and those that linger on characters. Nothing that fails
/// here is thrown, and every routine ends.
class SpecialEffectLayer final : public Trackable {
public:
    /// The configuration has the icons of statuses.
    SpecialEffectLayer(BattleScene& scene, std::shared_ptr<const StatusEffectConfig> statusEffectConfig);

    // Optional, since PlayVfxAction waits for the same preparation itself.
    Routine PreloadVfxAction(std::shared_ptr<const ScriptableObjectDataRef> dataRef) {
        return _assets.Prepare(std::move(dataRef));
    }
    /// Ends when all its directors have stopped. The callback runs at each soft-complete marker.
    Routine PlayVfxAction(BattleVfxPayload payload, Handler<> onSoftCompleteMarker = {});
    // The trail is taken from its pool when this is called, not when the returned routine first
    // runs.
    Routine PlayChargeTrail(Vector3 from, Color color, Vector3 to);
    // Removes each instance with both this target and this tag; if there is none, nothing happens.
    void StopLingeringEffect(const IBattleCharacterModel* target, std::int32_t statusEffectTag);
    void StopAllLingeringEffectOnCharacter(const IBattleCharacterModel* target);

    // Changes the count held by _moods. A negative delta takes away: from 3, DecrementMoodCount
    // leaves 2.
    void AddMoodCount(int delta = 1) noexcept { _moods.MoodCount += delta; }
    void SetMoodCount(int moodCount) noexcept { _moods.MoodCount = moodCount; }
    void DecrementMoodCount() noexcept { AddMoodCount(-1); }

private:
    /// Follows one payload, which may run several directors.
    struct SpecialEffectHandle {
        // Raised once for each marker of each director: three directors with one marker each raise
        // it three times.
        Event<> SoftCompleted;
        // Raised in Start and lowered in OnStopped. PlayVfxAction ends when it is back at 0, so
        // each start needs its stop.
        int ActiveDirectors = 0;
    };
    using Handle = std::shared_ptr<SpecialEffectHandle>;
    using AbilityVfx = std::shared_ptr<const BattleAbilityVfxData>;

    /// One play of a timeline.
    struct Play {
        // Must not be null when the play reaches Start, which reads its tracks.
        std::shared_ptr<const TimelineAsset> Timeline;
        // Shared by all plays of one payload.
        Handle Of;
        bool IsTargetUi = false;
        // Plays in hold mode and leaves the stop to StopAtEnd.
        bool Holds = false;
        float Speed = 1;
        TimelineBindings Bindings{};
        // Runs at the first soft-complete marker of this play and is then cleared, unlike the
        // event on the handle.
        Handler<> OnSoftComplete{};
        std::shared_ptr<VfxPool> IconPool{};
        // Taken from IconPool in BindStatusIcons and given back in OnStopped. While they are being
        // bound, their number is the index of the next status.
        std::vector<Ref<GameObject>> Icons{};
    };
    /// What one director of an ability is aimed at.
    struct Aim {
        // Each list is in clip order: clip i of a track goes to entry i. Aoe stays empty unless
        // the ability is an area effect.
        std::vector<TargetPayload> Cast, Impact, Source, Aoe{};
        // Selects the templates and, through the play, the shake flags.
        bool IsUi;
        bool IsSubsequent;
        // If set, the play ends where a track has more clips than targets. If not, the last target
        // gets the remaining clips.
        bool IsCutShort = true;
        // Leaves the source track unbound, for plays that start together with another from the
        // same caster.
        bool MutesSource = false;
        bool MayEndForceAttack = true;
    };
    struct Lingering {
        // Only compared by address in this class, as the key together with Tag.
        const IBattleCharacterModel* Target;
        std::int32_t Tag;
        std::shared_ptr<VfxPool> Pool;
        Ref<GameObject> Vfx;
    };
    /// How many instances a caster has out. Its place in the list is its band of sorting orders.
    struct SortingBand {
        const IBattleCharacterModel* Caster;
        // At least 1 between calls, because the entry is removed when it falls to 0.
        int Count;
    };

    void Start(Play play);
    Routine StopAtEnd(Ref<TimelineDirector> director);
    void OnMarker(TimelineDirector& director, const TimelineMarker& marker);
    void OnStopped(TimelineDirector& director);

    Routine PlayAbilityVfx(BattleVfxPayload payload, AbilityVfx data, Handle handle);
    void PlayAbilityVfxDirector(const BattleVfxPayload& payload, const BattleAbilityVfxData& data, Play play,
                                Transform* origin, const Aim& aim);
    void TryShowMoodVfx(const BattleVfxPayload& payload, const AbilityVfx& data,
                        std::vector<VfxTargetInfo> targets, SpecialEffectHandle& handle);
    void TryToSetSortingGroupLayer(const IBattleCharacterModel* caster, GameObject& vfx);
    void TryResetSortingGroupLayer(const IBattleCharacterModel* caster, GameObject& vfx);

    void PlayCharacterVfx(const BattleVfxPayload& payload, const BattleCharacterVfxData& data,
                          const Handle& handle);
    void PlayEnemyActionVfx(const BattleVfxPayload& payload, const EnemyActionVfxData& data,
                            const Handle& handle);
    void PlayStatusEffectVfx(const BattleVfxPayload& payload, const BattleStatusEffectVfxData& data,
                             const Handle& handle);
    void BindStatusIcons(Play& play, const BattleVfxPayload& payload, Vector3 position) const;
    void PlayLingeringStatusEffect(const BattleVfxPayload& payload,
                                   const BattleLingeringStatusEffectVfxData& data);
    // Without a tag, all effects on the target are stopped.
    void StopLingering(const IBattleCharacterModel* target, std::optional<std::int32_t> tag);

    // Declared before _directorPool, whose creation function reads it. It is tested again after
    // waits, since the scene can go first.
    const Ref<BattleScene> _scene;
    const std::shared_ptr<const StatusEffectConfig> _statusEffectConfig;
    VfxAssets _assets;
    MoodLayer _moods;
    GenericPool<Ref<TimelineDirector>> _directorPool;
    // Holds a play from the end of Start until OnStopped. The key is just the director's address,
    // so a pooled director can be filed again once its old entry is out.
    std::map<const TimelineDirector*, Play> _plays;
    std::vector<Lingering> _lingering;
    // The order matters: the index times the layer offset is what an instance is lifted by.
    std::vector<SortingBand> _sortingBands;
    TemplatePools<BattleChargeTrail> _chargeTrails;
    /// Its own, so that effects never change what the battle draws.
    Random _random = DrawGenerator();
};

}  // namespace Havrel
