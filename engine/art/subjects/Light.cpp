/*
 * Paints soft lights and effects, such as glows, rings, beams and smoke, in a single colour around
 * the origin. The recipe's word picks a row of Lights, which gives the side of the square sprite
 * in pixels and the function that paints it. Layers take their opacity from the alpha of the given
 * colour, so a translucent colour fades the effect as a whole.
 */
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"

namespace Ostrel {

namespace {

struct Light {
    std::string_view Name;
    float Size;
    void (*Paint)(Painter& painter, Color color);
};

void PaintRing(Painter& painter, Color color) {
    std::vector<Color> colors;
    // The stops carry no positions, so the repeated zeros are what keeps the middle empty. Spread
    // evenly over the radius of 50 they lie 5 apart, which puts the peak, the ninth, at 40.
    for (const float share : {0.f, 0.f, 0.f, 0.02f, 0.05f, 0.1f, 0.2f, 0.42f, 1.f, 0.22f, 0.f})
        colors.push_back(color.WithAlpha(color.A * share));
    painter.Fill(Brush::Radial({}, 50, colors));
}

void PaintSpark(Painter& painter, Color color) {
    painter.Glow({}, 46, color.WithAlpha(color.A * 0.7f));
    painter.Fill(Path::Symmetric("M0 -49 Q3 -3 49 0 Q3 3 0 49"),
                 Brush::Radial({}, 40, {White(color.A), color}));
}

void PaintBeam(Painter& painter, Color color) {
    painter.Soft(Path::Ellipse({}, {36, 22}), color, 14);
    painter.Soft(Path::Ellipse({}, {42, 6}), White(color.A), 5);
}

void PaintSlash(Painter& painter, Color color) {
    const Path blade = Path::Parse("M-40 38 Q-26 -28 42 -38 Q-10 -12 -40 38");
    painter.Soft(blade, color, 8);
    painter.Outline(blade, color.WithAlpha(color.A * 0.7f), 2.5f);
    // The white core goes over the coloured blur and outline, leaving colour only around its edge.
    painter.Fill(blade, White(color.A));
}

void PaintBurst(Painter& painter, Color color) {
    painter.Glow({}, 50, color);
    // Fades to nothing at 48, the star's outer radius, so that the tips dissolve instead of ending
    // sharply.
    painter.Fill(Path::Star(9, 48, 17), Brush::Radial({}, 48, {White(color.A), color, color.WithAlpha(0)}));
    painter.Fill(Path::Star(7, 28, 11).Turned(20), White(color.A));
}

void PaintSmoke(Painter& painter, Color color) {
    // Each puff is only 0.7 opaque, so the smoke is thicker where they overlap: two layers give 1
    // - 0.3 * 0.3 = 0.91.
    for (const Vector2 puff : {Vector2{-14, 8}, {15, 9}, {1, -12}})
        painter.Soft(Path::Circle(puff, 22), color.WithAlpha(color.A * 0.7f), 12);
}

constexpr Light Lights[] = {
    {"glow", 128, [](Painter& painter, Color color) { painter.Glow({}, 50, color); }},
    {"ring", 256, PaintRing},
    {"spark", 128, PaintSpark},
    {"beam", 128, PaintBeam},
    {"slash", 256, PaintSlash},
    {"burst", 256, PaintBurst},
    {"smoke", 128, PaintSmoke},
    {"rays", 512,
     [](Painter& painter, Color color) {
         PaintRays(painter, {}, 49, color.WithAlpha(color.A * 0.8f), 14);
         painter.Glow({}, 40, color);
     }},
    {"fade", 128,
     [](Painter& painter, Color color) {
         painter.Fill(Brush::Down(painter.View(), {color.WithAlpha(0), color}));
     }},
    {"vignette", 256, [](Painter& painter, Color color) {
         const auto at = [color](float share) { return color.WithAlpha(color.A * share); };
         // The radius of 70 nearly reaches the corners of a square that extends 50 each way, about
         // 70.7 from the centre, so only they get the full colour.
         painter.Fill(Brush::Radial({}, 70, {at(0), at(0), at(0.1f), at(0.45f), color}));
     }}};

}  // namespace

Artwork DesignLight(SpriteRecipe& recipe) {
    const Light& light = recipe.Choose(Lights, recipe.Word("glow"));
    const Color color = recipe.OneColor("color", White());
    // Refers to the row in the static table but copies the colour, which is gone once this
    // function returns.
    return {.Size = {light.Size, light.Size},
            .Paint = [&light, color](Painter& painter) { light.Paint(painter, color); }};
}

}  // namespace Ostrel
