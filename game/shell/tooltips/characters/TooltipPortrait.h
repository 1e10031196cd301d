#pragma once

#include <map>

#include "game/ui/widgets/basic/ImageComponent.h"

namespace Havrel {

class ICharacterDataWrapper;

/// Shows one character's portrait, and keeps those that it has shown. A character whose portrait can't be
/// loaded is shown by its sprite.
class TooltipPortrait : public Component {
public:
    static void Build(Builder<TooltipPortrait>& ui);

    void Show(const ICharacterDataWrapper& character);

private:
    Wired<RectTransform> _container;
    Wired<ImageComponent> _sprite;
    NotCloned<std::map<std::string, Ref<GameObject>>> _characterPortraitCache;
    LatestLoad _load;
};

}  // namespace Havrel
