#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/rendering/Mesh.h"

namespace Ostrel {

/// The shape of its object, for a `MeshRenderer` to draw.
class MeshFilter final : public Component {
public:
    std::shared_ptr<const Mesh> SharedMesh;
};

}  // namespace Ostrel
