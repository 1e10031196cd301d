#pragma once

#include "engine/drawing/VertexList.h"

namespace Ostrel {

/// A component that rewrites the triangles of the graphic on its object. Several take turns in their order.
class IMeshModifier {
public:
    virtual void ModifyMesh(VertexList& mesh) = 0;

protected:
    ~IMeshModifier() = default;
};

}  // namespace Ostrel
