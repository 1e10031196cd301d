#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace AnimationUtils {

/// Plays one clip in place of the animator's states. Ends with the clip, or when the animator is switched
/// off.
inline Routine SimplePlay(Ref<Animator> animator, std::shared_ptr<const AnimationClip> clip,
                          bool writeDefaultsFirst = false) {
    if (writeDefaultsFirst) animator->Rebind();
    co_yield animator->PlayOnce(std::move(clip));
}

inline void SimplePlayAndForget(Ref<Animator> animator, std::shared_ptr<const AnimationClip> clip,
                                bool writeDefaultsFirst = false) {
    RuntimeHook::StartCoroutine(SimplePlay(std::move(animator), std::move(clip), writeDefaultsFirst));
}

}  // namespace AnimationUtils

}  // namespace Havrel
