#pragma once

#include "client-kit/assets/BundledReference.h"
#include "data/presentation/GraphicsTierSettings.h"
#include "engine/objects/Component.h"
#include "game/services/graphics/passes/RenderFeaturesContainer.h"

namespace Havrel {

/// Tells, in the boot scene, which assets the graphics are set up from.
class GraphicsManager final : public Component {
public:
    /// The one in the loaded scenes. Throws when there is none.
    static const GraphicsManager& Find();

    BundledReference<GraphicsTierSettings> GraphicsTier{"GraphicsTierSettings", "graphics"};
    BundledReference<RenderFeaturesContainer> RenderFeatures{"RenderFeaturesContainer", "graphics"};
};

/// Adds those two to their bundle.
void RegisterGraphicsAssets();

}  // namespace Havrel
