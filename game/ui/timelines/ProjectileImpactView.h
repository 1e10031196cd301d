#pragma once

#include <vector>

#include "core/routines/Routine.h"
#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"
#include "engine/particles/ParticleSystem.h"

namespace Havrel {

/// What is seen where something lands on an enemy: the smaller, the further back that stands.
class ProjectileImpactView final : public Component {
public:
    Linked<ParticleSystem> MainSystem;
    /// By row.
    std::vector<float> Scales;

    void AdjustScale(int row);
    /// Until the particles have died out.
    Routine Play(int row);
};

}  // namespace Havrel
