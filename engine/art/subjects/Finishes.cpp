/*
 * Paints the bodies, cut stones, raised marks, sparkles and beams that the subjects are made of,
 * each by laying outlines, fills and rims over one another in a fixed order. CutStone works out
 * the geometry for both stone functions, so the light painted by one fits the facets painted by
 * the other. A facet's brightness is the dot product of its facing and a light direction, which
 * PaintCut turns into a colour with Lit. Nothing is kept between calls.
 */
#include "engine/art/subjects/Finishes.h"

#include "engine/art/painting/Glyphs.h"

namespace Ostrel {

namespace {

/// Shade deepens a colour before it darkens it, as it does within glass.
Color Lit(Color color, float light) {
    if (light >= 0) return Lighter(color, light * 0.66f);
    // Squaring a channel hardly changes a strong one but weakens a weak one: 0.9 becomes 0.81, and
    // 0.3 becomes 0.09. The colour thus grows richer as it gets darker.
    const Color deep = color * color * Color{0.8f, 0.74f, 0.86f};
    return Darker(Lerp(color, deep, -light), -light * 0.22f);
}

/// A side of a cut stone, which rises from the outline to the flat top.
struct Facet {
    Path Area;
    // Foot is a corner of the outline and Head the opposite corner of the flat top, so a gradient
    // between them runs slantwise across the facet.
    Vector2 Foot;
    Vector2 Head;
    // Has length 1 and points away from the middle of the stone.
    Vector2 Facing;
};

// Needs an outline whose first contour has corners; further contours get no facets. Facets pair
// outer and inner corners by index, which works because the table is the same outline moved and
// scaled.
struct CutStone {
    explicit CutStone(const Path& outline) {
        const Rect extent = outline.Extent();
        Size = std::max(extent.Width, extent.Height);
        // The facets keep the sharp corners, so they have to be painted within this rounded shape.
        Rounded = outline.Rounded(Size * 0.05f);
        const Path::Contour& outer = outline.Contours().front();
        for (const Vector2 corner : outer)
            Middle += corner / static_cast<float>(outer.size());
        // Moving the middle to the origin and back makes the outline shrink around it. The flat
        // top then sits higher by 0.025 of the size, which leaves broader facets below.
        Table = outline.Moved(-Middle).Scaled(0.54f).Moved(Middle - Vector2{0, Size * 0.025f});
        const Path::Contour& inner = Table.Contours().front();
        for (std::size_t i = 0; i < outer.size(); ++i) {
            const std::size_t next = (i + 1) % outer.size();
            const Vector2 side = outer[next] - outer[i];
            Vector2 facing = Vector2{side.Y, -side.X}.Normalized();
            // An outline may run either way round, so a normal that points inwards is flipped. For
            // the top side of a square, from (-1, -1) to (1, -1), it is (0, -1) and stays.
            if (Dot(facing, outer[i] - Middle) < 0) facing = -facing;
            Facets.push_back(
                {Path({outer[i], outer[next], inner[next], inner[i]}), outer[i], inner[next], facing});
        }
    }

