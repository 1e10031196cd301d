/*
 * Reads a hero from a recipe and paints it as a whole figure, as a framed bust or within a cut
 * stone. Hero::Read settles the colours, the build and the parts, and asks the Dice for what the
 * recipe leaves open. Hero::Paint lays the parts over each other from back to front, or leaves it
 * all to the build's own function. The three Design functions share both steps and differ in view
 * and surroundings; portrait and shard go through PaintBust and drop the weapon.
 */
#include "engine/art/subjects/Hero.h"

#include "engine/art/painting/Glyphs.h"
#include "engine/art/subjects/Dice.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"

namespace Ostrel {

namespace {

// The last two rows have a function that paints all of them, and a focus that moves portraits down
// to what is worth seeing. The barricade's waist of 28 still counts, as it widens the shadow in
// DesignFigure to 28 + 22 = 50.
constexpr HeroBuild Builds[] = {{"slim", 14, 9, 4.4f},
                                {"strong", 18, 11, 5.4f},
                                {"giant", 25, 16, 7.4f},
                                {"drone", 0, 0, 0, PaintDrone, 42},
                                {"barricade", 0, 28, 0, PaintBarricade, 60}};
// Chance picks from these alone, so a drone or a barricade has to be named in the recipe. Each
// name must be a row of Builds.
constexpr std::string_view HumanBuilds[] = {"slim", "strong", "giant"};

// Dice::Pick takes a remainder by the number of rows, so a new row changes the look of existing
// heroes: a draw of 12 gives row 2 of 5 but row 0 of 6.
constexpr Color Skins[] = {Color::Hex(0xFFD9B8), Color::Hex(0xF2BC90), Color::Hex(0xD9996A),
                           Color::Hex(0xA86B45), Color::Hex(0x7D4E34)};
constexpr Color HairColors[] = {Color::Hex(0x33304F), Color::Hex(0x70422B), Color::Hex(0xF5C95C),
                                Color::Hex(0xE0602F), Color::Hex(0xE3E8F5)};

// Has no layers, and Hero::Paint skips those that are missing. It is static, so heroes can point
// to it for as long as they like.
constexpr HeroPart Unarmed;
constexpr float PortraitSide = 88;

void PaintLegs(Painter& painter, const Hero& hero) {
    const float waist = hero.Build->Waist;
    const float limbs = hero.Build->Limbs;
    const Vector2 knee{waist + 1, 114};
    // The boot reaches 6 below the ankle, which puts the sole at Y = 139. DesignFigure has its
    // shadow and pivot there, so move them together.
    const Vector2 ankle{waist + 4, 133};
    for (const float side : {-1.f, 1.f}) {
        const auto paint = [&](const Path& part, Color color) {
            // Parts are drawn for the right leg, and a scale of -1 mirrors them for the left.
            PaintSolid(painter, part.Scaled({side, 1}), color, 2);
        };
        paint(Path::Capsule({waist * 0.48f, 97}, limbs + 1.6f, knee, limbs + 0.4f), Darker(hero.Suit, 0.3f));
        // Stronger limbs widen the boot but don't make it higher, so the sole stays on the ground.
        const Path boot = Path::Parse("M-6.5 -18 L-1.5 -21.5 4.5 -19.5 5 -3 Q11.5 0 11 6 L-5 6 -4.5 -4");
        paint(boot.Scaled({limbs / 5, 1}).Rounded(1.5f).Moved(ankle), hero.Accent);
    }
}

void PaintTorso(Painter& painter, const Hero& hero) {
    const float shoulders = hero.Build->Shoulders;
    const float waist = hero.Build->Waist;
    // The corners run from the neck down the right side and back up the left one, with the same
    // measures negated. A slim hero narrows from 15 at the shoulders to 9 at the waist, on either
    // side.
    const Path torso({{-6, 56},
                      {6, 56},
                      {shoulders + 1, 61},
                      {shoulders - 1, 76},
                      {waist, 88},
                      {waist + 1.5f, 98},
                      {0, 104},
                      {-waist - 1.5f, 98},
                      {-waist, 88},
                      {1 - shoulders, 76},
                      {-shoulders - 1, 61}});
    PaintSolid(painter, torso.Rounded(5), hero.Suit, 3);
    painter.Within(torso.Rounded(5), [&] {
        painter.Fill(Path({{shoulders + 2, 68}, {waist * 0.55f, 82}, {waist * 0.45f, 92}, {30, 92}}).Paired(),
                     Ink(0.3f));
        painter.Fill(Path::Ellipse({0, 58}, {13, 6}), Ink(0.35f));
    });
    PaintSolid(painter, Path::Box({-waist - 1.5f, 88.5f, 2 * waist + 3, 5.5f}, 2), hero.Accent, 1.4f);
    PaintSolid(painter, Path::Regular(6, 4.6f).Moved({0, 91.2f}), Lighter(hero.Accent, 0.45f), 1.2f);

    // The disc on the chest grows with the shoulders: 5.2 + 14 * 0.2 = 8 for slim, 10.2 for giant.
    const float radius = 5.2f + shoulders * 0.2f;
    const Vector2 chest{0, 74};
    PaintSolid(painter, Path::Circle(chest, radius), hero.Accent, 1.2f);
    painter.Fill(Path::Circle(chest, radius - 1.3f), Darker(hero.Suit, 0.7f));
    painter.Glow(chest, radius + 2, hero.Glow.WithAlpha(0.5f));
    painter.Fill(hero.Emblem.Scaled(radius * 1.45f).Moved(chest), Lighter(hero.Glow, 0.7f));
}

/// The side is -1 for the arm on the left.
void PaintArm(Painter& painter, const Hero& hero, float side, Vector2 elbow, Vector2 fist) {
    const float shoulders = hero.Build->Shoulders;
    const float limbs = hero.Build->Limbs;
    const Vector2 shoulder{side * (shoulders + 1), 66};
    PaintSolid(painter, Path::Capsule(shoulder, limbs + 0.4f, elbow, limbs - 0.4f), hero.Suit, 2);
    PaintSolid(painter, Path::Capsule(elbow, limbs - 0.3f, fist, limbs - 0.6f), hero.Suit, 2);
    // The glove starts at 0.45 of the way from elbow to fist and is slightly thicker there than
    // the sleeve, so it covers it.
    PaintSolid(painter, Path::Capsule(Lerp(elbow, fist, 0.45f), limbs + 0.5f, fist, limbs - 0.6f),
               hero.Accent, 1.6f);
    // Drawn for the right shoulder; the sign of the side mirrors it. It keeps its drawn size at
    // limbs of 4.8.
    const Path pad =
        Path::Parse("M-6 -4 Q4 -10 10 0 L11 4.5 Q2 5 -6 -4").Scaled({side * limbs / 4.8f, limbs / 4.8f});
    PaintSolid(painter, pad.Moved(shoulder - Vector2{0, 1}), hero.Accent, 1.8f);
}

// Separate from PaintArm, because Hero::Paint puts other layers between an arm and its fist.
void PaintFist(Painter& painter, const Hero& hero, Vector2 fist) {
    const float size = 2 * hero.Build->Limbs + 1.5f;
    PaintSolid(painter, Path::Box(Rect::Around(fist, {size, size}), size * 0.42f), Lighter(hero.Accent, 0.1f),
               1.8f);
}

void PaintBust(Painter& painter, const Hero& hero, const Path& frame, Color background) {
    const Vector2 face{0, 39 + hero.Build->Focus};
    // The alpha of the background carries over to the rays and the glow, so a transparent
    // background stays without them.
    const auto light = [&](float share, float alpha) {
        return Lighter(background, share).WithAlpha(background.A * alpha);
    };
    painter.Within(frame, [&] {
        painter.Fill(Brush::Down(painter.View(), {Darker(background, 0.3f), Darker(background, 0.66f)}));
        PaintRays(painter, face, painter.View().Size().Length() * 0.6f, light(0.4f, 0.4f));
        painter.Glow(face, 64, light(0.45f, 1));
        hero.Paint(painter);
    });
}

}  // namespace

Hero Hero::Read(SpriteRecipe& recipe) {
    // The first colour is the suit and must be there. A missing second one becomes a lighter suit
    // colour, a missing third one the accent.
    const auto colors = recipe.Colors("colors", {Color::Hex(0x3D6BF0), Color::Hex(0xFFC53D)});
    const std::string_view emblem = recipe.Text("emblem", "star");
    // Without a seed, the emblem and the suit colour decide, so the same recipe gives the same
    // hero. The joined string lives until the end of this statement, which is enough, as Dice
    // reads it in its constructor alone.
    Dice dice(recipe.Text("seed", std::string(emblem) + colors.front().ToHexRgb()));
    struct Mood {
        std::string_view Name;
    };
    static constexpr Mood moods[] = {{"brave"}, {"fierce"}};
    const Color accent = colors.size() > 1 ? colors[1] : Lighter(colors[0], 0.6f);
    // Braced initialisers run in the order written, so the dice are drawn for skin, hair colour,
    // build and then the parts. The first three are drawn even if the recipe names the value, so
    // naming one doesn't shift the later draws. A new draw in between would change existing
    // heroes.
    return {.Suit = colors[0],
            .Accent = accent,
            .Skin = recipe.OneColor("skin", dice.Pick(Skins)),
            .HairColor = recipe.OneColor("hairColor", dice.Pick(HairColors)),
            .Glow = colors.size() > 2 ? colors[2] : accent,
            .Emblem = IconPath(emblem),
            .IsFierce = recipe.Choose(moods, recipe.Text("mood", "brave")).Name == "fierce",
            .Build = &recipe.Choose(Builds, recipe.Text("build", dice.Pick(HumanBuilds))),
            .Head = &ReadHead(recipe, dice),
            .Hair = &ReadHair(recipe, dice),
            .Back = &ReadBack(recipe, dice),
            .Weapon = &ReadWeapon(recipe, dice)};
}

void Hero::Paint(Painter& painter) const {
    // Such a build has none of the layers below, and its measures may be zero.
    if (Build->Whole) return Build->Whole(painter, *this);
    const auto paint = [&](HeroPart::Layer layer) {
        if (layer) layer(painter, *this);
    };
    const float shoulders = Build->Shoulders;
    const Vector2 otherFist{shoulders + 8, 95};

    paint(Back->Behind);
    paint(Head->Behind);
    PaintLegs(painter, *this);
    // The arm on the left of the picture leads to the weapon's fist. Both arms come before the
    // torso, which covers their inner edges.
    PaintArm(painter, *this, -1, {-shoulders - 6, 81}, Fist());
    PaintArm(painter, *this, 1, {shoulders + 9, 80}, otherFist);
    PaintTorso(painter, *this);
    PaintFist(painter, *this, otherFist);
    paint(Head->Front);
    // The fist goes between the two layers of the weapon, so that the hand seems to close around
    // it.
    paint(Weapon->Behind);
    PaintFist(painter, *this, Fist());
    paint(Weapon->Front);
}

Artwork DesignFigure(SpriteRecipe& recipe) {
    constexpr Rect view{-72, -14, 144, 162};
    // The view ends at Y = 148, 9 below the soles, so the pivot is at 9 / 162 = 0.056 of the
    // height. At 4 pixels for each unit of the view, 64 of them make one unit of the game.
    return {.Size = view.Size() * 4,
            .View = view,
            .Settings = {.Pivot = {0.5f, (view.YMax() - 139) / view.Height}, .PixelsPerUnit = 4 * 64},
            .Paint = [hero = Hero::Read(recipe)](Painter& painter) {
                painter.Soft(Path::Ellipse({0, 139}, {hero.Build->Waist + 22, 4.5f}), Ink(0.55f), 3);
                hero.Paint(painter);
            }};
}

Artwork DesignPortrait(SpriteRecipe& recipe) {
    Hero hero = Hero::Read(recipe);
    // Taken away after reading, so the dice fall as they do for the whole figure and the portrait
    // shows the same hero.
    hero.Weapon = &Unarmed;
    const Color background = recipe.OneColor("background", hero.Suit);
    const float radius = recipe.Number("radius", 0, 0, 50);

    // A higher picture shows more of the body, a wider one more beside it.
    const Vector2 size = recipe.Pair("size", {320, 320}, 1, 4096);
    // The shorter side shows 88 units and the longer one more: 320 by 640 pixels see 88 by 176.
    const Vector2 seen = size * (PortraitSide / std::min(size.X, size.Y));
    // A higher view moves down by 0.3 of what it gains. For 176 that is 26.4, so 17.6 more shows
    // above and 70.4 more below.
    const Rect view = Rect::Around({0, 42 + hero.Build->Focus + (seen.Y - PortraitSide) * 0.3f}, seen);
    // The radius is a percentage of the shorter side, so 50 gives 44 and turns a square into a
    // circle.
    const Path frame = Path::Box(view, radius * PortraitSide / 100);
    return {.Size = size, .View = view, .Paint = [=](Painter& painter) {
                PaintBust(painter, hero, frame, background);
            }};
}

Artwork DesignShard(SpriteRecipe& recipe) {
    Hero hero = Hero::Read(recipe);
    hero.Weapon = hero.Back = &Unarmed;
    const Color color = recipe.OneColor("background", hero.Suit);
    const Vector2 center{0, 38 + hero.Build->Focus};
    return {.Size = {256, 256}, .View = Rect::Around(center, {100, 100}), .Paint = [=](Painter& painter) {
                const Path outline = Path::Parse("M4 -47 L40 -28 44 20 -4 47 -41 27 -44 -21");
                // The window covers the stone's flat top, which takes 0.54 of the outline, and
                // leaves the outer part of the facets as a frame. It must be painted after the
                // stone.
                const Path window = outline.Scaled(0.84f).Moved(center);
                PaintCut(painter, outline.Moved(center), Lighter(color, 0.15f));
                PaintBust(painter, hero, window, color);
                painter.Outline(window, White(0.7f), 1.4f);
                PaintSparkle(painter, center + Vector2{-36, -20}, 9);
            }};
}

}  // namespace Ostrel
