/*
 * Keeps triangles as vertices and indices, and grows by appending: new vertices go behind the
 * existing ones, and their indices count from there. Quads and clipped triangles both end in
 * AddPolygon, the one place that splits an outline into triangles.
 */
#include "engine/drawing/VertexList.h"

namespace Ostrel {

bool VertexList::IsSound() const {
    const auto exists = [&](int index) { return index >= 0 && index < std::ssize(Vertices); };
    const auto isFinite = [](const Vertex& vertex) {
        return vertex.Position.IsFinite() && vertex.Uv0.IsFinite();
    };
    return std::ranges::all_of(Indices, exists) && std::ranges::all_of(Vertices, isFinite);
}

void VertexList::Clear() noexcept {
    Vertices.clear();
    Indices.clear();
}

void VertexList::Move(const Matrix& matrix) noexcept {
    for (Vertex& vertex : Vertices)
        vertex.Position = matrix.MultiplyPoint(vertex.Position);
}

void VertexList::AddPolygon(std::span<const Vertex> corners) {
    const int first = static_cast<int>(Vertices.size());
    Vertices.insert(Vertices.end(), corners.begin(), corners.end());
    // A fan around the first corner: four corners give (0, 1, 2) and (0, 2, 3), counted from
    // first. Fewer than three give no triangle.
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

void VertexList::AddWithin(const VertexList& whole, std::initializer_list<HalfSpace> sides) {
    static thread_local std::vector<Vertex> polygon;
    // The other list must not be this one, or the loop would run on into the triangles it appends.
    for (std::size_t i = 0; i + 2 < whole.Indices.size(); i += 3) {
        polygon = {whole.Corner(i), whole.Corner(i + 1), whole.Corner(i + 2)};
        // Each side cuts what the ones before it have left, so what remains lies within all of
        // them.
        for (const HalfSpace& side : sides)
            Clip(polygon, side);
        AddPolygon(polygon);
    }
}

}  // namespace Ostrel
