/*
 * Rescales the first texture coordinate of a mesh into the second, once the base image has filled
 * the vertices.
 */
#include "client-kit/graphics/SpriteSpaceUvImage.h"

#include <algorithm>

namespace Brannoc {

void WriteSpriteSpace(VertexList& mesh) {
    // The minimum and maximum of an empty range are undefined.
    if (mesh.Vertices.empty()) return;
    for (float Vector2::*const part : {&Vector2::X, &Vector2::Y}) {
        const auto [least, most] =
            std::ranges::minmax(mesh.Vertices, {}, [part](const Vertex& vertex) { return vertex.Uv0.*part; });
        // With `Uv0` running from 0.2 to 0.6, a vertex at 0.4 gets 0.5.
        for (Vertex& vertex : mesh.Vertices)
            vertex.Uv1.*part = InverseLerp(least.Uv0.*part, most.Uv0.*part, vertex.Uv0.*part);
    }
}

void SpriteSpaceUvImage::FillVertices(VertexList& mesh) {
    Image::FillVertices(mesh);
    WriteSpriteSpace(mesh);
}

}  // namespace Brannoc
