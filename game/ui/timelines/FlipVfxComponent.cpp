/*
 * Mirrors effects along X by the sign of their scale and, where the component is present, by the
 * flip of their particle systems. It works from the absolute scale and the stored defaults, so the
 * same call twice doesn't turn the effect back.
 */
#include "game/ui/timelines/FlipVfxComponent.h"

#include <cmath>

#include "engine/objects/Transform.h"

namespace Havrel {

namespace {

void MirrorScale(Transform& place, bool flipVfx) {
    Vector3 scale = place.LocalScale();
    scale.X = flipVfx ? -std::abs(scale.X) : std::abs(scale.X);
    place.SetLocalScale(scale);
}

}  // namespace

void FlipVfxComponent::OnCreated() {
    // Has to run before the first `FlipVfx`, which overwrites `Flip` and restores it from these
    // values.
    for (auto& entry : ParticleSystems)
        entry.DefaultFlip = entry.System->Flip;
}

void FlipVfxComponent::FlipVfx(bool flipVfx) const {
    MirrorScale(*GetTransform(), flipVfx);
    for (const auto& entry : ParticleSystems) {
        entry.System->Flip = entry.DefaultFlip;
        // The loop is skipped when `flipVfx` is false, which leaves the defaults just restored.
        for (int axis = 0; flipVfx && axis < 3; ++axis)
            entry.System->Flip[axis] = entry.FlipAxis[axis] && entry.DefaultFlip[axis] == 0 ? 1 : 0;
    }
}

void Mirror(GameObject& vfx, bool flipVfx) {
    if (const auto* const flip = vfx.GetComponent<FlipVfxComponent>()) return flip->FlipVfx(flipVfx);
    MirrorScale(*vfx.GetTransform(), flipVfx);
}

}  // namespace Havrel
