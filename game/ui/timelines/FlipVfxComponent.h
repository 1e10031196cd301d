#pragma once

#include <array>
#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"
#include "engine/particles/ParticleSystem.h"

namespace Havrel {

/// Mirrors an effect together with its particles, which a negative scale alone doesn't.
class FlipVfxComponent final : public Component {
public:
    struct ParticleSystemsToFlip {
        Linked<ParticleSystem> System;
        /// X, Y and Z.
        std::array<bool, 3> FlipAxis{};
        Vector3 DefaultFlip{};
    };

    std::vector<ParticleSystemsToFlip> ParticleSystems;

    void FlipVfx(bool flipVfx) const;
    void OnCreated() override;
};

/// With its `FlipVfxComponent`, if it has one.
void Mirror(GameObject& vfx, bool flipVfx);

}  // namespace Havrel
