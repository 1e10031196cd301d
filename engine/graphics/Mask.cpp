/*
 * Takes the mask's outline from the vertices of the object's graphic, in mesh order, or from the
 * plain rectangle where there is no graphic.
 */
#include "engine/graphics/Mask.h"

#include "engine/graphics/Graphic.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {

void Mask::AddOutline(std::vector<Vector2>& points) {
    auto* const graphic = GetGameObject()->GetComponent<Graphic>();
    if (!graphic) return RectMask::AddOutline(points);
    static thread_local VertexList mesh;
    graphic->BuildMesh(mesh);
    for (const Vertex& vertex : mesh.Vertices)
        points.push_back(vertex.Position.XY());
}

}  // namespace Ostrel
