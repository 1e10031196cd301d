#pragma once

#include <memory>

#include "engine/animation/AnimationClip.h"
#include "engine/objects/DataObject.h"
#include "engine/textures/Sprite.h"

namespace Havrel {

/// How one kind of tile looks and moves.
struct TileVisuals {
    using Clip = std::shared_ptr<const AnimationClip>;

    std::shared_ptr<const Sprite> TileSprite{};
    std::shared_ptr<const Sprite> GemGlow{};
    Clip BoardSpawnAnimation{};
    Clip ActivateAnimation{};
    Clip RemoveAnimation{};
    Clip ConvertAnimation{};
    Clip SpecialSpawnAnimation{};
    Clip HintUpAnimation{};
    Clip HintDownAnimation{};
    Clip HintRightAnimation{};
    Clip HintLeftAnimation{};
    Clip HintTapAnimation{};
};

/// Visuals that lie in a bundle.
class TileVisualsObject final : public DataObject {
public:
    TileVisuals Visuals;
};

}  // namespace Havrel
