#pragma once

#include "engine/rendering/Renderer.h"

namespace Ostrel {

/// Draws the mesh of its object's `MeshFilter`: unlit, from both sides and in the order of its triangles.
class MeshRenderer final : public Renderer {
public:
    void AddTriangles(VertexList& triangles, const Projection& camera) const override;
};

}  // namespace Ostrel
