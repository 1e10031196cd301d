#pragma once

#include "game/services/graphics/passes/Lighting2DRenderPassFeature.h"
#include "game/services/graphics/passes/OutlineRenderPassFeature.h"

namespace Havrel {

/// The game's own features. Any may be missing.
struct RenderFeaturesContainer final : DataObject {
    std::shared_ptr<Lighting2DRenderPassFeature> Lighting2D;
    std::shared_ptr<Lighting2DRenderPassFeature> Normal;
    std::shared_ptr<OutlineRenderPassFeature> Outline;
    /// Draws objects in space over the interface.
    std::shared_ptr<RenderFeature> UI;
};

}  // namespace Havrel
