#pragma once

#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/assets/LatestLoad.h"
#include "data/ColorType.h"
#include "game/ui/puppets/PedestalView.h"

namespace Havrel {

/// Shows one puppet on a pedestal. Only the latest request ever shows.
class PuppetStage : public Component {
public:
    static void Build(Builder<PuppetStage>& ui);

    /// Off for what has no body type, such as a building.
    bool ScalesByBodyType = true;
    // They take the character's colour along with the pedestal.
    std::vector<Wired<SpriteRenderer>> ColorizedElements;
    std::vector<Wired<ParticleSystem>> ColorizedParticleSystems;

    /// The former one goes at once. One that can't be loaded leaves the stage empty.
    void Show(const GameObjectBundledRef& puppet);
    void Clear();
    /// None while it loads.
    const Ref<GameObject>& Puppet() const noexcept { return _instance; }

    void SetColors(ColorType color) const;
    void SetColors(Color color) const;

private:
    void Scale() const;

    Wired<Transform> _container;
    Wired<PedestalView> _pedestal;
    Linked<GameObject> _instance;
    LatestLoad _load;
};

}  // namespace Havrel
