#pragma once

#include "client-kit/assets/BundledReference.h"
#include "client-kit/assets/LatestLoad.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The place for one loaded picture, which fills it. Only the latest request ever shows.
class PortraitImage : public Component {
public:
    static void Build(Builder<PortraitImage>& ui);

    /// An empty reference changes nothing. A failure is logged, and leaves what is shown.
    void Load(const GameObjectBundledRef& portrait, bool isGrey = false);
    void CancelLoad() noexcept { _load.Drop(); }
    /// Also of what is on its way.
    void Clear();

    /// None while there is no picture.
    Image* Shown() const;

private:
    void Place(const GameObject& loaded, bool isGrey);

    LatestLoad _load;
    Linked<GameObject> _instance;
};

}  // namespace Havrel
