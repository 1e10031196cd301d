/*
 * Shakes targets as a routine that takes one step per frame. It notes where they rest, sets them
 * to a new random offset from there each frame, and at the end may put them back before it calls
 * back.
 */
#include "data/presentation/ShakeUtil.h"

#include <algorithm>

#include "engine/loop/Time.h"
#include "engine/math/GlobalRandom.h"
#include "engine/objects/Transform.h"

namespace Havrel {

Routine ShakeUtil::DoShake(float intensity, float twitch, float duration,
                           std::function<void(const Targets&)> endCallback, bool resetTransformPositions,
                           Targets targets) {
    std::vector<Vector3> rest;
    // A target that is gone still gets an entry, so that both lists keep the same indices.
    for (const auto& target : targets)
        rest.push_back(target ? target->Position() : Vector3());

    const auto moveBy = [&](Vector3 offset) {
        for (std::size_t i = 0; i < targets.size(); ++i) {
            if (targets[i]) targets[i]->SetPosition(rest[i] + offset);
        }
    };

    const float seconds = duration / ReferenceFrameCount;
    for (float progress = 0; progress < 1; progress += Time::FrameTime() / seconds) {
        const Vector3 direction = GlobalRandom::InsideUnitSphere();
        // With intensity 10 and twitch 0.5, halfway through this is 0.5 * 10 * 0.25 = 1.25. At the
        // start it is 0.
        const float reach = (1 - progress) * intensity * std::clamp(progress * twitch, 0.0f, 1.0f);
        moveBy({direction.X * reach, direction.Y * reach, 0});
        co_yield NextFrame;
    }

    // Without this the targets stay at their last offset.
    if (resetTransformPositions) moveBy({});
    if (endCallback) endCallback(targets);
}

}  // namespace Havrel
