#include "engine/drawing/DrawList.h"

#include <algorithm>

#include "core/tasks/ForEachInParallel.h"
#include "engine/textures/Texture.h"

namespace Ostrel {

namespace {

/// How often the texture has to be halved for a pixel to cover at most two of its pixels each way, which is
/// what filtering can take in. The first triangle decides: of a sliced sprite, that is a corner.
int LevelFor(const VertexList& triangles, const Texture& texture) {
    const Vertex& a = triangles.Corner(0);
    const Vertex& b = triangles.Corner(1);
    const Vertex& c = triangles.Corner(2);
    const float pixels = std::abs(Cross((b.Position - a.Position).XY(), (c.Position - a.Position).XY()));
    float texels = std::abs(Cross(b.Uv0 - a.Uv0, c.Uv0 - a.Uv0)) * texture.Size().X * texture.Size().Y;
    int level = 0;
    for (; level < 6 && pixels > 0 && texels > pixels * 4.4f; ++level)
        texels /= 4;
    return level;
}

/// In the steps in which graphics cards count, so that all agree on what is left of a thin triangle. For
/// places within the picture.
Vector3 ToCardSteps(Vector3 place) noexcept {
    constexpr float Steps = 256;
    const auto nearest = [](float value) {
        return static_cast<float>(static_cast<int>(value * Steps + 0.5f)) / Steps;
    };
    return {nearest(place.X), nearest(place.Y), place.Z};
}

/// Cutting leaves such triangles. They cover no pixel, yet some drivers then drop others of the same batch.
bool HasArea(Vector3 a, Vector3 b, Vector3 c) noexcept {
    const auto area = [](double x1, double y1, double x2, double y2) { return x1 * y2 - x2 * y1; };
    return area(b.X - a.X, b.Y - a.Y, c.X - a.X, c.Y - a.Y) != 0;
}

}  // namespace

void DrawList::Reset(int width, int height, Color background) {
    _width = width;
    _height = height;
    _background = background;
    _corners.clear();
    _batches.clear();
    _unpainted.clear();
    _maskStarts.clear();
    _edges = {{Vector3::Right(), 0},
              {Vector3::Up(), 0},
              {Vector3::Left(), -Size().X},
              {Vector3::Down(), -Size().Y}};
}

void DrawList::Add(const VertexList& triangles, const Shading& shading) {
    if (!(shading.Tint.A > 0) || !triangles.IsSound()) return;
    AddPass(triangles, shading);
    if (shading.Flash <= 0) return;

    // Twice, for dark colours to get bright as well.
    const Shading flash{shading.Picture, Color::White().WithAlpha(shading.Flash * shading.Tint.A), true,
                        true};
    AddPass(triangles, flash);
    AddPass(triangles, flash);
}

void DrawList::PushMask(std::span<Vector2> points) {
    _maskStarts.push_back(_edges.size());
    static thread_local std::vector<Vector2> outline;
    ConvexHull(points, outline);
    if (outline.size() < 3) return _edges.push_back({Vector3::Zero(), 1});  // nothing is within it
    for (std::size_t i = 0; i < outline.size(); ++i)
        _edges.push_back(HalfSpace::LeftOf(outline[i], outline[(i + 1) % outline.size()]));
}

void DrawList::PopMask() {
    _edges.resize(_maskStarts.back());
    _maskStarts.pop_back();
}

void DrawList::AddPass(const VertexList& triangles, const Shading& shading) {
    const int first = static_cast<int>(_corners.size());
    for (std::size_t i = 0; i + 2 < triangles.Indices.size(); i += 3) {
        _polygon = {triangles.Corner(i), triangles.Corner(i + 1), triangles.Corner(i + 2)};
        for (const HalfSpace& edge : _edges)
            Clip(_polygon, edge);
        for (Vertex& vertex : _polygon)
            vertex.Position = ToCardSteps(vertex.Position);
        for (std::size_t k = 2; k < _polygon.size(); ++k) {
            if (!HasArea(_polygon[0].Position, _polygon[k - 1].Position, _polygon[k].Position)) continue;
            for (const Vertex* const vertex : {&_polygon[0], &_polygon[k - 1], &_polygon[k]})
                _corners.push_back(ToCorner(*vertex, shading));
        }
    }
    const int count = static_cast<int>(_corners.size()) - first;
    if (count == 0) return;

    // Only now, so that what is out of sight is never painted.
    const int level = shading.Picture ? LevelFor(triangles, *shading.Picture) : 0;
    const bool isUnpainted = shading.Picture && shading.Picture->AwaitsAnyThread(level, shading.IsGrey);
    const auto picture =
        shading.Picture && !isUnpainted ? shading.Picture->Shown(level, shading.IsGrey) : nullptr;
    const bool followsUnpainted = !_unpainted.empty() && _unpainted.back().Batch + 1 == _batches.size();
    if (isUnpainted) _unpainted.push_back({shading.Picture, level, shading.IsGrey, _batches.size()});
    if (_batches.empty() || isUnpainted || followsUnpainted || _batches.back().Picture != picture)
        _batches.push_back({picture, first, 0});
    _batches.back().Count += count;
}

std::span<const DrawList::Batch> DrawList::Batches() const {
    if (_unpainted.empty()) return _batches;
    // One thread for each texture, which makes its smaller pictures from its full one.
    std::vector<const Texture*> sources;
    for (const Unpainted& picture : _unpainted) {
        if (std::ranges::count(sources, picture.Source) == 0) sources.push_back(picture.Source);
    }
    ForEachInParallel(sources.size(), [&](std::size_t index) {
        for (const auto& [source, level, isGrey, batch] : _unpainted)
            if (source == sources[index]) _batches[batch].Picture = source->Shown(level, isGrey);
    });
    _unpainted.clear();
    return _batches;
}

DrawList::Corner DrawList::ToCorner(const Vertex& vertex, const Shading& shading) const noexcept {
    Color tint = vertex.Tint * shading.Tint;
    if (shading.IsGrey) tint = (Color::White() * tint.Luminance()).WithAlpha(tint.A);
    const float alpha = Clamp01(tint.A);
    return {{vertex.Position.X, Size().Y - vertex.Position.Y},
            Color32::From((tint * alpha).WithAlpha(shading.IsAdditive ? 0 : alpha)),
            {Clamp01(vertex.Uv0.X), Clamp01(1 - vertex.Uv0.Y)}};
}

}  // namespace Ostrel
