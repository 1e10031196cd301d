/*
 * Designs and paints landscapes for a backdrop. The recipe's first word picks a row of the table,
 * which gives the default colours and the function that paints the things on the horizon; size and
 * horizon settle the view. Painting goes from back to front: sky, three rows from far to near,
 * ground, then a darkening towards the corners. One Dice made from the seed serves all of it in
 * turn, so adding, dropping or reordering a draw changes what is left to chance after it.
 */
#include "engine/art/subjects/Dice.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"

// A backdrop is 100 units wide, with the horizon at Y = 0.

namespace Ostrel {

namespace {

constexpr Color Lamp = Color::Hex(0xFFE2A0);

/// One of the rows of things on the horizon. The nearer it is, the darker and lower.
struct Row {
    Painter& Canvas;
    Dice& Chance;
    /// From 0 for the farthest to 1.
    float Nearness;
    Color Tint;
    Color Haze;

    // Each call takes a draw, so a shape made of several parts asks once and keeps the result.
    // Towers, from 40 to 22, come to 31 in the middle row, of which the draw leaves 17 to 31.
    float Height(float far, float near) const { return Lerp(far, near, Nearness) * Chance.Between(0.55f, 1); }

    /// Its feet stand in the haze.
    void Fill(const Path& shape) const {
        // The gradient has fixed heights, not those of the shape, so a whole row melts into the
        // haze at the same level: up to 42% haze in the farthest row and 22% in the nearest.
        Canvas.Fill(shape,
                    Brush::Linear({0, -26}, {0, 2}, {Tint, Lerp(Tint, Haze, 0.42f - 0.2f * Nearness)}));
    }
};

void PaintTowers(const Row& row) {
    for (float x = -54; x < 52;) {
        const float width = row.Chance.Between(6, 11);
        // Low in the middle and tall at the sides: the last factor is 0.55 at X = 0 and 1.05 at
        // 35.
        const float height = row.Height(40, 22) * (0.55f + std::abs(x) / 70);
        row.Fill(Path::Box({x, -height, width, height}));
        if (row.Chance.Chance(0.6f))
            row.Fill(Path::Box({x + width * 0.22f, -height - 2.4f, width * 0.56f, 2.6f}));
        if (row.Chance.Chance(0.35f)) row.Fill(Path::Box({x + width * 0.48f, -height - 7, 0.35f, 7}));
        // Gathered into one path and filled once. The steps of 1.6 and 2.1 are wider than a
        // window's 0.75 by 1, so none overlap, which would cut holes.
        Path windows;
        for (float y = 1.6f - height; y < -2; y += 2.1f) {
            for (float left = x + 1; left < x + width - 1.3f; left += 1.6f) {
                if (row.Chance.Chance(0.3f)) windows = std::move(windows) + Path::Box({left, y, 0.75f, 1});
            }
        }
        row.Canvas.Fill(windows, Lamp.WithAlpha(0.15f + 0.65f * row.Nearness));
        x += width + row.Chance.Between(-0.5f, 1.5f + 2 * row.Nearness);
    }
}

void PaintPeaks(const Row& row) {
    for (float x = -58; x < 60; x += row.Chance.Between(14, 26)) {
        const float height = row.Height(40, 14);
        const Path peak = Path::Parse("M-1.05 0 L-0.55 -0.5 -0.4 -0.55 0 -1 0.3 -0.62 0.45 -0.58 1.05 0");
        const auto place = [&](const Path& part) {
            return part.Scaled({height * 0.7f + 6, height}).Moved({x, 0});
        };
        row.Fill(place(peak));
        const Path lit = place(Path::Parse("M0 -1 L0.3 -0.62 0.45 -0.58 1.05 0 0.3 0 0.02 -0.42 0.1 -0.6"));
        row.Canvas.Fill(
            lit, Brush::Down(lit.Extent(), {Lighter(row.Haze, 0.4f).WithAlpha(0.6f - 0.35f * row.Nearness),
                                            row.Haze.WithAlpha(0)}));
    }
}

void PaintTrees(const Row& row) {
    const Path fir =
        Path::Symmetric("M0 -1 L0.11 -0.74 0.06 -0.75 0.18 -0.48 0.1 -0.5 0.26 -0.16 0.03 -0.19 0.03 0 0 0");
    // The middle row's hills are mirrored, so that their line differs from the other two, and
    // nearer hills are flatter: 1.1, 0.6 and 0.1 times the height.
    row.Fill(Path::Parse("M-50 0 L-50 -14 C-20 -22 10 -2 50 -15 L50 0")
                 .Scaled({row.Nearness == 0.5f ? -1.f : 1, 1.1f - row.Nearness}));
    for (float x = -52; x < 54; x += row.Chance.Between(2.5f, 5 + 4 * row.Nearness))
        row.Fill(fir.Scaled(row.Height(26, 34) * (0.45f + std::abs(x) / 55)).Moved({x, 0}));
}

void PaintMesas(const Row& row) {
    const Path mesa =
        Path::Parse("M-1.5 0 L-0.8 -0.35 -0.68 -0.92 -0.5 -1 0.4 -1 0.55 -0.8 0.7 -0.78 0.8 -0.3 1.6 0");
    for (float x = row.Chance.Between(-56, -40); x < 60; x += row.Chance.Between(24, 42)) {
        const Path placed = mesa.Scaled({row.Chance.Between(5, 12), row.Height(28, 16)}).Moved({x, 0});
        row.Fill(placed);
        // Moved left and down, the mesa bares its upper right edge, which is what gets the light.
        row.Canvas.Rim(placed, {-1.2f, 0.5f}, row.Haze.WithAlpha(0.35f));
    }
    row.Fill(Path::Parse("M-50 0 L-50 -4 C-20 -9 0 1 50 -6 L50 0").Scaled({1, 1.4f - row.Nearness}));
}

void PaintRuins(const Row& row) {
    const Path column =
        Path::Parse("M-3 0 L-3 -0.07 -2 -0.08 -1.8 -0.92 -0.5 -1 0.4 -0.93 1.8 -0.96 2 -0.08 3 -0.07 3 0");
    const Path arch = Path::Symmetric("M0 -1 L9 -1 9 -0.9 8 -0.88 8 0 4.6 0 4.6 -0.55 Q4.4 -0.78 0 -0.8");
    for (float x = -50; x < 54; x += row.Chance.Between(11, 20)) {
        const Path& shape = row.Chance.Chance(0.4f) ? arch : column;
        const Path placed =
            shape.Scaled({0.7f + 0.3f * row.Nearness, row.Height(30, 28) * (0.6f + std::abs(x) / 80)})
                .Moved({x, 0});
        row.Fill(placed);
        row.Canvas.Rim(placed, {-0.5f, 0.4f}, row.Haze.WithAlpha(0.4f));
    }
}

void PaintSpires(const Row& row) {
    for (float x = -52; x < 54; x += row.Chance.Between(5, 13)) {
        const float height = row.Height(36, 26) * (0.4f + std::abs(x) / 55);
        const float lean = x * 0.2f + row.Chance.Between(-10, 10);
        // Turned around its foot, then sunk by 2 so that the raised side of the foot stays below
        // the horizon, where the ground covers it later.
        const auto place = [&](const Path& part) { return part.Scaled(height).Turned(lean).Moved({x, 2}); };
        row.Fill(place(Path::Symmetric("M0 -1 L0.13 -0.78 0.09 0 0 0")));
        row.Canvas.Fill(place(Path::Parse("M0 -1 L0.13 -0.78 0.09 0 0.02 0")), row.Haze.WithAlpha(0.28f));
    }
}

void PaintHarbor(const Row& row) {
    if (row.Nearness == 0) return PaintTowers(row);
    const Path crane = Path::Parse(
        "M-4 0 L-1 -24 -6 -24 -6 -27 -1 -27 0 -33 1.5 -27 17 -26 17 -25 13.3 -25 13.3 -17 13 -17 13 -25 1.5 "
        "-24 4 0 2.4 0 0 -15 -2.4 0");
    const Path ship =
        Path::Parse("M-13 -4 L-8 -4 -8 -7 -2 -7 -2 -12 0 -12 0.5 -7 5 -7 5 -4 14 -5.5 10 0 -11 0");
    for (const float side : {-1.f, 1.f}) {
        const float x = side * (24 + 19 * row.Nearness + row.Chance.Between(-4, 4));
        // The arm points right, so the crane on the right is mirrored and both reach towards the
        // middle, where the ship lies in the nearest row.
        row.Fill(crane.Scaled(Vector2{-side, 1} * (0.55f + 0.6f * row.Nearness)).Moved({x, 0}));
        for (int i = 0; i < 4; ++i)
            row.Fill(Path::Box({x - 9 + i * 5.2f, -3.f * (1 + i % 2), 4.9f, 3.f * (1 + i % 2)}));
    }
    if (row.Nearness == 1) row.Fill(ship.Moved({row.Chance.Between(-12, 12), 0}));
}

void PaintRoofs(const Row& row) {
    const Path house = Path::Symmetric("M0 -1 L0.6 -0.6 0.48 -0.6 0.48 0 0 0");
    for (float x = -52; x < 56; x += row.Chance.Between(8, 13)) {
        const float height = row.Height(34, 22) * (0.65f + std::abs(x) / 90);
        row.Fill(house.Scaled({row.Chance.Between(8, 13), height}).Moved({x, 0}));
        // One draw lights both windows of a pair. They reach 2.2 to either side, and even the
        // narrowest house has walls 3.84 from its middle.
        for (const float share : {0.25f, 0.5f})
            row.Canvas.Fill(Path::Box({0.7f, -height * share, 1.5f, 2}, 0.4f).Paired().Moved({x, 0}),
                            Lamp.WithAlpha(row.Chance.Between(0.1f, 0.25f + 0.7f * row.Nearness)));
    }
    if (row.Nearness < 1) return;
    const Path string = Path::Parse("M-50 -26 Q-24 -10 0 -20 Q24 -10 50 -27");
    row.Canvas.Line(string, row.Tint, 0.25f);
    for (std::size_t i = 0; i < string.Contours().front().size(); i += 2) {
        const Vector2 lantern = string.Contours().front()[i] + Vector2{0, 0.8f};
        row.Canvas.Glow(lantern, 4, Lamp.WithAlpha(0.7f));
        row.Canvas.Fill(Path::Circle(lantern, 0.8f), Lighter(Lamp, 0.5f));
    }
}

void PaintChimneys(const Row& row) {
    const Path shed = Path::Parse("M0 0 L0 -1 5 -0.7 5 -1 10 -0.7 10 -1 15 -0.7 15 0");
    for (float x = -56; x < 52; x += row.Chance.Between(15, 22)) {
        const float height = row.Height(42, 30) * (0.6f + std::abs(x) / 100);
        // Smoke first, then the chimney, then the shed, so each covers the lower end of what came
        // before.
        row.Canvas.Soft(Path::Capsule({x + 4, -height}, 1, {x + 13, -height - 13}, 5),
                        row.Tint.WithAlpha(0.45f), 3);
        row.Fill(Path::Symmetric("M0 -1 L1.7 -1 1.7 -0.96 1.2 -0.95 2 0 0 0")
                     .Scaled({1, height})
                     .Moved({x + 4, 0}));
        row.Fill(shed.Scaled({1, row.Height(20, 13)}).Moved({x, 0}));
        for (float left = x + 1.5f; left < x + 13; left += 3.3f)
            row.Canvas.Fill(Path::Box({left, -4.5f, 2, 2.2f}), Lamp.WithAlpha(0.8f * row.Nearness));
    }
}

struct Landscape {
    std::string_view Name;
    // Null for a landscape without a horizon: it gets no rows, no sun and no ground.
    void (*PaintRow)(const Row& row);
    /// The top of the sky, its middle, the horizon and the ground.
    std::array<std::uint32_t, 4> Colors;
    bool IsPaved = false;
};

constexpr Landscape Landscapes[] = {{"city", PaintTowers, {0x12123F, 0x5A2F8F, 0xFF8E72, 0x272350}, true},
                                    {"harbor", PaintHarbor, {0x0A1240, 0x1F58B0, 0x7FE3F0, 0x1A2C5E}, true},
                                    {"town", PaintRoofs, {0x160F3E, 0x6A2C7E, 0xFFA873, 0x34224F}, true},
                                    {"works", PaintChimneys, {0x140C1E, 0x5A2430, 0xFF9433, 0x2E1E28}, true},
                                    {"mountains", PaintPeaks, {0x0F2050, 0x2F67B0, 0xB5E3F5, 0x263F70}},
                                    {"forest", PaintTrees, {0x082238, 0x156068, 0xB4EBA8, 0x12403E}},
                                    {"desert", PaintMesas, {0x2A1A55, 0xB5486A, 0xFFC878, 0x6B3345}},
                                    {"ruins", PaintRuins, {0x1A0C26, 0x6E1F3C, 0xFF7A45, 0x351C2E}, true},
                                    {"crystals", PaintSpires, {0x0A0A2E, 0x33238A, 0x6FE0FF, 0x1E1C55}, true},
                                    {"sky", nullptr, {0x0C0F2A, 0x1C2258, 0x3B3486, 0x161A40}}};

struct Backdrop {
    // Refers to the table, which lasts as long as the program, so copies of the backdrop may
    // outlive the recipe.
    const Landscape& Kind;
    std::vector<Color> Sky;
    Color Ground;
    std::string Seed;

