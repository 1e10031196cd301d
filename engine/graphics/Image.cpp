/*
 * Covers an element's rectangle with a sprite, or with plain colour where there is none.
 * FillVertices settles whether anything shows, AddSprite chooses between slicing, cropping and
 * stretching, and KeepShare at last cuts the finished triangles down to the filled part. Since the
 * cut works on triangles, it serves all these shapes alike, and interpolates their texture
 * coordinates.
 */
#include "engine/graphics/Image.h"

#include "engine/drawing/SpriteMesh.h"
#include "engine/ui/RectTransform.h"

namespace Ostrel {

namespace {

/// Units of a canvas for each of the sprite's pixels.
float UnitOf(const Sprite& sprite) noexcept { return 100 / sprite.PixelsPerUnit(); }

// Keeps the wedge that a clock hand sweeps from the top, clockwise for a sense of 1 and the other
// way for -1. Each half-space is the side that lies after the hand; adding half a turn gives the
// side before it. A quarter clockwise is thus after(0), the right half, together with after(0.75),
// the upper half.
void AddSector(VertexList& mesh, const VertexList& whole, const Rect& area, float sense, float amount) {
    const auto after = [&](float turns) {
        // Scaled by width and height, the hand points into a corner at an eighth of a turn,
        // whatever the proportions.
        const Vector2 hand{sense * std::sin(2 * Pi * turns) * area.Width,
                           std::cos(2 * Pi * turns) * area.Height};
        return HalfSpace::LeftOf(area.Center(), area.Center() - hand * sense);
    };
    // Half a turn at a time, as no more is convex.
    for (const float from : {0.f, 0.5f}) {
        if (amount > from) mesh.AddWithin(whole, {after(from), after(std::min(amount, from + 0.5f) + 0.5f)});
    }
}

void KeepShare(VertexList& mesh, const Rect& area, FillMethod method, float amount) {
    // AddWithin reads one list while it appends to another, so the triangles are set aside before
    // the mesh is emptied.
    static thread_local VertexList whole;
    whole = mesh;
    mesh.Clear();
    const auto upTo = [&](Vector2 direction) {
        // An amount of 0.25 to the right puts the edge a quarter of the width left of the centre,
        // and what lies left of it stays.
        const Vector2 edge = area.Center() + Scale(direction, area.Size()) * (amount - 0.5f);
        mesh.AddWithin(whole, {{ToVector3(-direction), -Dot(direction, edge)}});
    };
    switch (method) {
        case FillMethod::Rightwards:
            return upTo(Vector2::Right());
        case FillMethod::Leftwards:
            return upTo(Vector2::Left());
        case FillMethod::Upwards:
            return upTo(Vector2::Up());
        case FillMethod::Downwards:
            return upTo(Vector2::Down());
        case FillMethod::Clockwise:
            return AddSector(mesh, whole, area, 1, amount);
        case FillMethod::Anticlockwise:
            return AddSector(mesh, whole, area, -1, amount);
    }
}

}  // namespace

void Image::SetNativeSize() {
    RectTransform* const rect = GetRectTransform();
    if (!rect || !ShownSprite()) return;
    rect->SetAnchorMax(rect->AnchorMin());
    rect->SetSizeDelta(ShownSprite()->Size() * UnitOf(*ShownSprite()));
}

const Texture* Image::MainTexture() const {
    return ShownSprite() ? ShownSprite()->GetTexture().get() : nullptr;
}

LayoutSizes Image::Measure(Axis axis) {
    const Sprite* const sprite = ShownSprite();
    if (!sprite) return {};
    // A sliced sprite asks only for its borders, as its middle can shrink to nothing: 30 pixels of
    // border at 50 pixels per unit prefer a size of 60.
    const bool isSliced = _type != ImageType::Simple && sprite->HasBorder();
    const Vector2 size = isSliced ? sprite->BorderSize() : sprite->Size();
    return {.Preferred = size[IndexOf(axis)] * UnitOf(*sprite)};
}

void Image::FillVertices(VertexList& mesh) {
    Rect area = LocalRect();
    const bool isPartial = _type == ImageType::Filled && _fillAmount < 1;
    if (area.IsEmpty() || (isPartial && _fillAmount == 0)) return;
    if (const Sprite* const sprite = ShownSprite()) {
        AddSprite(mesh, *sprite, area);
    } else if (!HidesWithoutSprite) {
        mesh.AddQuad(area, GetColor());
    }
    if (isPartial) KeepShare(mesh, area, _fillMethod, _fillAmount);
}

void Image::AddSprite(VertexList& mesh, const Sprite& sprite, Rect& area) const {
    if (_type != ImageType::Simple && sprite.HasBorder())
        return AddSlicedSprite(mesh, sprite, area, UnitOf(sprite), GetColor());

    const Vector2 stretch{area.Width / sprite.Size().X, area.Height / sprite.Size().Y};
    if (_crops) {
        const Rect uv = sprite.UvArea();
        // The axis that is stretched more shows its whole range, the other only a part. A square
        // sprite on an area twice as wide as high shows its full width and half its height; a
        // focus of 0 then keeps the lower end, and 1 the upper.
        const Vector2 shown = Scale(uv.Size(), stretch / std::max(stretch.X, stretch.Y));
        return mesh.AddQuad(area, GetColor(), Rect::At(uv.Min() + Scale(uv.Size() - shown, _focus), shown));
    }
    // This changes the caller's area too, so a partial fill is measured on the sprite as it shows
    // and not on the whole rectangle.
    if (_keepsAspect) area = Rect::Around(area.Center(), sprite.Size() * std::min(stretch.X, stretch.Y));
    AddStretchedSprite(mesh, sprite, area, GetColor());
}

}  // namespace Ostrel
