/*
 * Lets routines wait on an animator's state, and resets or looks up its parameters by hash. The
 * waiting routines read the state afresh after each yield, so one entered and left between two
 * reads goes unseen.
 */
#include "runtime-kit/extensions/AnimatorExtensions.h"

#include <algorithm>

namespace Brannoc {

bool IsStateRunning(const Animator& animator, std::int32_t state, std::size_t layer) {
    const AnimatorState current = animator.CurrentState(layer);
    // A time of 0.99 still counts as running, 1 doesn't, so a state that stays current after its
    // end is no longer running.
    return current.ShortNameHash == state && current.NormalizedTime < 1;
}

Routine WaitForState(Ref<Animator> animator, std::int32_t state, std::size_t layer) {
    while (animator->CurrentState(layer).ShortNameHash != state)
        co_yield NextFrame;
}

Routine WaitForStateEnd(Ref<Animator> animator, std::int32_t state, std::size_t layer) {
    // Also ends at once if the state hasn't been entered yet; to wait for a play still to come,
    // use WaitForState first.
    while (IsStateRunning(*animator, state, layer))
        co_yield NextFrame;
}

Routine WaitForStateChange(Ref<Animator> animator, std::int32_t state) {
    // Ignores the time played: a finished state that stays current is still waited on.
    while (animator->CurrentState().ShortNameHash == state)
        co_yield NextFrame;
}

void ResetParameters(Animator& animator) {
    for (const AnimatorParameter& parameter : animator.Parameters()) {
        // Default is one number for all types, so it is converted for each; a trigger has no value
        // to restore.
        switch (parameter.Type) {
            case AnimatorParameterType::Float:
                animator.SetFloat(parameter.NameHash, static_cast<float>(parameter.Default));
                break;
            case AnimatorParameterType::Integer:
                animator.SetInteger(parameter.NameHash, static_cast<int>(parameter.Default));
                break;
            case AnimatorParameterType::Boolean:
                animator.SetBool(parameter.NameHash, parameter.Default != 0);
                break;
            case AnimatorParameterType::Trigger:
                animator.ResetTrigger(parameter.NameHash);
                break;
        }
    }
}

bool ContainsParam(const Animator& animator, AnimatorName name) {
    return std::ranges::find(animator.Parameters(), name.Hash, &AnimatorParameter::NameHash) !=
           animator.Parameters().end();
}

}  // namespace Brannoc
