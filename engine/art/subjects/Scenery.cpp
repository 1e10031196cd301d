/*
 * Paints small pieces of scenery, such as trees, rocks, a boat or a cloud, and a dashed trail.
 * Pieces on land stand on the line y = 0 with negative y going up, and DesignScenery places the
 * sprite's pivot on that line. The recipe's word picks a row of Pieces and its colour tints the
 * part that varies, while trunks and the like keep fixed colours. The trail has its own size and
 * view and so bypasses the table.
 */
#include "engine/art/Artwork.h"
#include "engine/art/SpriteRecipe.h"
#include "engine/art/painting/Brush.h"
#include "engine/art/painting/Painter.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace Ostrel {
namespace {

constexpr Color Timber = Color::Hex(0x8A5A3C);

// Must come before the body it belongs to. It reaches 6 below the ground line, within the 8 that
// the view leaves there.
void PaintShadow(Painter& painter, float radius) {
    painter.Fill(Path::Ellipse({3, 0}, {radius, 6}), Ink(0.25f));
}

void PaintTree(Painter& painter, Color color) {
    PaintShadow(painter, 28);
    // From -34 to 1: the trunk goes slightly below the ground line, so that it sits in its shadow.
    PaintSolid(painter, Path::Box({-6, -34, 12, 35}, 3), Timber);
    PaintSolid(painter, Path::Circle({0, -62}, 24), Lighter(color, 0.1f));
    PaintSolid(painter, Path::Circle({-17, -43}, 19), color);
    PaintSolid(painter, Path::Circle({15, -42}, 20), Darker(color, 0.1f));
}

void PaintPine(Painter& painter, Color color) {
    PaintShadow(painter, 24);
    PaintSolid(painter, Path::Box({-5, -18, 10, 19}, 2), Timber);
    // Drawn with its base on y = 0, so that scaling leaves the base in place and the move alone
    // sets its height.
    const Path tier = Path::Parse("M 0 -38 L 29 0 -29 0").Rounded(4);
    // From the bottom up, each tier covers the tip of the one before: this one ends at -51, while
    // the next has its base at -35. The last reaches about -82, still below the view's top at -92.
    PaintSolid(painter, tier.Moved({0, -13}), Darker(color, 0.15f));
    PaintSolid(painter, tier.Scaled(0.82f).Moved({0, -35}), color);
    PaintSolid(painter, tier.Scaled(0.66f).Moved({0, -57}), Lighter(color, 0.12f));
}

void PaintPalm(Painter& painter, Color color) {
    PaintShadow(painter, 22);
    PaintSolid(painter, Path::Parse("M -8 0 Q -8 -36 2 -62 L 9 -60 Q 2 -34 4 0"), Lighter(Timber, 0.2f), 2);
    // Its root lies at the origin, so turning swings it about the root. The move then sets the
    // root on the top of the trunk.
    const Path frond = Path::Parse("M 0 0 Q 20 -22 40 4 Q 20 -4 0 0");
    for (const float turn : {25.f, -30.f}) {
        PaintSolid(painter, frond.Turned(turn).Moved({5, -61}), Darker(color, 0.1f), 2);
        // Mirrored before it is moved; the other way round, the root would land at x = -5, beside
        // the trunk.
        PaintSolid(painter, frond.Turned(turn).Scaled({-1, 1}).Moved({5, -61}), color, 2);
    }
}

void PaintCactus(Painter& painter, Color color) {
    PaintShadow(painter, 20);
    // Both arms end at x = 0, inside the trunk, which is painted last and hides the joints.
    PaintSolid(painter, Path::Parse("M 0 -24 L -28 -24 -28 -58 -16 -58 -16 -36 0 -36").Rounded(6), color, 2);
    PaintSolid(painter, Path::Parse("M 0 -34 L 27 -34 27 -66 15 -66 15 -46 0 -46").Rounded(6), color, 2);
    PaintSolid(painter, Path::Box({-10, -80, 20, 81}, 9), color);
}

void PaintRock(Painter& painter, Color color) {
    PaintShadow(painter, 36);
    PaintSolid(painter, Path::Parse("M -34 0 L -28 -30 -10 -48 12 -42 24 -18 22 0").Rounded(4), color, 4);
    PaintSolid(painter, Path::Parse("M 8 2 L 12 -16 28 -22 38 -10 38 2").Rounded(3), Darker(color, 0.12f));
}

void PaintLantern(Painter& painter, Color color) {
    PaintShadow(painter, 12);
    // Behind the pole and the lamp, which would otherwise be washed over by it.
    painter.Glow({0, -58}, 32, color.WithAlpha(0.8f));
    PaintSolid(painter, Path::Box({-3, -48, 6, 49}, 2), Color::Hex(0x4A4668), 1.5f);
    PaintSolid(painter, Path::Ellipse({0, -58}, {12, 14}), Lighter(color, 0.3f), 2);
}

void PaintCrates(Painter& painter, Color color) {
    PaintShadow(painter, 36);
    // Upper left corners of crates 31 wide: the lower two leave a gap of 2 between x = -1 and 1,
    // and the third overlaps their tops by 1.
    for (const Vector2 corner : {Vector2{-32, -30}, Vector2{1, -30}, Vector2{-15, -60}}) {
        PaintSolid(painter, Path::Box({corner.X, corner.Y, 31, 31}, 3), color);
        // Written for a crate at the origin, with 6 free on every side, then moved along with it.
        painter.Line(Path::Parse("M 6 6 L 25 25 M 25 6 L 6 25").Moved(corner), Darker(color, 0.4f), 2.5f);
    }
}

void PaintBoat(Painter& painter, Color color) {
    // Pale water in place of the usual shadow.
    painter.Fill(Path::Ellipse({0, -1}, {42, 6}), White(0.45f));
    PaintSolid(painter, Path::Parse("M 3 -84 Q 32 -56 34 -27 L 3 -27"), Color::Hex(0xFFF6E0), 2);
    PaintSolid(painter, Path::Parse("M -3 -72 L -3 -27 -29 -27"), color, 2);
    PaintSolid(painter, Path::Parse("M -39 -22 L 39 -22 26 -1 -28 -1").Rounded(4), Timber);
}

void PaintCloud(Painter& painter, Color color) {
    const Path puffs[] = {Path::Circle({-27, -24}, 15), Path::Circle({-8, -37}, 21),
                          Path::Circle({17, -32}, 17), Path::Circle({33, -21}, 12),
                          Path::Box({-40, -26, 80, 17}, 8)};
    // All the shaded copies come before any bright puff. In a single loop, the shade of one puff
    // would fall on its neighbour.
    for (const Path& puff : puffs)
        painter.Fill(puff.Moved({0, 4}), Lerp(color, Color::Hex(0x6F7BC4), 0.45f));
    // One gradient with fixed ends for all puffs, from the cloud's top at -58. Fitted to each puff
    // instead, it would show where they join.
    for (const Path& puff : puffs)
        painter.Fill(puff, Brush::Linear({0, -58}, {0, -6}, {Lighter(color, 0.6f), color}));
}

void PaintWave(Painter& painter, Color color) {
    painter.Line(Path::Parse("M -42 -22 Q -28 -10 -14 -24 Q 0 -10 14 -24 Q 28 -10 42 -22"), color, 5);
}

struct Piece {
    std::string_view Name;
    void (*Paint)(Painter&, Color);
    // A plain hex number, turned into a Color only when a recipe is read.
    std::uint32_t UsualColor;
};

constexpr Piece Pieces[] = {{"tree", PaintTree, 0x3FAE5A},     {"pine", PaintPine, 0x2A8F6A},
                            {"palm", PaintPalm, 0x45B85C},     {"cactus", PaintCactus, 0x4FA866},
                            {"rock", PaintRock, 0x9A9CB8},     {"lantern", PaintLantern, 0xFFA03C},
                            {"crates", PaintCrates, 0xCE9552}, {"boat", PaintBoat, 0xE8485F},
                            {"cloud", PaintCloud, 0xE6EBFF},   {"wave", PaintWave, 0xFFFFFF}};

/// A row of dashes, for a line to be drawn with.
Artwork DesignTrail() {
    constexpr int Dashes = 16;
    // The view is 320 by 10, so 640 by 20 pixels give 2 pixels per unit in both directions.
    return {.Size = {640, 20}, .View = {0, -5, 20 * Dashes, 10}, .Paint = [](Painter& painter) {
                for (int dash = 0; dash < Dashes; ++dash) {
                    // Each dash has a cell 20 wide. With its dark edge the first spans 2 to 18 and
                    // the last 302 to 318, so the gap stays 4 when sprites are laid end to end.
                    const float left = 20 * static_cast<float>(dash) + 3;
                    painter.Fill(Path::Box({left - 1, -4.6f, 16, 9.2f}, 4.6f), Ink(0.45f));
                    painter.Fill(Path::Box({left, -3.4f, 14, 6.8f}, 3.4f), White());
                }
            }};
}

}  // namespace

Artwork DesignScenery(SpriteRecipe& recipe) {
    const std::string_view kind = recipe.Word();
    // Has to be checked before the choice below, as Pieces has no such row.
    if (kind == "trail") return DesignTrail();
    const Piece& piece = recipe.Choose(Pieces, kind);
    const Color color = recipe.OneColor("color", Color::Hex(piece.UsualColor));
    constexpr Rect view{-50, -92, 100, 100};
    // The view ends at y = 8, so the pivot is 8 / 100 = 0.08 of the height above the bottom edge,
    // which is the ground line.
    return {.View = view,
            .Settings = {.Pivot = {0.5f, view.YMax() / view.Height}},
            .Paint = [&piece, color](Painter& painter) { piece.Paint(painter, color); }};
}

}  // namespace Ostrel
