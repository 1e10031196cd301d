#pragma once

#include <memory>
#include <vector>

#include "engine/rendering/Material.h"

namespace Havrel {

/// What each clip of a material track finds in the bindings of a play: the materials that it drives.
using TargetMaterials = std::vector<std::shared_ptr<Material>>;

/// Marks the tracks whose clips are given `TargetMaterials`.
class IMaterialTrack {
protected:
    virtual ~IMaterialTrack() = default;
};

}  // namespace Havrel
