#pragma once

#include <array>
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
    /// The light alone that falls on the gem from the left, the right, above and below. What it catches from
    /// anywhere is a sum of these.
    std::array<std::shared_ptr<const Sprite>, 4> TileNormal{};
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
