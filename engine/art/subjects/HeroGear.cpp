/*
 * Paints what a hero wears on the back or holds in the hand, and picks both from a recipe. Two
 * tables pair names with painting functions, and the slot a function sits in decides whether it
 * lands behind the body or in front of it. ReadBack and ReadWeapon only select an entry; its
 * functions run when the hero is painted. Back pieces are written in hero coordinates, weapons
 * around an origin of their own that is then moved to or near the fist. Y grows downward, so
 * negative heights are above the grip.
 */
#include "engine/art/subjects/Dice.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Hero.h"

namespace Ostrel {

namespace {

constexpr Color Steel = Color::Hex(0xD3DCF0);
constexpr Color Wood = Color::Hex(0x8A5A3C);

void PaintCape(Painter& painter, const Hero& hero) {
    // Only the width follows the build: shoulders of 18 give 0.55 + 0.45 = 1, the outline as
    // written. The folds below need the same factor to stay in line with the cloth.
    const Vector2 width{0.55f + hero.Build->Shoulders / 40, 1};
    const Path cape = Path::Parse(
                          "M-17 58 L17 58 C30 74 36 100 50 120 Q38 118 31 128 Q18 121 6 129 Q-8 121 -20 128 "
                          "Q-27 121 -37 123 C-32 100 -28 76 -17 58")
                          .Scaled(width);
    PaintSolid(painter, cape, Darker(hero.Accent * Lighter(hero.Accent, 0.4f), 0.25f), 3);
    painter.Within(cape, [&] {
        painter.Fill(Path::Parse("M14 64 L31 130 20 130 M-12 64 L-20 130 -28 130 M-6 70 L8 70 8 130 -8 130")
                         .Scaled(width),
                     Ink(0.3f));
    });
}

void PaintWings(Painter& painter, const Hero& hero) {
    if (hero.IsFierce) {
        const Path wing =
            Path::Parse("M10 66 Q26 58 40 32 Q62 46 68 84 Q58 74 51 90 Q43 78 34 94 Q26 82 10 86");
        PaintSolid(painter, wing.Paired(), Darker(hero.Accent, 0.3f), 2.6f);
        return painter.Line(Path::Parse("M40 34 Q50 60 51 88 M40 34 Q39 64 34 92").Paired(), Ink(0.45f),
                            1.3f);
    }
    const Path feather = Path::Parse("M0 0 Q22 -12 52 0 Q26 11 0 0");
    // Runs from the lowest feather to the highest, so that longer, lighter ones overlap the rest:
    // i = 4 has scale 0.7 and turns 34 degrees down, i = 0 has scale 1.1 and turns 42 degrees up.
    // Scaling and turning come before the move, while the root is still at the origin, so the
    // feathers fan out from one point.
    for (int i = 4; i >= 0; --i) {
        const Path placed = feather.Scaled(1.1f - 0.1f * i).Turned(-42 + 19.f * i).Moved({15, 70});
        PaintSolid(painter, placed.Paired(), Lighter(hero.Accent, 0.85f - 0.14f * i), 1.8f);
    }
}

void PaintHalo(Painter& painter, const Hero& hero) {
    painter.Glow({0, 44}, 56, hero.Glow.WithAlpha(0.55f));
    painter.Outline(Path::Circle({0, 42}, 39), Lighter(hero.Glow, 0.4f).WithAlpha(0.9f), 1.6f);
    // Ten stones 36 degrees apart close the circle. Each is lifted to the ring's radius of 39,
    // turned about the origin and only then moved to the ring's center, so its long side points
    // outward.
    for (int i = 0; i < 10; ++i)
        painter.Fill(Path::Regular(4, 3).Scaled({1, 1.7f}).Moved({0, -39}).Turned(36.f * i).Moved({0, 42}),
                     Lighter(hero.Glow, 0.7f));
}

constexpr HeroPart Backs[] = {
    {"cape", nullptr, PaintCape}, {"wings", nullptr, PaintWings}, {"halo", nullptr, PaintHalo}, {"none"}};

/// Weapons are drawn upright around their grip, and lean away from the body.
Path Held(const Hero& hero, const Path& part) { return part.Turned(-12).Moved(hero.Fist()); }

// Both lengths are measured from the grip: 36 above and 22 below give a shaft of 58. Weapon heads
// are painted after it and hide its upper end.
void PaintShaft(Painter& painter, const Hero& hero, float above, float below) {
    PaintSolid(painter, Held(hero, Path::Box({-1.9f, -above, 3.8f, above + below}, 1.9f)), Wood, 1.3f);
}

void PaintSword(Painter& painter, const Hero& hero) {
    const Path blade = Held(hero, Path::Symmetric("M0 -66 L5.6 -55 4.4 -9 0 -9"));
    painter.Soft(blade, hero.Glow, 6);
    PaintShaft(painter, hero, 9, 12);
    PaintSolid(painter, blade, Steel, 1.6f);
    // Only the right half, a little inside the edge, so that the blade seems to have a ridge down
    // the middle.
    painter.Fill(Held(hero, Path::Parse("M0 -65 L5.4 -55 4.2 -9 0 -9")), Ink(0.2f));
    PaintSolid(painter, Held(hero, Path::Symmetric("M0 -14 L5 -11 12 -14 9 -7 0 -6")), hero.Accent, 1.4f);
}

void PaintStaff(Painter& painter, const Hero& hero) {
    PaintShaft(painter, hero, 42, 52);
    // The glow needs a point but Held places paths, so a tiny circle is sent through it and the
    // center of its extent is taken.
    painter.Glow(Held(hero, Path::Circle({0, -53}, 1)).Extent().Center(), 20, hero.Glow);
    PaintSolid(painter, Held(hero, Path::Symmetric("M0 -44 Q9 -46 7.5 -59 Q15 -43 0 -38")), hero.Accent,
               1.3f);
    PaintCut(painter, Held(hero, Path::Symmetric("M0 -66 L5.5 -54 0 -45")), hero.Glow);
}

void PaintHammer(Painter& painter, const Hero& hero) {
    PaintShaft(painter, hero, 36, 22);
    PaintSolid(painter, Held(hero, Path::Box({-15, -50, 30, 20}, 3.5f)), Darker(Steel, 0.2f), 2.6f);
    PaintSolid(painter, Held(hero, Path::Box({-4, -52, 8, 24}, 2)), hero.Accent, 1.5f);
}

void PaintAxe(Painter& painter, const Hero& hero) {
    PaintShaft(painter, hero, 54, 26);
    PaintSolid(painter, Held(hero, Path::Symmetric("M0 -44 Q8 -45 11 -55 Q23 -40 11 -25 Q8 -35 0 -36")),
               Steel, 2);
    PaintSolid(painter, Held(hero, Path::Regular(4, 5).Moved({0, -40})), hero.Accent, 1.2f);
}

void PaintSpear(Painter& painter, const Hero& hero) {
    PaintShaft(painter, hero, 52, 52);
    PaintSolid(painter, Held(hero, Path::Symmetric("M0 -76 L6.5 -56 0 -48")), Steel, 1.8f);
    PaintSolid(painter, Held(hero, Path::Box({-4.5f, -51, 9, 4.5f}, 2)), hero.Accent, 1.2f);
}

void PaintBow(Painter& painter, const Hero& hero) {
    // The string goes first, so that the limbs cover its ends.
    painter.Line(Held(hero, Path::Parse("M11 -38 L11 38")), Lighter(hero.Glow, 0.6f), 0.9f);
    PaintSolid(painter,
               Held(hero, Path::Parse("M13 -42 Q-8 -26 -3 0 Q-8 26 13 42 Q-2 22 2.5 0 Q-2 -22 13 -42")),
               hero.Accent, 1.4f);
}

void PaintShield(Painter& painter, const Hero& hero) {
    const Path shield = Path::Symmetric("M0 -21 Q8 -16 17 -16 C18 5 12 16 0 23");
    // The shield skips Held and so stays upright, with the emblem level.
    const Vector2 center = hero.Fist() + Vector2{2, 4};
    PaintSolid(painter, shield.Moved(center), hero.Accent, 2.2f);
    PaintSolid(painter, shield.Scaled(0.74f).Moved(center), hero.Suit, 1.2f);
    PaintRaised(painter, hero.Emblem.Scaled(19).Moved(center), Lighter(hero.Accent, 0.6f), 0.8f);
}

void PaintMagic(Painter& painter, const Hero& hero) {
    const Vector2 center = hero.Fist() + Vector2{-4, -17};
    painter.Glow(center, 25, hero.Glow);
    painter.Fill(Path::Circle(center, 8),
                 Brush::Radial(center, 8, {White(), Lighter(hero.Glow, 0.7f), hero.Glow}));
    for (const float degrees : {-30.f, 40.f})
        painter.Outline(Path::Ellipse({}, {14, 4.5f}).Turned(degrees).Moved(center), Lighter(hero.Glow, 0.6f),
                        0.9f);
    PaintSparkle(painter, center + Vector2{-8, -14}, 3.5f);
}

// Shield and magic fill the front slot and cover the hand; the others pass behind it. The last
// entry has neither layer, so a caller must test a layer before calling it.
constexpr HeroPart Weapons[] = {
    {"sword", nullptr, PaintSword}, {"staff", nullptr, PaintStaff}, {"hammer", nullptr, PaintHammer},
    {"axe", nullptr, PaintAxe},     {"spear", nullptr, PaintSpear}, {"bow", nullptr, PaintBow},
    {"shield", PaintShield},        {"magic", PaintMagic},          {"none"}};

}  // namespace

// The dice are rolled before Text is called, even if the recipe names the part. Naming one part
// therefore leaves the rolls for later parts as they were.
const HeroPart& ReadBack(SpriteRecipe& recipe, Dice& dice) {
    return recipe.Choose(Backs, recipe.Text("back", dice.Pick(Backs).Name));
}

const HeroPart& ReadWeapon(SpriteRecipe& recipe, Dice& dice) {
    return recipe.Choose(Weapons, recipe.Text("weapon", dice.Pick(Weapons).Name));
}

}  // namespace Ostrel
