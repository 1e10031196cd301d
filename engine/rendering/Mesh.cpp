/*
 * Builds simple meshes from their corners, with positions and triangles, and texture coordinates
 * for the quad alone.
 */
#include "engine/rendering/Mesh.h"

#include "engine/math/Rect.h"

namespace Ostrel {

std::shared_ptr<Mesh> Mesh::Quad() {
    auto mesh = std::make_shared<Mesh>();
    for (const Vector2 corner : Rect{0, 0, 1, 1}.Corners()) {
        mesh->Positions.push_back({corner.X - 0.5f, corner.Y - 0.5f});
        mesh->Uv0.push_back(corner);
    }
    // Both triangles share the diagonal from corner 0 to corner 2.
    mesh->Triangles = {0, 1, 2, 0, 2, 3};
    return mesh;
}

std::shared_ptr<Mesh> Mesh::Polygon(std::span<const Vector3> corners) {
    auto mesh = std::make_shared<Mesh>();
    const int count = static_cast<int>(corners.size());
    Vector3 middle;
    for (int i = 0; i < count; ++i) {
        middle += corners[i] / static_cast<float>(count);
        // The middle is appended after the corners, so its index is their count: four corners give
        // (4, 0, 1) up to (4, 3, 0).
        mesh->Triangles.insert(mesh->Triangles.end(), {count, i, (i + 1) % count});
    }
    mesh->Positions.assign(corners.begin(), corners.end());
    mesh->Positions.push_back(middle);
    return mesh;
}

}  // namespace Ostrel
