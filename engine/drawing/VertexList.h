#pragma once

#include <span>
#include <vector>

#include "engine/drawing/Vertex.h"
#include "engine/math/Rect.h"

namespace Ostrel {

/// The triangles of one thing that is drawn.
struct VertexList {
    std::vector<Vertex> Vertices;
    /// Three for each triangle.
    std::vector<int> Indices;

    /// The vertex that the index at this place stands for.
    const Vertex& Corner(std::size_t place) const { return Vertices[Indices[place]]; }

    void Clear() noexcept;

    /// Corners that follow each other around a convex outline.
    void AddPolygon(std::span<const Vertex> corners);
    void AddQuad(const Rect& place, Color tint, const Rect& uv = {0, 0, 1, 1});
};

}  // namespace Ostrel
