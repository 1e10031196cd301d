#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "core/routines/Routine.h"
#include "engine/animation/Animator.h"

namespace Brannoc {

/// Whether the layer is in the state and hasn't played it to its end.
bool IsStateRunning(const Animator& animator, std::int32_t state, std::size_t layer = 0);

// Each of these ends at once when there is nothing to wait for. They fail when the animator is destroyed.

/// Until the layer is in the state.
Routine WaitForState(Ref<Animator> animator, std::int32_t state, std::size_t layer = 0);
/// Until the state has been played once, or the layer is in another.
Routine WaitForStateEnd(Ref<Animator> animator, std::int32_t state, std::size_t layer = 0);
/// Until the first layer is in another state.
Routine WaitForStateChange(Ref<Animator> animator, std::int32_t state);

inline Routine WaitForState(Ref<Animator> animator, std::string_view state, std::size_t layer = 0) {
    return WaitForState(std::move(animator), Animator::NameHash(state), layer);
}
inline Routine WaitForStateEnd(Ref<Animator> animator, std::string_view state, std::size_t layer = 0) {
    return WaitForStateEnd(std::move(animator), Animator::NameHash(state), layer);
}
inline Routine WaitForStateChange(Ref<Animator> animator, std::string_view state) {
    return WaitForStateChange(std::move(animator), Animator::NameHash(state));
}

/// Gives every parameter its default value and clears the triggers.
void ResetParameters(Animator& animator);

bool ContainsParam(const Animator& animator, AnimatorName name);

}  // namespace Brannoc
