/*
 * Gives raid bosses their default behaviour: access to their parts, a record of which parts are
 * active, and the animator states of the whole boss. The intro and death routines have no timeline
 * here and only pass control on. The record has one entry for each part, and StoreActivationState
 * tells its caller whether an entry has really changed.
 */
#include "game/features/battle-view/stage/AbstractRaidBossInstance.h"

#include "data/logging/HvLogger.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Transform.h"
#include "game/features/battle-view/effects/SpecialEffectLayer.h"
#include "game/ui/widgets/animation/SafeAnimator.h"
#include "runtime-kit/extensions/AnimatorExtensions.h"

namespace Havrel {

// Stored before the event is raised, so that listeners already read the new id.
void AbstractRaidBossInstance::SetPartId(int partId) {
    _partId = partId;
    PartIdSet(*this);
}

Routine AbstractRaidBossInstance::Init() {
    _partActivationState.assign(PartInstances.size(), true);
    co_return;
}

// With nothing to play, the action is still called at once, so that what depends on it goes ahead.
Routine AbstractRaidBossInstance::PlayIntroAnimations(Handler<> postTimelineAction) {
    postTimelineAction();
    co_return;
}

Routine AbstractRaidBossInstance::PlayDeathAnimations(Instances, Ref<SpecialEffectLayer>,
                                                      Handler<> postTimelineAction) {
    postTimelineAction();
    co_return;
}

EnemyInstance* AbstractRaidBossInstance::GetPart(int partIndex) const {
    if (partIndex >= 0 && partIndex < std::ssize(PartInstances)) return PartInstances[partIndex].Get();
    HvLogger::LogError("Part index is out of bounds");
    return nullptr;
}

void AbstractRaidBossInstance::SetAnimatorTrigger(std::string_view trigger, const RaidBossPartModel*) {
    SafeAnimator(BossAnimator).SetTrigger(trigger);
}

// The flag is passed on as it is: false switches the parts off, and true switches them on.
void AbstractRaidBossInstance::DeactivateAllParts(bool activated) {
    for (int part = 0; part < std::ssize(PartInstances); ++part)
        SetPartActivationState(part, activated);
}

void AbstractRaidBossInstance::SetToDefeated(float animatorSpeed) {
    SetAnimatorTrigger("toDefeated");
    if (BossAnimator) BossAnimator->Speed = animatorSpeed;
}

void AbstractRaidBossInstance::SetToTransition(float animatorSpeed) {
    if (!BossAnimator) return;
    // An animator without this parameter goes to the start of the stun instead, and the speed
    // given is not applied here.
    if (!ContainsParam(*BossAnimator, "toTransition")) return SetToStunStart();
    SetAnimatorTrigger("toTransition");
    BossAnimator->Speed = animatorSpeed;
}

void AbstractRaidBossInstance::TryToPoolAttackReady() const {
    for (const auto& part : PartInstances) {
        if (part) part->TryToPoolAttacksReady();
    }
}

Routine AbstractRaidBossInstance::HideCharacterBeforeIntro() {
    const Vector3 scale = GetTransform()->LocalScale();
    // A scale of zero hides the boss for one frame while it stays active.
    GetTransform()->SetLocalScale({});
    co_yield NextFrame;
    // One that was hidden may have been shown meanwhile.
    if (scale != Vector3{}) GetTransform()->SetLocalScale(scale);
}

// True only if the state differs from the one stored. New entries count as active, so switching
// off a fresh part returns true and doing it again returns false. An index out of range changes
// nothing.
bool AbstractRaidBossInstance::StoreActivationState(int partIndex, bool activated) {
    _partActivationState.resize(PartInstances.size(), true);
    if (partIndex < 0 || partIndex >= std::ssize(PartInstances) ||
        _partActivationState[partIndex] == activated)
        return false;
    _partActivationState[partIndex] = activated;
    return true;
}

}  // namespace Havrel
