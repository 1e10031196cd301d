/*
 * Designs a round island seen from above at a slant, or just the soft halo behind it. DesignIsland
 * reads the recipe at once and returns a function that paints later from its own copies of seed
 * and colors. That function rolls new dice from the seed, so repeated paintings agree. Coast must
 * be the first to use them, since this is what gives island and halo the same outline. Shallows,
 * cliff, shore, grass and roads then cover one another in turn.
 */
#include <cmath>
#include <numbers>

#include "engine/art/Artwork.h"
#include "engine/art/SpriteRecipe.h"
#include "engine/art/painting/Brush.h"
#include "engine/art/painting/Painter.h"
#include "engine/art/subjects/Dice.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace Ostrel {
namespace {

constexpr float Radius = 37;
constexpr float CliffHeight = 4.2f;

Vector2 OnCircle(float angle, float radius) { return Vector2{std::cos(angle), std::sin(angle)} * radius; }

/// A circle with bays and capes.
Path Coast(Dice& dice, float radius, float roughness) {
    constexpr int Corners = 22;
    constexpr float Turn = 2 * std::numbers::pi_v<float>;
    const float phase = dice.Between(0, Turn);
    Path::Contour corners;
    for (int corner = 0; corner < Corners; ++corner) {
        const float angle = Turn * static_cast<float>(corner) / Corners;
        // The swell stays within 1.2 either way, so a radius of 37 with roughness 0.08 gives
        // corners between about 33.4 and 40.6. Three whole waves fit the circle, which lets the
        // outline close without a jump.
        const float swell = 0.5f * std::sin(3 * angle + phase) + dice.Between(-0.7f, 0.7f);
        corners.push_back(OnCircle(angle, radius * (1 + roughness * swell)));
    }
    return Path(std::move(corners)).Rounded(radius / 8);
}

void PaintShallows(Painter& painter, const Path& foot, Color shallows) {
    painter.Soft(foot.Scaled(1.12f), shallows.WithAlpha(0.4f), 3);
    painter.Fill(foot.Scaled(1.09f), shallows.WithAlpha(0.45f));
    painter.Outline(foot.Scaled(1.15f), Lighter(shallows, 0.7f).WithAlpha(0.2f), 0.35f);
    painter.Outline(foot.Scaled(1.015f), Lighter(shallows, 0.9f).WithAlpha(0.85f), 1.7f);
}

void PaintCliff(Painter& painter, Dice& dice, const Path& coast, Color rock) {
    painter.Outline(coast.Moved({0, CliffHeight}), Darker(rock, 0.75f), 0.8f);
    // Stacks copies of the coast from the foot upward, each a little lighter and covering most of
    // the one below. Steps of 0.7 are small enough to look like one wall.
    for (float depth = CliffHeight; depth > 0; depth -= 0.7f)
        painter.Fill(coast.Moved({0, depth}), Darker(rock, 0.55f * depth / CliffHeight));
    // Cracks run straight down from the coast. Those on the far side fall on the land and vanish
    // under the shore, which is painted later.
    for (const Vector2 corner : coast.Contours().front()) {
        if (!dice.Chance(0.22f)) continue;
        const Path crack(Path::Contour{corner, corner + Vector2{0, dice.Between(1.5f, CliffHeight)}});
        painter.Line(crack, Darker(rock, 0.7f).WithAlpha(0.5f), 0.35f);
    }
}

void PaintMeadow(Painter& painter, Dice& dice, Color land) {
    const auto somewhere = [&] {
        // Braces fix the order of the two rolls, X before Y. As plain function arguments they
        // could be rolled in either order, and a seed could give different islands.
        return Vector2{dice.Between(-Radius, Radius), dice.Between(-Radius, Radius)};
    };
    for (int patch = 0; patch < 16; ++patch) {
        const Color color = patch % 2 == 0 ? Lighter(land, 0.2f) : Darker(land, 0.16f);
        painter.Fill(Coast(dice, dice.Between(4, 9), 0.14f).Moved(somewhere()), color.WithAlpha(0.4f));
    }
    for (int tuft = 0; tuft < 70; ++tuft) {
        const Vector2 foot = somewhere();
        const Path blades(Path::Contour{foot + Vector2{-0.6f, -0.9f}, foot, foot + Vector2{0.6f, -0.9f}});
        painter.Line(blades, Darker(land, 0.35f).WithAlpha(0.5f), 0.25f);
    }
}

/// A paved square, and roads from it to the shore.
void PaintRoads(Painter& painter, Dice& dice, Color paving) {
    Path roads;
    // Steps of 1.1 to 1.6 radians below a limit of 6 give four to six roads. The limit is short of
    // a full turn, about 6.28, so the last road keeps clear of the first.
    for (float angle = dice.Between(0, 1); angle < 6; angle += dice.Between(1.1f, 1.6f)) {
        roads.MoveTo({});
        // Ends at 44.4, beyond the farthest corner of the coast, so that clipping by the caller
        // cuts the road off at the edge of the grass.
        roads.CurveTo(OnCircle(angle + dice.Between(-0.5f, 0.5f), Radius / 2),
                      OnCircle(angle, Radius * 1.2f));
    }
    const Path square = Path::Circle({}, 9);
    painter.Line(roads, Darker(paving, 0.3f).WithAlpha(0.45f), 3.2f);
    painter.Line(roads, paving.WithAlpha(0.75f), 2.3f);
    painter.Fill(square, paving);
    painter.Outline(square, Darker(paving, 0.25f), 0.5f);
    painter.Outline(square.Scaled(0.65f), Darker(paving, 0.12f), 0.4f);
}

}  // namespace

Artwork DesignIsland(SpriteRecipe& recipe) {
    const std::string seed(recipe.Text("seed"));
    if (recipe.Word() == "halo") {
        return {.Size = {192, 192}, .Paint = [=](Painter& painter) {
                    Dice dice(seed);
                    painter.Soft(Coast(dice, Radius, 0.08f).Moved({0, CliffHeight / 2}).Scaled(1.14f),
                                 White(), 3);
                }};
    }
    const Color land = recipe.OneColor("land", Color::Hex(0x5DBB63));
    const Color shore = recipe.OneColor("shore", Color::Hex(0xF0D9A0));
    const Color rock = recipe.OneColor("rock", Color::Hex(0xA9744F));
    const Color shallows = recipe.OneColor("shallows", Color::Hex(0x4FD6E0));
    return {.Size = {768, 768}, .Paint = [=](Painter& painter) {
                Dice dice(seed);
                const Path coast = Coast(dice, Radius, 0.08f);
                PaintShallows(painter, coast.Moved({0, CliffHeight}), shallows);
                PaintCliff(painter, dice, coast, rock);
                painter.Fill(coast, shore);
                painter.Outline(coast, Lighter(shore, 0.4f), 0.5f);

                // Shrunk and raised, the grass leaves more sand in front than behind: at radius 37
                // about 4.2 below and 1.8 above. The darker copy one unit lower gives it a raised
                // edge.
                const Path inland = coast.Scaled(0.92f).Moved({0, -1.2f});
                painter.Fill(inland.Moved({0, 1}), Darker(land, 0.45f));
                painter.Fill(inland, Brush::Linear({-30, -35}, {20, 35},
                                                   {Lighter(land, 0.18f), land, Darker(land, 0.14f)}));
                // Patches, tufts and roads are scattered without regard to the coast, so they
                // depend on this clipping.
                painter.Within(inland, [&] {
                    PaintMeadow(painter, dice, land);
                    PaintRoads(painter, dice, shore);
                });
            }};
}

}  // namespace Ostrel
