#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/Clipping.h"
#include "engine/drawing/Shading.h"
#include "engine/drawing/VertexList.h"
#include "engine/textures/Bitmap.h"

namespace Ostrel {

/// One picture as textured triangles, from the back to the front. Kept from frame to frame, it needs no new
/// memory.
class DrawList {
public:
    /// As graphics cards take it: Y and V count from the top, and the alpha is multiplied into the colour. A
    /// colour without alpha thus adds light, and one way of blending serves for all.
    struct Corner {
        Vector2 Position;
        Color32 Tint;
        Vector2 Uv;
    };

    /// Triangles that follow each other and have the same picture, or none.
    struct Batch {
        std::shared_ptr<const Bitmap> Picture;
        int First;
        int Count;
    };

    /// Begins a picture of so many pixels.
    void Reset(int width, int height, Color background);
    int Width() const noexcept { return _width; }
    int Height() const noexcept { return _height; }
    Vector2 Size() const noexcept { return {static_cast<float>(_width), static_cast<float>(_height)}; }
    Color Background() const noexcept { return _background; }

    /// Positions are in pixels from the lower left. What lies outside the picture or a mask is cut off.
    void Add(const VertexList& triangles, const Shading& shading);

    /// From now on only what lies within the convex outline around these points is added as well.
    void PushMask(std::span<Vector2> points);
    void PopMask();

    /// Three for each triangle.
    std::span<const Corner> Corners() const noexcept { return _corners; }
    /// Paints what has never been in sight before, with all cores: a new screen brings dozens of pictures.
    std::span<const Batch> Batches() const;

private:
    /// A picture that is yet to be made.
    struct Unpainted {
        const Texture* Source;
        int Level;
        bool IsGrey;
        std::size_t Batch;
    };

    void AddPass(const VertexList& triangles, const Shading& shading);
    Corner ToCorner(const Vertex& vertex, const Shading& shading) const noexcept;

    int _width = 0;
    int _height = 0;
    Color _background;
    std::vector<Corner> _corners;
    mutable std::vector<Batch> _batches;
    mutable std::vector<Unpainted> _unpainted;
    std::vector<HalfSpace> _edges;         // of the picture and of all masks
    std::vector<std::size_t> _maskStarts;  // in `_edges`
    std::vector<Vertex> _polygon;
};

}  // namespace Ostrel
