#pragma once

#include "core/routines/Routine.h"
#include "engine/math/AnimationCurve.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// A gem on its way to an enemy.
class TileProjectile final : public Component {
public:
    /// The curves go by the share of the duration.
    struct Flight {
        Vector3 PositionAt(float progress, Vector3 origin, Vector3 destination) const;

        float Duration = 0.5f;
        AnimationCurve Interpolation{};
        AnimationCurve XOffset{};
        AnimationCurve YOffset{};
        AnimationCurve ZOffset{};
        AnimationCurve Scale{};
    };

    Flight Hit;
    Flight Miss;

    Routine Launch(Vector3 origin, Vector3 destination, bool hitTarget, float speedModifier);
    Vector3 GetFinalPosition(bool hitTarget, Vector3 origin, Vector3 destination) const {
        return (hitTarget ? Hit : Miss).PositionAt(1, origin, destination);
    }
};

}  // namespace Havrel
