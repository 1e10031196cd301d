#pragma once

#include <vector>

#include "engine/math/Gradient.h"
#include "engine/math/Vector3.h"
#include "engine/rendering/Renderer.h"

namespace Ostrel {

/// A band through some points that always shows its full width to the camera. Its material's fill says how
/// much of its length is drawn.
class LineRenderer final : public Renderer {
public:
    std::vector<Vector3> Points;
    /// Else the points are in its object's space.
    bool IsInWorld = true;
    /// It goes on from the last point to the first.
    bool IsLoop = false;
    /// In units of the world.
    float Width = 0.1f;
    /// From the first point to the last.
    Gradient Colors;

    void AddTriangles(VertexList& mesh, const Projection& camera) const override;
    const Texture* MainTexture() const override;
};

}  // namespace Ostrel
