#include "engine/drawing/VertexList.h"

namespace Ostrel {

void VertexList::Clear() noexcept {
    Vertices.clear();
    Indices.clear();
}

void VertexList::AddPolygon(std::span<const Vertex> corners) {
    const int first = static_cast<int>(Vertices.size());
    Vertices.insert(Vertices.end(), corners.begin(), corners.end());
    for (int i = 2; i < std::ssize(corners); ++i)
        Indices.insert(Indices.end(), {first, first + i - 1, first + i});
}

void VertexList::AddQuad(const Rect& place, Color tint, const Rect& uv) {
    const auto positions = place.Corners();
    const auto uvs = uv.Corners();
    Vertex corners[4];
    for (int i = 0; i < 4; ++i)
        corners[i] = {ToVector3(positions[i]), tint, uvs[i]};
    AddPolygon(corners);
}

}  // namespace Ostrel
