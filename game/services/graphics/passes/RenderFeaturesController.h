#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "engine/objects/Layer.h"

namespace Ostrel {
class GameObject;
}

namespace Havrel {

struct RenderFeaturesContainer;

/// Outlines objects, and lets the outline's pass run only while there are any.
class RenderFeaturesController final : public Trackable {
public:
    /// Loads the features.
    Routine Init();

    /// With a mask, the renderers get that as their rendering layers.
    void ActivateOutline(GameObject& root, std::optional<std::uint32_t> renderMask = {},
                         bool recursive = true);
    void DisableAnyEffect(GameObject& root, bool useRenderMask = false, bool recursive = true);
    static void SetLayer(GameObject& root, Layer layer, std::optional<std::uint32_t> renderMask = {},
                         bool recursive = true);

private:
    void UpdateOutlineCount(int change);

    std::shared_ptr<const RenderFeaturesContainer> _container;
    int _outlineCount = 0;
};

}  // namespace Havrel
