#pragma once

#include <vector>

#include "engine/objects/DataObject.h"
#include "engine/pipeline/RenderPass.h"

namespace Ostrel {

/// Owns passes, and says for each camera and frame which of them run.
class RenderFeature : public DataObject {
public:
    bool IsActive = true;

    /// Builds its passes: when it is added to a pipeline, and again for whoever has changed its settings.
    virtual void Create() = 0;
    virtual void AddPasses(const Camera& camera, std::vector<RenderPass*>& queue) = 0;
};

}  // namespace Ostrel
