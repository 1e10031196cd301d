/*
 * Paints heroes without a human shape, a flying drone and a standing barricade, as whole pictures.
 * Both functions have the signature of a HeroPart layer and use only the hero's colors and emblem,
 * never its build or parts. Each paints from back to front, so that the main body hides where the
 * pieces join.
 */
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Hero.h"

namespace Ostrel {

namespace {

constexpr Color Iron = Color::Hex(0x6D7599);

}  // namespace

void PaintDrone(Painter& painter, const Hero& hero) {
    const Vector2 middle{0, 82};
    painter.Soft(Path::Parse("M-8 104 L8 104 0 130"), hero.Glow, 5);
    painter.Fill(Path::Parse("M-4.5 106 L4.5 106 0 121"), Lighter(hero.Glow, 0.8f));
    // The arms start inside the body: 16, 72 is about 19 from the middle, and the ball painted
    // later has radius 24.
    PaintSolid(painter, Path::Capsule({16, 72}, 3.4f, {38, 62}, 2.6f).Paired(), Iron, 1.6f);
    painter.Fill(Path::Ellipse({38, 53}, {20, 3.2f}).Paired(), White(0.45f));
    PaintSolid(painter, Path::Box({33, 53, 10, 13}, 3).Paired(), hero.Accent, 1.6f);
    PaintSolid(painter, Path::Parse("M15 98 L28 104 27 119 22 109 11 104").Paired(), hero.Accent, 1.6f);
    PaintSolid(painter, Path::Box({-8, 100, 16, 9}, 2), Iron, 1.6f);
    PaintSolid(painter, Path::Circle(middle, 24), hero.Suit, 3.4f);
    PaintSolid(painter, Path::Circle(middle, 15), Iron, 1.6f);
    painter.Fill(Path::Circle(middle, 12), Ink());
    painter.Glow(middle, 19, hero.Glow);
    painter.Fill(Path::Circle(middle, 6.5f),
                 Brush::Radial(middle, 6.5f, {White(), Lighter(hero.Glow, 0.5f)}));
    PaintSolid(painter, Path::Symmetric("M0 64 L15 66 18 72 0 78"), hero.Accent, 1.4f);
}

void PaintBarricade(Painter& painter, const Hero& hero) {
    PaintSolid(painter, Path::Parse("M26 84 L34 62 40 84 46 139 22 139").Paired(), Iron, 2.2f);
    PaintSolid(painter, Path::Parse("M-7 86 L0 66 7 86"), Iron, 1.6f);
    for (const float top : {84.f, 112.f}) {
        const Path plank = Path::Box({-48, top, 96, 20}, 2.5f);
        PaintSolid(painter, plank, hero.Accent, 2.2f);
        painter.Within(plank, [&] {
            // Starts left of the plank, at -48, so that a slanted stripe also fills its corner.
            // Steps of 22 give -56, -34, -12, 10, 32 and 54; clipping trims the first and drops
            // the last.
            for (float x = -56; x < 56; x += 22)
                painter.Fill(Path::Parse("M8 0 L19 0 11 20 0 20").Moved({x, top}), Ink(0.75f));
        });
    }
    PaintSolid(painter, Path::Regular(6, 22).Rounded(3).Moved({0, 108}), hero.Suit, 2.6f);
    PaintRaised(painter, hero.Emblem.Scaled(26).Moved({0, 108}), White(), 1);
}

}  // namespace Ostrel