    float Size;
    Vector2 Middle;
    Path Rounded;
    Path Table;
    std::vector<Facet> Facets;
};

}  // namespace

void PaintSolid(Painter& painter, const Path& shape, Color color, float depth) {
    // The outline goes first, so the fill covers the part of it inside the shape. It is opaque
    // even for a translucent colour.
    painter.Outline(shape, Darker(color, 0.88f).WithAlpha(1), 1.2f + depth * 0.55f);
    painter.Fill(shape, Brush::Down(shape.Extent(), {Lighter(color, 0.16f), color, Lit(color, -0.3f)}));
    painter.Rim(shape, Vector2{-0.9f, -0.7f} * depth, Darker(color, 0.85f).WithAlpha(0.3f));
    painter.Rim(shape, Vector2{0.3f, 0.4f} * depth, White(0.38f));
}

void PaintCut(Painter& painter, const Path& outline, Color color) {
    const CutStone stone(outline);
    const auto& [size, middle, rounded, table, facets] = stone;
    painter.Outline(rounded, Darker(Lit(color, -1), 0.62f), size * 0.07f);
    painter.Within(rounded, [&] {
        // The plain colour beneath keeps gaps from showing along the seams of the facets.
        painter.Fill(color);
        for (const Facet& facet : facets) {
            // The light comes from the upper left: a facet that faces up gets 0.86, one that faces
            // right -0.5.
            const float light = Dot(facet.Facing, {-0.5f, -0.86f});
            painter.Fill(facet.Area, Brush::Linear(facet.Foot, facet.Head,
                                                   {Lit(color, light - 0.12f), Lit(color, light + 0.16f)}));
            const Path::Contour& corners = facet.Area.Contours().front();
            // The first and last corners of a facet are its edge to the facet before it, so each
            // edge is drawn once.
            painter.Line(Path({corners.front(), corners.back()}), White(0.22f), size * 0.008f);
        }
        // The light that enters at the top leaves at the bottom.
        painter.Glow(outline.Extent().PointAt({0.62f, 0.92f}), size * 0.42f,
                     Lighter(color, 0.35f).WithAlpha(0.6f));
    });

    // The table is dark above and light below, against the facets, which sets it apart from them.
    painter.Fill(table, Brush::Down(table.Extent(), {Lit(color, -0.25f), color, Lighter(color, 0.42f)}));
    painter.Within(table, [&] {
        const Path streaks = Path::Box({-0.2f, -1, 0.13f, 2}) + Path::Box({-0.03f, -1, 0.035f, 2});
        painter.Fill(streaks.Turned(42).Scaled(size).Moved(middle), White(0.26f));
    });
    painter.Outline(table, Brush::Down(table.Extent(), {White(0.85f), White(0.25f)}), size * 0.014f);
    painter.Rim(rounded, Vector2{0.012f, 0.018f} * size, White(0.55f));
    // The corner with the smallest sum of X and Y is the one at the upper left.
    PaintSparkle(
        painter,
        std::ranges::min(table.Contours().front(), {}, [](Vector2 corner) { return corner.X + corner.Y; }),
        size * 0.13f);
}

void PaintLightOnCut(Painter& painter, const Path& outline, Vector2 from) {
    const CutStone stone(outline);
    painter.Within(stone.Rounded, [&] {
        for (const Facet& facet : stone.Facets) {
            const float light = Dot(facet.Facing, from);
            // Facets that face away from the light or along it get nothing.
            if (light <= 0) continue;
            painter.Fill(facet.Area,
                         Brush::Linear(facet.Foot, facet.Head, {White(light), White(light * 0.45f)}));
        }
    });
    painter.Rim(stone.Rounded, from * (-0.03f * stone.Size), White());
    painter.Rim(stone.Table, from * (0.03f * stone.Size), White(0.6f));
}

void PaintRaised(Painter& painter, const Path& mark, Color color, float height) {
    // The shadow fades along with the mark, as its alpha follows the colour's.
    painter.Fill(mark.Moved({0, height}), Ink(0.42f * color.A));
    painter.Fill(mark, Brush::Down(mark.Extent(), {Lighter(color, 0.4f), color}));
}

void PaintSparkle(Painter& painter, Vector2 center, float radius) {
    painter.Glow(center, radius, White(0.7f));
    painter.Fill(IconPath("sparkle").Scaled(radius * 2.3f).Moved(center), White());
}

void PaintRays(Painter& painter, Vector2 center, float radius, Color color, int count) {
    // Beams and gaps are equally wide: 12 beams take 15 degrees each, 7.5 to either side. The
    // count must be above 1, as the tangent has no bound at a quarter turn.
    const float half = radius * std::tan(Pi / 2 / count);
    const Path ray({{0, 0}, {-half, -radius}, {half, -radius}});
    Path rays;
    for (int i = 0; i < count; ++i)
        rays = std::move(rays) + ray.Turned(360.f * i / count);
    painter.Fill(rays.Moved(center),
                 Brush::Radial(center, radius, {color, color.WithAlpha(color.A * 0.5f), color.WithAlpha(0)}));
}

Path ReadMark(SpriteRecipe& recipe, std::string_view otherwiseIcon) {
    // Text wins over an icon, which then isn't read at all.
    if (const std::string_view text = recipe.Text("text"); !text.empty()) return LettersPath(text);
    const std::string_view icon = recipe.Text("icon", otherwiseIcon);
    return icon.empty() ? Path() : IconPath(icon).Fitted(Rect::Around({}, {0.86f, 0.86f}));
}

}  // namespace Ostrel
