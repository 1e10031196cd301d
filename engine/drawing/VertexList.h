#pragma once

#include <span>
#include <vector>

#include "engine/drawing/Clipping.h"
#include "engine/math/Matrix.h"
#include "engine/math/Rect.h"

namespace Ostrel {

/// The triangles of one thing that is drawn.
struct VertexList {
    std::vector<Vertex> Vertices;
    /// Three for each triangle.
    std::vector<int> Indices;

    /// The vertex that the index at this place stands for.
    const Vertex& Corner(std::size_t place) const { return Vertices[Indices[place]]; }

    /// Whether all indices lead to a vertex, and all numbers are finite.
    bool IsSound() const;

    void Clear() noexcept;
    void Move(const Matrix& matrix) noexcept;

    /// Corners that follow each other around a convex outline.
    void AddPolygon(std::span<const Vertex> corners);
    void AddQuad(const Rect& place, Color tint, const Rect& uv = {0, 0, 1, 1});
    /// What of another list's triangles lies within all of the half-spaces.
    void AddWithin(const VertexList& whole, std::initializer_list<HalfSpace> sides);
};

}  // namespace Ostrel
