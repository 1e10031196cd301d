/*
 * Copies the mesh of the object's filter into the vertex list and moves it into the camera's
 * space; without a filter or mesh it adds nothing.
 */
#include "engine/rendering/MeshRenderer.h"

#include "engine/cameras/Projection.h"
#include "engine/drawing/VertexList.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/MeshFilter.h"

namespace Ostrel {

void MeshRenderer::AddTriangles(VertexList& triangles, const Projection& camera) const {
    const auto* const filter = GetGameObject()->GetComponent<MeshFilter>();
    if (!filter || !filter->SharedMesh) return;
    const Mesh& mesh = *filter->SharedMesh;
    for (std::size_t i = 0; i < mesh.Positions.size(); ++i) {
        triangles.Vertices.push_back({mesh.Positions[i],
                                      i < mesh.Colors.size() ? mesh.Colors[i] : Color::White(),
                                      i < mesh.Uv0.size() ? mesh.Uv0[i] : Vector2{}});
    }
    // Replaces the indices, which count from the mesh's first vertex, so the list has to arrive
    // empty. The move below likewise applies to the whole list.
    triangles.Indices = mesh.Triangles;
    triangles.Move(camera.WorldToView() * GetTransform()->LocalToWorld());
}

}  // namespace Ostrel
