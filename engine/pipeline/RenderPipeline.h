#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/pipeline/RenderFeature.h"

namespace Ostrel {

/// The features that a camera is drawn with.
class RenderPipeline final : public DataObject {
public:
    /// For the cameras that have none of their own. It begins anew with each frame loop.
    static RenderPipeline& Default();

    /// Told to the passes. Sprites have smooth edges of their own.
    int SampleCount = 1;

    void Add(std::shared_ptr<RenderFeature> feature);
    const std::vector<std::shared_ptr<RenderFeature>>& Features() const noexcept { return _features; }
    /// By its name, or none.
    std::shared_ptr<RenderFeature> Find(std::string_view name) const;

    /// Calls the passes of the active features in the order of their events, and returns what they asked for.
    std::vector<RenderCommand> Run(const Camera& camera) const;

private:
    std::vector<std::shared_ptr<RenderFeature>> _features;
};

}  // namespace Ostrel
