/*
 * Draws the icon of an item such as a coin, a chest or a potion. A recipe's word picks a row of
 * the Items table, whose function paints the body around the origin, with y growing downwards,
 * layer upon layer from back to front. The recipe may replace the row's tint and its mark, which
 * travel together as a Finish. DesignItem reads the recipe at once, while the painting waits
 * inside the Artwork until a Painter is at hand.
 */
#include "engine/art/painting/Glyphs.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"

namespace Ostrel {

namespace {

constexpr Color Gold = Color::Hex(0xFFC22E);
constexpr Color Metal = Color::Hex(0xC9D3EA);

/// What a recipe may change about an item.
struct Finish {
    Color Tint;
    Path Mark;

    // Scales before it moves, since scaling works from the origin and would stretch the offset
    // too. The depth of the relief follows the size: 54 gives 2.7, 28 gives 1.4.
    void Stamp(Painter& painter, Vector2 center, float size) const {
        PaintRaised(painter, Mark.Scaled(size).Moved(center), Lighter(Tint, 0.75f), size / 20);
    }
};

/// A raised rim around a sunken field.
void PaintMedal(Painter& painter, const Path& outline, const Finish& finish) {
    PaintSolid(painter, outline, finish.Tint, 5);
    // Takes the outline's own form, so coin, token and crest share this code. A coin of radius 43
    // gets a field of about 31.8 and keeps a rim of about 11.
    const Path field = outline.Scaled(0.74f);
    const Color deep = finish.Tint * Lighter(finish.Tint, 0.35f);
    // Darker at the top, as if the rim threw its shade into the field.
    painter.Fill(field, Brush::Down(field.Extent(), {Darker(deep, 0.22f), deep}));
    // The two rims have opposite offsets: shade along the upper left edge, light along the lower
    // right. Swapped, the field would seem to bulge instead of sink.
    painter.Rim(field, {1.5f, 3}, Ink(0.3f));
    painter.Rim(field, {-1, -1.8f}, White(0.45f));
    finish.Stamp(painter, {}, 54);
    PaintSparkle(painter, {-25, -28}, 11);
}

void PaintCoin(Painter& painter, const Finish& finish) { PaintMedal(painter, Path::Circle({}, 43), finish); }

void PaintToken(Painter& painter, const Finish& finish) {
    PaintMedal(painter, Path::Regular(6, 46).Rounded(7), finish);
}

void PaintCrest(Painter& painter, const Finish& finish) {
    // Only the right half is written. It starts and ends on the axis, x = 0, so that it closes
    // with its mirror image.
    PaintMedal(painter, Path::Symmetric("M0 -45 Q18 -35 38 -35 C41 9 27 32 0 45"), finish);
}

void PaintEnergy(Painter& painter, const Finish& finish) {
    const Path bolt = IconPath("bolt").Scaled({112, 102}).Rounded(2);
    // Painted before the bolt, so that the glow stays behind it.
    painter.Glow({}, 48, finish.Tint.WithAlpha(0.55f));
    PaintSolid(painter, bolt, finish.Tint, 5);
    PaintSparkle(painter, {-4, -22}, 10);
}

void PaintDiamond(Painter& painter, const Finish& finish) {
    const Path outline = Path::Symmetric("M0 -34 L25 -34 45 -10 0 42");
    const Color tint = finish.Tint;
    // The stroke is centred on the edge and the fill then covers its inner half, which leaves 3 of
    // the 6 visible.
    painter.Outline(outline, Darker(tint, 0.8f), 6);
    painter.Fill(outline, tint);
    // Five facets between y = -34 and -10 and three running down to the tip at 0 42. Together they
    // tile the outline above, so a corner moved there must be moved here too.
    const std::pair<std::string_view, Color> facets[] = {
        {"M-25 -34 L-45 -10 -18 -10", Lighter(tint, 0.55f)},
        {"M-25 -34 L0 -34 -18 -10", Lighter(tint, 0.8f)},
        {"M0 -34 L-18 -10 18 -10", Lighter(tint, 0.5f)},
        {"M25 -34 L0 -34 18 -10", Lighter(tint, 0.25f)},
        {"M25 -34 L45 -10 18 -10", tint * Lighter(tint, 0.5f)},
        {"M-45 -10 L-18 -10 0 42", tint * Lighter(tint, 0.4f)},
        {"M-18 -10 L18 -10 0 42", Lighter(tint, 0.15f)},
        {"M45 -10 L18 -10 0 42", Darker(tint * tint, 0.25f)}};
    for (const auto& [corners, color] : facets) {
        painter.Fill(Path::Parse(corners), color);
        painter.Outline(Path::Parse(corners), White(0.35f), 0.9f);
    }
    PaintSparkle(painter, {-22, -28}, 14);
}

void PaintCrystal(Painter& painter, const Finish& finish) {
    const Path spike = Path::Symmetric("M0 -44 L17 -24 14 28 0 42");
    // The small side spikes lean outwards by 28 degrees and come first, so that the large one
    // covers their inner parts.
    for (const float side : {-1.f, 1.f})
        PaintCut(painter, spike.Scaled(0.66f).Turned(side * 28).Moved({side * 23, 12}),
                 Darker(finish.Tint, 0.12f));
    PaintCut(painter, spike, finish.Tint);
}

void PaintShard(Painter& painter, const Finish& finish) {
    PaintCut(painter, Path::Parse("M10 -45 L36 -12 24 30 -12 45 -35 10 -24 -26"), finish.Tint);
    finish.Stamp(painter, {0, -2}, 36);
}

void PaintStar(Painter& painter, const Finish& finish) {
    // Kept with sharp corners, because the facets below need the plain corner points; rounding is
    // applied only where the star is drawn or clipped.
    const Path star = Path::Star(5, 48, 25).Moved({0, 4});
    PaintSolid(painter, star.Rounded(5), finish.Tint, 4);
    // The facets reach to the sharp tips, so they are clipped to the rounded star.
    painter.Within(star.Rounded(5), [&] {
        const Path::Contour& corners = star.Contours().front();
        // Takes the corners in pairs, a tip and a notch, and joins each pair to the centre. Of the
        // ten slices of a five-pointed star every second one is darkened, which folds each arm
        // along its middle. The number of corners must be even, or i + 1 would run past the end.
        for (std::size_t i = 0; i < corners.size(); i += 2)
            painter.Fill(Path({{0, 4}, corners[i], corners[i + 1]}),
                         (finish.Tint * finish.Tint * Metal).WithAlpha(0.5f));
    });
}

void PaintCapsule(Painter& painter, const Finish& finish) {
    // The radius is half the width of 58, so both ends are half circles.
    const Path shell = Path::Box({-29, -45, 58, 90}, 29);
    PaintSolid(painter, shell, finish.Tint, 5);
    painter.Line(Path::Parse("M-19 -20 Q-18 -33 -6 -36"), White(0.75f), 4);
    // 66 wide against the shell's 58, so the band stands out by 4 on either side.
    PaintSolid(painter, Path::Box({-33, -8, 66, 16}, 5), Metal, 3);
    PaintSolid(painter, Path::Regular(6, 21).Rounded(3), Darker(finish.Tint, 0.55f), 3);
    finish.Stamp(painter, {}, 28);
}

void PaintChest(Painter& painter, const Finish& finish) {
    // The box begins at y = -4, just where the lid ends; the gold band from -8 to 2 later hides
    // the seam.
    PaintSolid(painter, Path::Box({-40, -4, 80, 42}, 5), Darker(finish.Tint, 0.2f), 4);
    PaintSolid(painter, Path::Symmetric("M0 -36 L24 -36 Q42 -34 42 -4 L0 -4"), finish.Tint, 4);
    // One strap from x = 20 to 31 and its mirror image, reaching 2 beyond the lid above and the
    // box below.
    PaintSolid(painter, Path::Box({20, -38, 11, 78}, 3).Paired(), Gold, 2.5f);
    PaintSolid(painter, Path::Box({-44, -8, 88, 10}, 3), Gold, 2.5f);
    PaintSolid(painter, Path::Symmetric("M0 -14 L11 -14 11 8 0 16").Rounded(3), Lighter(Gold, 0.25f), 2.5f);
    painter.Fill(Path::Capsule({0, -3}, 3.6f, {0, 6}, 1.6f), Ink());
    PaintSparkle(painter, {-27, -33}, 10);
}

void PaintPotion(Painter& painter, const Finish& finish) {
    const Path flask = Path::Symmetric("M0 -32 L10 -32 10 -17 C42 -6 42 44 0 44");
    // The cork goes down to -30 and the flask starts at -32, so the flask, painted next, overlaps
    // its end.
    PaintSolid(painter, Path::Box({-8, -46, 16, 16}, 4), Color::Hex(0xB97A48), 2.5f);
    PaintSolid(painter, flask, Color::Hex(0x7F93C4), 4);
    // Shrinks the flask about the point 0 12 rather than the origin, which leaves glass visible
    // all round: its top goes from -32 to about -26.7, its bottom from 44 to about 40.2.
    painter.Within(flask.Moved({0, -12}).Scaled(0.88f).Moved({0, 12}), [&] {
        // Only the wavy surface matters here. The sides and the bottom lie outside the flask and
        // are clipped away.
        const Path liquid = Path::Parse("M-40 0 C-14 -12 10 6 40 -6 L40 50 -40 50");
        painter.Fill(liquid, Brush::Down(liquid.Extent(), {Lighter(finish.Tint, 0.4f), finish.Tint,
                                                           Darker(finish.Tint, 0.4f)}));
    });
    PaintSolid(painter, Path::Box({-14, -35, 28, 8}, 4), Metal, 2);
    painter.Line(Path::Parse("M-24 14 Q-25 0 -14 -7"), White(0.75f), 3.5f);
    finish.Stamp(painter, {0, 19}, 32);
}

void PaintTrophy(Painter& painter, const Finish& finish) {
    const Path handles = Path::Parse("M24 -31 C50 -36 44 -2 16 0").Paired();
    // The same line twice, 10 wide and dark, then 6 wide in the tint, leaves an edge of 2 on both
    // sides. The cup comes afterwards and hides the ends.
    painter.Line(handles, Darker(finish.Tint, 0.88f), 10);
    painter.Line(handles, finish.Tint, 6);
    PaintSolid(painter, Path::Symmetric("M0 -42 L29 -42 Q30 4 6 12 Q4 26 16 32 L0 32"), finish.Tint, 5);
    PaintSolid(painter, Path::Box({-24, 30, 48, 14}, 4), Color::Hex(0x7A4A35), 3);
    finish.Stamp(painter, {0, -18}, 32);
}

void PaintTicket(Painter& painter, const Finish& finish) {
    const Path ticket = Path::Symmetric("M0 -25 L42 -25 42 -8 C31 -8 31 8 42 8 L42 25 0 25").Turned(-16);
    PaintSolid(painter, ticket, finish.Tint, 4);
    // Turned by the same angle as the ticket, so the frame stays parallel to its edges. The mark
    // is stamped upright.
    painter.Outline(Path::Box({-27, -18, 54, 36}, 4).Turned(-16), White(0.5f), 1.6f);
    finish.Stamp(painter, {}, 34);
}

void PaintOrb(Painter& painter, const Finish& finish) {
    const Path ball = Path::Circle({}, 42);
    PaintSolid(painter, ball, Darker(finish.Tint * finish.Tint, 0.1f), 4);
    // Off centre and larger than the ball, so without the clip the glow would spill past the edge.
    painter.Within(ball, [&] { painter.Glow({4, 22}, 52, Lighter(finish.Tint, 0.15f)); });
    const Path shine = Path::Ellipse({-2, -22}, {26, 15});
    painter.Fill(shine, Brush::Down(shine.Extent(), {White(0.55f), White(0)}));
    finish.Stamp(painter, {}, 54);
}

/// The icon itself as a body: gear, keys and all that has no picture of its own.
void PaintObject(Painter& painter, const Finish& finish) {
    // Fitted, not scaled by a fixed size, so that a mark of any proportions fills the square up to
    // a margin of 8.
    PaintSolid(painter, finish.Mark.Fitted(Artwork::Square.Expanded(-8)), finish.Tint, 3.5f);
}

// Tint and Icon are what the recipe falls back on. Paint is a plain function pointer, which lets
// the table be constexpr.
struct Item {
    std::string_view Name;
    void (*Paint)(Painter& painter, const Finish& finish);
    Color Tint;
    std::string_view Icon;
};

// Not every painter stamps the mark: energy, diamond, crystal, star and chest use the tint alone,
// so a mark in their recipes has no effect.
constexpr Item Items[] = {{"coin", PaintCoin, Gold, "crown"},
                          {"token", PaintToken, Color::Hex(0x4FB4FF), "star"},
                          {"crest", PaintCrest, Color::Hex(0xF0506A), "swords"},
                          {"energy", PaintEnergy, Color::Hex(0x58F07A)},
                          {"diamond", PaintDiamond, Color::Hex(0x4FDCFF)},
                          {"crystal", PaintCrystal, Color::Hex(0xB76BFF)},
                          {"shard", PaintShard, Color::Hex(0x4FB4FF)},
                          {"star", PaintStar, Gold},
                          {"capsule", PaintCapsule, Color::Hex(0x4F8DFF), "sparkle"},
                          {"chest", PaintChest, Color::Hex(0xB0603A)},
                          {"potion", PaintPotion, Color::Hex(0xFF4F7B)},
                          {"trophy", PaintTrophy, Gold, "star"},
                          {"ticket", PaintTicket, Color::Hex(0xFF8A3D), "star"},
                          {"orb", PaintOrb, Color::Hex(0x8A6BFF)},
                          {"object", PaintObject, Metal, "sword"}};

}  // namespace

Artwork DesignItem(SpriteRecipe& recipe) {
    const Item& item = recipe.Choose(Items, recipe.Word());
    const Finish finish{recipe.OneColor("color", item.Tint), ReadMark(recipe, item.Icon)};
    // The lambda outlives this call. It may refer to the item, which lies in a static table, but
    // must hold its own copy of the finish, a local. 192 pixels at 192 per unit make the sprite
    // one unit wide.
    return {.Size = {192, 192},
            .Settings = {.PixelsPerUnit = 192},
            .Paint = [&item, finish](Painter& painter) { item.Paint(painter, finish); }};
}

}  // namespace Ostrel
