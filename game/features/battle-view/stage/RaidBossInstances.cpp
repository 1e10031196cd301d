/*
 * Plays the intros, deaths and part changes of raid bosses that differ from the common base.
 * CommonRaidbossInstance drives a single part, WyssandraEpicRaidBossInstance dies through effects
 * on a layer, and DrumaxisRaidBossInstance runs a timeline for each of its parts. The routines
 * gather what should happen together and wait for all of it before they call the handler.
 */
#include "game/features/battle-view/stage/RaidBossInstances.h"

#include <algorithm>
#include <fmt/format.h>
#include <string>
#include <utility>

#include "data/logging/HvLogger.h"
#include "data/presentation/sounds/Sound.h"
#include "game/ui/widgets/animation/SafeAnimator.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"

namespace Havrel {

// Intro and hiding run alongside the base's own set-up rather than after it.
Routine CommonRaidbossInstance::Init() {
    return WaitForAll(
        {AbstractRaidBossInstance::Init(), HideCharacterBeforeIntro(), PlayIntroAnimations({})});
}

void CommonRaidbossInstance::SetPartActivationState(int partIndex, bool activated,
                                                    Handler<> onAnimationEnded) {
    if (PartInstances.empty())
        return HvLogger::LogError(
            "No part is linked! You must at least link a game object with a raid boss instance");
    // The caller's index is the part's id in the whole boss, but this instance holds one part,
    // stored in slot 0. With a PartId() of 3, index 3 is accepted and the state goes to slot 0.
    if (partIndex != PartId())
        return HvLogger::LogWarning(
            fmt::format("The supplied part index do not match the part id {} ≠ {}", partIndex, PartId()));
    if (!StoreActivationState(0, activated)) return;
    const auto& timeline = activated ? ActivateTimeline : DeactivateTimeline;
    // With nothing to play, or while inactive, the handler is called at once so that the caller
    // isn't left waiting.
    if (!timeline || !IsActive()) return onAnimationEnded();
    StartCoroutine(PartInstances[0]->PlayTimeline(timeline, TimelineWrap::Stop, std::move(onAnimationEnded)));
}

Routine WyssandraEpicRaidBossInstance::PlayDeathAnimations(Instances parts, Ref<SpecialEffectLayer> layer,
                                                           Handler<> postTimelineAction) {
    // The death covers all parts in one go, so later calls leave without playing it again or
    // calling their handler.
    if (std::exchange(_isDying, true)) co_return;
    for (const auto& part : parts) {
        const auto dying = part.As<WyssandraEpicRaidBossInstance>();
        if (!dying || !layer) continue;
        std::vector<Routine> effects;
        for (const BattleVfxPayload& payload : dying->DeathPayloads())
            effects.push_back(layer->PlayVfxAction(payload));
        // A part's effects play together, but the next part waits until they are over.
        co_yield WaitForAll(effects);
    }
    postTimelineAction();
}

Routine DrumaxisRaidBossInstance::Init() {
    if (_sounds) _sounds->Play(Sound::DrumaxisPortalIntro);
    co_yield AbstractRaidBossInstance::Init();
    // A single null among the timelines skips the intro, and the character isn't hidden for it
    // either.
    if (std::ranges::count(IntroTimelines, nullptr) == 0)
        co_yield WaitForAll({HideCharacterBeforeIntro(), PlayIntroAnimations({})});
}

Routine DrumaxisRaidBossInstance::PlayIntroAnimations(Handler<> postTimelineAction) {
    std::vector<Routine> intros;
    // Timelines are matched to parts by index, so if the two lists differ in length none is played
    // and the handler follows directly.
    for (std::size_t part = 0; PartInstances.size() == IntroTimelines.size() && part < IntroTimelines.size();
         ++part)
        intros.push_back(PartInstances[part]->PlayTimeline(IntroTimelines[part], TimelineWrap::Stop));
    co_yield WaitForAll(intros);
    postTimelineAction();
}

Routine DrumaxisRaidBossInstance::PlayDeathAnimations(Instances, Ref<SpecialEffectLayer>,
                                                      Handler<> postTimelineAction) {
    if (!ArmsDeathTimeline) {
        HvLogger::LogWarning("No death timeline asset for raid boss: " + Name());
        co_return;
    }
    if (_sounds) _sounds->Play(Sound::DrumaxisDefeat);
    std::vector<Routine> arms;
    // Starts at 1 because part 0 doesn't take the arms' timeline: with four parts, 1, 2 and 3 play
    // it.
    for (std::size_t part = 1; part < PartInstances.size(); ++part)
        arms.push_back(PartInstances[part]->PlayTimeline(ArmsDeathTimeline, TimelineWrap::Stop));
    co_yield WaitForAll(arms);
    postTimelineAction();
}

// All parts share one animator, so the part's index goes into the trigger's name: "toHit" for part
// 2 becomes "toHit_2". Without a part the name is passed on unchanged.
void DrumaxisRaidBossInstance::SetAnimatorTrigger(std::string_view trigger, const RaidBossPartModel* part) {
    AbstractRaidBossInstance::SetAnimatorTrigger(part ? fmt::format("{}_{}", trigger, part->PartIndex())
                                                      : std::string(trigger));
}

void DrumaxisRaidBossInstance::SetPartActivationState(int partIndex, bool activated,
                                                      Handler<> onAnimationEnded) {
    // The animator's flag says disabled, hence the negation: activating part 2 sets
    // boolDisablePart_2 to false. It is set before the check below, so it is written even when no
    // timeline follows.
    SafeAnimator(BossAnimator).SetBool(fmt::format("boolDisablePart_{}", partIndex), !activated);
    if (!StoreActivationState(partIndex, activated)) return;
    StartCoroutine(
        PartInstances[partIndex]->PlayTimeline(activated ? ActivatePartTimeline : DeactivatePartTimeline,
                                               TimelineWrap::Stop, std::move(onAnimationEnded)));
}

}  // namespace Havrel