    void operator()(Painter& painter) const {
        Dice dice(Seed);
        PaintSky(painter, dice);
        if (Kind.PaintRow) {
            for (const float nearness : {0.f, 0.5f, 1.f}) {
                // Far things take a colour between the middle of the sky and the horizon; the
                // three rows then go 12%, 56% and 100% of the way to the darkened ground.
                const Color far = Lerp(Sky[Sky.size() / 2], Sky.back(), 0.3f);
                Kind.PaintRow({painter, dice, nearness,
                               Lerp(far, Darker(Ground, 0.35f), 0.12f + 0.88f * nearness), Sky.back()});
            }
            PaintGround(painter, dice);
        }
        const Rect& view = painter.View();
        // Clear for the first third of the way from the middle, 10% ink at two thirds and 50% in
        // the corners, as the radius is half the diagonal.
        painter.Fill(
            Brush::Radial(view.Center(), view.Size().Length() / 2, {Ink(0), Ink(0), Ink(0.1f), Ink(0.5f)}));
    }

    void PaintSky(Painter& painter, Dice& dice) const {
        const Rect& view = painter.View();
        const Rect sky = Kind.PaintRow ? Rect{view.X, view.Y, view.Width, -view.Y - 4} : view;
        painter.Fill(Brush::Down(sky, Sky));
        const bool isNight = Sky.front().Luminance() < 0.3f;
        // A bright sky skips the stars and their draws, so its sun and clouds land elsewhere for
        // the same seed.
        for (int i = 0; isNight && i < 110; ++i) {
            // Braces draw from left to right, which the arguments of a call needn't do. Stars fade
            // downwards: at a share of 0.3, the opacity is 0.5.
            const Vector2 share{dice.Between(0, 1), dice.Between(0, 0.8f)};
            painter.Fill(Path::Regular(8, dice.Between(0.08f, 0.26f)).Moved(sky.PointAt(share)),
                         White(0.8f - share.Y));
        }
        if (!Kind.PaintRow)
            return painter.Glow(view.PointAt({0.5f, 0.35f}), 80, Lighter(Sky.back(), 0.1f).WithAlpha(0.45f));

        // Halfway up the sky, but no higher than 42, so a tall picture doesn't carry the sun off.
        const Vector2 sun{dice.Between(-22, 22), std::max(sky.Y * 0.5f, -42.f)};
        const Color light = Lighter(Sky.back(), 0.7f);
        painter.Glow(sun, 48, Sky.back().WithAlpha(0.55f));
        painter.Fill(Path::Circle(sun, 9),
                     Brush::Down(Rect::Around(sun, {18, 18}), {light, Lighter(Sky.back(), 0.3f)}));
        for (int i = 0; i < 7; ++i) {
            const Vector2 center = sky.PointAt({dice.Between(0, 1), dice.Between(0.3f, 0.8f)});
            painter.Soft(Path::Ellipse(center, {dice.Between(12, 26), dice.Between(0.8f, 1.8f)}),
                         light.WithAlpha(0.18f), 2);
        }
    }

