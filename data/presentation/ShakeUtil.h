#pragma once

#include <functional>
#include <vector>

#include "core/life/Ref.h"
#include "core/routines/Routine.h"

namespace Ostrel {
class Transform;
}

namespace Havrel {

class ShakeUtil {
public:
    using Targets = std::vector<Ref<Transform>>;

    /// What durations count: frames, so many to a second.
    static constexpr float ReferenceFrameCount = 30;

    /// Moves the targets about where they stand, all alike and never in depth. The shaking swells by `twitch`
    /// while its reach shrinks from `intensity` to nothing. Targets that are gone are skipped.
    static Routine DoShake(float intensity, float twitch, float duration,
                           std::function<void(const Targets&)> endCallback, bool resetTransformPositions,
                           Targets targets);
};

}  // namespace Havrel
