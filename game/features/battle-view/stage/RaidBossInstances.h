/*
 * Declares the stage objects of several raid bosses, which differ in how many parts they have,
 * which timelines they carry and how they die. The one-part boss answers with part 0 whatever
 * index is asked for; the boss that dies by effects builds on it, and the one with clones changes
 * only which list of effects is used, through a virtual getter. The boss with a head and arms
 * derives straight from the abstract instance. Timelines are public fields and payloads come
 * through setters, so whoever creates an instance has to fill them before it is played.
 */
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "client-kit/sound/HvSoundController.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "game/features/battle-view/effects/SpecialEffectLayer.h"
#include "game/features/battle-view/stage/AbstractRaidBossInstance.h"
#include "game/features/battle-view/stage/EnemyInstance.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

/// A boss whose stage object is one part.
class CommonRaidbossInstance : public AbstractRaidBossInstance {
public:
    EnemyInstance::Timeline ActivateTimeline;
    EnemyInstance::Timeline DeactivateTimeline;

    Routine Init() override;
    // Drops the index: a caller that asks for part 2 gets part 0. Code that walks over part
    // numbers works here too, but must not count on distinct objects.
    EnemyInstance* GetPart(int) const override { return AbstractRaidBossInstance::GetPart(0); }
    void SetPartActivationState(int partIndex, bool activated, Handler<> onAnimationEnded = {}) override;
};

/// A boss that dies by effects, which it is handed before the fight.
class WyssandraEpicRaidBossInstance : public CommonRaidbossInstance {
public:
    // Replaces the whole list instead of adding to it.
    void SetDeathAnimationPayloads(std::vector<BattleVfxPayload> payloads) {
        _deathPayloads = std::move(payloads);
    }
    Routine PlayDeathAnimations(Instances parts, Ref<SpecialEffectLayer> layer,
                                Handler<> postTimelineAction) override;

protected:
    // Virtual so that a subclass can choose another list without touching the field. The reference
    // points into the instance, so a later call of the setter changes what it shows.
    virtual const std::vector<BattleVfxPayload>& DeathPayloads() const { return _deathPayloads; }

private:
    std::vector<BattleVfxPayload> _deathPayloads;
    bool _isDying = false;
};

/// The same with clones, which die in a way of their own.
class MorvokhRaidBossInstance final : public WyssandraEpicRaidBossInstance {
public:
    bool IsRealMorvokh() const noexcept { return PartId() == 0; }
    void SetRealMorvokhDeathAnimationPayloads(std::vector<BattleVfxPayload> payloads) {
        SetDeathAnimationPayloads(std::move(payloads));
    }
    void SetMorvokhCloneDeathAnimationPayloads(std::vector<BattleVfxPayload> payloads) {
        _cloneDeathPayloads = std::move(payloads);
    }

private:
    // Part id 0 gives the base's list, and 1 or 2 the clones' own. Being private doesn't keep it
    // from the base, whose virtual calls still land here.
    const std::vector<BattleVfxPayload>& DeathPayloads() const override {
        return IsRealMorvokh() ? WyssandraEpicRaidBossInstance::DeathPayloads() : _cloneDeathPayloads;
    }

    std::vector<BattleVfxPayload> _cloneDeathPayloads;
};

/// A head and two arms.
class DrumaxisRaidBossInstance final : public AbstractRaidBossInstance {
public:
    /// Of the head, the left and the right arm.
    std::array<EnemyInstance::Timeline, 3> IntroTimelines;
    EnemyInstance::Timeline ArmsDeathTimeline;
    EnemyInstance::Timeline DeactivatePartTimeline;
    EnemyInstance::Timeline ActivatePartTimeline;

    void Inject(IServiceProvider& services) override { Fill(services, _sounds); }
    Routine Init() override;
    Routine PlayIntroAnimations(Handler<> postTimelineAction) override;
    Routine PlayDeathAnimations(Instances parts, Ref<SpecialEffectLayer> layer,
                                Handler<> postTimelineAction) override;
    void SetAnimatorTrigger(std::string_view trigger, const RaidBossPartModel* part = nullptr) override;
    void SetPartActivationState(int partIndex, bool activated, Handler<> onAnimationEnded = {}) override;

private:
    Ref<HvSoundController> _sounds;
};

}  // namespace Havrel
