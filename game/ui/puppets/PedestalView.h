/*
 * Declares a pedestal whose sprites and particles take one colour together, through two lists that
 * Build fills and SetColors goes through.
 */
#pragma once

#include <vector>

#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// What a puppet stands on.
class PedestalView : public Component {
public:
    static void Build(Builder<PedestalView>& ui);

    void SetColors(Color color) const;

private:
    std::vector<Wired<SpriteRenderer>> _colorizedElements;
    std::vector<Wired<ParticleSystem>> _colorizedParticleSystems;
};

}  // namespace Havrel
