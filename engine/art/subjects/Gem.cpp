/*
 * Turns a recipe into the picture of a gem or, if the recipe names a lit side, into just the light
 * that falls on it from there. DesignGem takes a Stone for the colour and shape and a Kind for
 * what goes around it, fits the outline to the kind and passes both to the kind's paint function.
 * Both pictures use the same fitted outline, so the light lies exactly on the stone. A mark, if
 * there is one, goes on top.
 */
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"

namespace Ostrel {

namespace {

/// Each colour has a shape of its own, for those who can't tell the colours apart.
struct Stone {
    std::string_view Name;
    Color Tint;
    // A function, so that the table can be constexpr and the path is built when it is needed.
    Path (*Outline)();
};

// PaintPrism refers to these rows by index, so keep their order. PaintCut makes a facet for each
// corner, so an outline also decides the cut: 6 facets for green, 10 for white.
constexpr Stone Stones[] = {
    {"blue", Color::Hex(0x23A6FF), [] { return Path::Symmetric("M0 -45 L22 -20 36 4 34 25 17 41 0 43"); }},
    {"red", Color::Hex(0xFF3550),
     [] { return Path::Parse("M-23 -37 L23 -37 37 -23 37 23 23 37 -23 37 -37 23 -37 -23"); }},
    {"green", Color::Hex(0x2FD867), [] { return Path::Regular(6, 43); }},
    {"yellow", Color::Hex(0xFFC61F),
     [] {
         // The star reaches 47 up but just 38 down, so it is moved to sit nearer the middle.
         return Path::Star(5, 47, 28).Moved({0, 3});
     }},
    {"purple", Color::Hex(0xBC55FF),
     [] { return Path::Parse("M-34 -35 L34 -35 43 -20 9 41 -9 41 -43 -20"); }},
    {"white", Color::Hex(0xC4D0E8), [] { return Path::Regular(10, 41); }}};

// The outline is where the stone itself goes.

void PaintStone(Painter& painter, const Stone& stone, const Path& outline) {
    painter.Soft(outline.Moved({0, 3}), Ink(0.55f), 4);
    PaintCut(painter, outline, stone.Tint);
}

/// Shows which way the gem clears the board.
void PaintArrows(Painter& painter, const Stone& stone, const Path& outline,
                 std::initializer_list<float> directions) {
    // The glow lies behind the stone, the arrows on top of it.
    painter.Glow({}, 50, Lighter(stone.Tint, 0.3f));
    PaintStone(painter, stone, outline);
    for (const float degrees : directions) {
        const Path streak = Path::Ellipse({}, {36, 3.4f}).Turned(degrees);
        painter.Soft(Path::Ellipse({}, {38, 8}).Turned(degrees), White(0.75f), 5);
        painter.Fill(streak, White());
        // One head is drawn on the right and Paired adds its mirror image, so a single direction
        // gives an arrow with two ends. Turned by 90 degrees, they point up and down.
        const Path heads = Path::Parse("M29 -16 L48 0 29 16 34 0").Rounded(2).Paired().Turned(degrees);
        painter.Outline(heads, Darker(stone.Tint, 0.7f), 4.5f);
        painter.Fill(heads, White());
    }
}

void PaintBomb(Painter& painter, const Stone& stone, const Path& outline) {
    painter.Glow({0, 3}, 50, stone.Tint);
    // The fuse and the neck come before the ball, which hides their lower ends.
    painter.Line(Path::Parse("M22 -24 Q26 -40 37 -37"), Color::Hex(0xE8CFA0), 3.5f);
    PaintSolid(painter, Path::Box({-9, -44, 18, 14}, 3).Turned(38).Moved({-1, 5}), Color::Hex(0x8C93B5), 2);
    // The stone sits in the middle of the ball because the bomb's row in Kinds has the same
    // centre. Change them together.
    const Path ball = Path::Circle({-1, 5}, 38);
    PaintSolid(painter, ball, Color::Hex(0x343658), 4);
    painter.Outline(Path::Circle({-1, 5}, 36), Lighter(stone.Tint, 0.2f), 3);
    painter.Glow({-1, 5}, 38, stone.Tint);
    PaintStone(painter, stone, outline);
    painter.Glow({37, -37}, 13, Color::Hex(0xFFA21F));
    PaintSparkle(painter, {37, -37}, 10);
}

void PaintPrism(Painter& painter, const Stone& stone, const Path& outline) {
    painter.Glow({}, 50, White());
    // Rows of Stones in the order of the rainbow: red, yellow, green, blue and purple; white is
    // left out.
    constexpr int rainbow[] = {1, 3, 2, 0, 4};
    const Path petal = Path::Parse("M0 0 L-11 -34 0 -47 11 -34");
    // Ten petals go through the five colours twice, so petals opposite each other share a colour.
    for (int i = 0; i < 10; ++i)
        PaintSolid(painter, petal.Turned(36.f * i), Stones[rainbow[i % 5]].Tint, 2);
    painter.Glow({}, 44, White());
    PaintStone(painter, stone, outline);
}

struct Kind {
    std::string_view Name;
    void (*Paint)(Painter& painter, const Stone& stone, const Path& outline);
    // DesignGem applies the scale and the centre to the outline beforehand, so a paint function
    // must not do it again.
    float Scale = 1;
    Vector2 Center{};
};

constexpr Kind Kinds[] = {{"plain", PaintStone},
                          {"row",
                           [](Painter& painter, const Stone& stone, const Path& outline) {
                               PaintArrows(painter, stone, outline, {0});
                           },
                           0.86f},
                          {"column",
                           [](Painter& painter, const Stone& stone, const Path& outline) {
                               PaintArrows(painter, stone, outline, {90});
                           },
                           0.86f},
                          {"cross",
                           [](Painter& painter, const Stone& stone, const Path& outline) {
                               PaintArrows(painter, stone, outline, {0, 90});
                           },
                           0.86f},
                          {"bomb", PaintBomb, 0.6f, {-1, 5}},
                          {"color", PaintPrism, 0.62f},
                          {"glow",
                           [](Painter& painter, const Stone& stone, const Path& outline) {
                               // Paints a soft halo in the shape of the stone, without the stone
                               // itself.
                               painter.Soft(outline, Lighter(stone.Tint, 0.3f), 12);
                           },
                           0.85f}};

struct Side {
    std::string_view Name;
    Vector2 Way;
};

// A way points from the stone to the light, and Y grows downwards, so above is -1.
constexpr Side Sides[] = {{"left", {-1, 0}}, {"right", {1, 0}}, {"above", {0, -1}}, {"below", {0, 1}}};

}  // namespace

Artwork DesignGem(SpriteRecipe& recipe) {
    const Stone& stone = recipe.Choose(Stones, recipe.Word());
    const Kind& kind = recipe.Choose(Kinds, recipe.Word("plain"));
    const Path mark = ReadMark(recipe).Scaled(36);
    // Holds references to rows of static tables, so copies of it can be used after this function
    // returns.
    const auto outline = [&stone, &kind] { return stone.Outline().Scaled(kind.Scale).Moved(kind.Center); };
    // The kind still matters here, as it sets the size and place of the outline; the mark is left
    // out. Half the pixels at half the pixels per unit give the same size as the full picture, 96
    // / 96 = 192 / 192.
    if (const std::string_view lit = recipe.Text("lit"); !lit.empty()) {
        const Vector2 from = recipe.Choose(Sides, lit).Way;
        return {.Size = {96, 96}, .Settings = {.PixelsPerUnit = 96}, .Paint = [=](Painter& painter) {
                    PaintLightOnCut(painter, outline(), from);
                }};
    }
    return {.Size = {192, 192},
            .Settings = {.PixelsPerUnit = 192},
            .Paint = [=, &stone, &kind](Painter& painter) {
                kind.Paint(painter, stone, outline());
                // Without a text or an icon the path is empty, and the disc is left out along with
                // the mark.
                if (mark.Contours().empty()) return;
                PaintSolid(painter, Path::Circle({}, 23), Darker(stone.Tint, 0.7f), 2);
                PaintRaised(painter, mark, White());
            }};
}

}  // namespace Ostrel