    void PaintGround(Painter& painter, Dice& dice) const {
        const Rect ground{-50, 0, 100, painter.View().YMax()};
        const Color haze = Sky.back();
        painter.Fill(Path::Box(ground), Brush::Down(ground, {Lerp(Ground, haze, 0.3f), Ground,
                                                             Darker(Ground, 0.4f), Darker(Ground, 0.65f)}));
        if (Kind.IsPaved) {
            const Brush seams =
                Brush::Down(ground, {haze.WithAlpha(0.2f), haze.WithAlpha(0.08f), haze.WithAlpha(0)});
            // At depth Y a seam is at x * (1 + Y / 14), so they all fan out from one point 14
            // above the horizon: with 98 units of ground, the seam from 9 ends at 72.
            for (float x = -54; x <= 54; x += 9)
                painter.Line(Path({{x, 0}, {x * (1 + ground.Height / 14), ground.Height}}), seams, 0.25f);
            // Gaps grow towards the viewer: lines at 1.6, 3.87, 7.1.
            for (float y = 1.6f; y < ground.Height; y = y * 1.42f + 1.6f)
                painter.Line(Path({{-50, y}, {50, y}}), seams, 0.25f);
        }
        for (int i = 0; !Kind.IsPaved && i < 46; ++i) {
            // The square crowds patches near the horizon: at 0.5, a patch lies a quarter of the
            // way down and has half its size.
            const float near = dice.Between(0.15f, 1);
            const Vector2 center = ground.PointAt({dice.Between(0, 1), near * near});
            const Path patch = Path::Ellipse(center, Vector2{dice.Between(8, 20), 1.6f} * near);
            painter.Fill(patch, dice.Chance(0.5f) ? haze.WithAlpha(0.07f * (1.2f - near)) : Ink(0.1f));
        }
        // Laid over the edge between rows and ground, so it has to come last.
        painter.Soft(Path::Ellipse({0, 0.5f}, {62, 2.4f}), haze.WithAlpha(0.35f), 5);
    }
};

}  // namespace

Artwork DesignBackdrop(SpriteRecipe& recipe) {
    const Landscape& kind = recipe.Choose(Landscapes, recipe.Word());
    const auto own = [&](int i) { return Color::Hex(kind.Colors[i]); };
    const Backdrop backdrop{kind, recipe.Colors("sky", {own(0), own(1), own(2)}),
                            recipe.OneColor("ground", own(3)), std::string(recipe.Text("seed", kind.Name))};
    const Vector2 size = recipe.Pair("size", {810, 1440}, 16, 4096);
    const float height = 100 * size.Y / size.X;
    // The share of the height that lies below the horizon: 810 by 1440 is 177.8 units high, so
    // 0.55 puts the top at -80 and the bottom at 97.8.
    const float horizon = recipe.Number("horizon", 0.55f, 0.05f, 0.9f);
    return {.Size = size, .View = {-50, (horizon - 1) * height, 100, height}, .Paint = backdrop};
}

}  // namespace Ostrel
