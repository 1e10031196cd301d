#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/math/Vector4.h"
#include "engine/objects/DataObject.h"

namespace Ostrel {

/// Triangles in space. Each list beside the positions is as long as they are, or empty.
class Mesh final : public DataObject {
public:
    /// One by one, around the origin, in the plane of X and Y.
    static std::shared_ptr<Mesh> Quad();
    /// A fan from the middle of the corners, each of which has to be in sight from there.
    static std::shared_ptr<Mesh> Polygon(std::span<const Vector3> corners);

    /// Whether the game may look at its lists.
    bool IsReadable = true;

    std::vector<Vector3> Positions;
    std::vector<Vector2> Uv0;
    std::vector<Vector2> Uv1;
    std::vector<Vector3> Normals;
    std::vector<Vector4> Tangents;
    std::vector<Color> Colors;
    /// Three indices for each.
    std::vector<int> Triangles;
};

}  // namespace Ostrel
