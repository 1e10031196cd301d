/*
 * Turns a row of points into one four-cornered polygon for each piece between neighbours, in the
 * camera's space. Directions are measured on the screen and the width is laid across them, which
 * keeps the band facing the camera. The fill is a share of the whole length, so that length is
 * summed before anything is drawn.
 */
#include "engine/rendering/LineRenderer.h"

#include "engine/cameras/Projection.h"
#include "engine/drawing/Shading.h"
#include "engine/drawing/VertexList.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "engine/textures/Texture.h"

namespace Ostrel {

void LineRenderer::AddTriangles(VertexList& mesh, const Projection& camera) const {
    if (Points.size() < 2) return;
    const Matrix toView =
        IsInWorld ? camera.WorldToView() : camera.WorldToView() * GetTransform()->LocalToWorld();
    // The remainder lets a loop's last piece end at point 0.
    const auto point = [&](std::size_t i) { return toView.MultiplyPoint(Points[i % Points.size()]); };
    // Three points make two pieces, or three in a loop.
    const std::size_t pieces = Points.size() - (IsLoop ? 0 : 1);
    float length = 0;
    for (std::size_t i = 0; i < pieces; ++i)
        length += Distance(point(i), point(i + 1));

    const auto across = [&](std::size_t piece) {
        const Vector2 along =
            (camera.ViewToScreen(point(piece + 1)) - camera.ViewToScreen(point(piece))).XY().Normalized();
        return Vector2{-along.Y, along.X};
    };
    // Two pieces share the corners where they meet, so that a bend has neither a gap nor an overlap.
    const auto side = [&](std::size_t i) {
        // At the ends of an open line both neighbours are the same piece, so it is cut off square.
        const Vector2 before = across(i > 0 ? i - 1 : IsLoop ? pieces - 1 : 0);
        const Vector2 after = across(i < pieces ? i : IsLoop ? 0 : pieces - 1);
        const Vector2 middle = (before + after).Normalized();
        constexpr float LeastTurn = 0.5f;
        // Dividing by the cosine of half the turn keeps the width even through a bend: at 90
        // degrees the corner lies about 1.41 half widths out. The limit of 0.5 is reached at 120
        // degrees and keeps sharper bends from growing long spikes.
        return middle * (Width / 2 / std::max({Dot(middle, before), Dot(middle, after), LeastTurn}));
    };

    const float fill = Shading::Of(nullptr, SharedMaterial().get(), &Overrides).Fill;
    float begin = 0;
    // Without the length check, points that all coincide would lead to a division by zero below.
    for (std::size_t i = 0; i < pieces && begin < fill && length > 0; ++i) {
        const Vector3 from = point(i);
        const float end = begin + Distance(from, point(i + 1)) / length;
        const float drawn = std::min(end, fill);
        // With two equal pieces and a fill of 0.75, the second runs from 0.5 to 1 and stops
        // halfway, at 0.75.
        const Vector3 to = Lerp(from, point(i + 1), InverseLerp(begin, end, drawn));
        const Vector3 fromSide = ToVector3(side(i));
        // A piece cut short by the fill ends square, as it doesn't reach the bend.
        const Vector3 toSide = ToVector3(drawn < end ? across(i) * (Width / 2) : side(i + 1));
        const Vertex corners[] = {{from - fromSide, Colors.Evaluate(begin), {begin, 0}},
                                  {from + fromSide, Colors.Evaluate(begin), {begin, 1}},
                                  {to + toSide, Colors.Evaluate(drawn), {drawn, 1}},
                                  {to - toSide, Colors.Evaluate(drawn), {drawn, 0}}};
        mesh.AddPolygon(corners);
        begin = end;
    }
}

// The band is built once and shared by all lines; it is only used where the shading has no
// picture.
const Texture* LineRenderer::MainTexture() const {
    if (Shading::Of(nullptr, SharedMaterial().get(), &Overrides).Picture) return nullptr;
    // Its clear first and last row smooth the edges.
    static const Texture band(1, 8,
                              [](Bitmap& bitmap) { std::ranges::fill(bitmap.Pixels().subspan(1, 6), ~0u); });
    return &band;
}

}  // namespace Ostrel
