/*
 * Paints a hero's head, from a plain face to a robot or a skull, together with the hair, and picks
 * both from a recipe. Heads are built in layers: small helpers add face, eyes, mouth or glow,
 * later strokes cover earlier ones, and hats go over a finished PaintBare. Heads that leave room
 * for hair paint its front layer themselves and pass on its back layer through PaintHairBehind,
 * while closed heads do neither. The hero's Hair must be set before either layer is painted, as it
 * is followed without a check.
 */
#include "engine/art/subjects/Dice.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Hero.h"

namespace Ostrel {

namespace {

constexpr Color Bone = Color::Hex(0xF2E8D0);

// Spans Y = 14 to 59 and 21.5 to either side. Ears, masks and hats are placed by these numbers, so
// a change here moves the face out from under them.
Path FacePath() { return Path::Symmetric("M0 14 C14 14 21.5 22 21.5 36 C21.5 48 11 59 0 59"); }

// Gives the right eye alone, between about X = 4 and 16. Callers pair it themselves, which lets
// PaintHood reshape it around its own middle first.
Path EyePath(const Hero& hero) {
    return Path::Parse(hero.IsFierce ? "M4 41.5 L16 35.5 C16.5 44 8 45.5 4 41.5"
                                     : "M4.5 41.5 C5 35.5 12 34 15.8 36.5 C16.5 44.5 8 45.5 4.5 41.5");
}

void PaintEyes(Painter& painter, const Hero& hero) {
    const Path eyes = EyePath(hero).Paired();
    // Raised by half a unit, so that more of the line shows above the white than below it and
    // reads as an upper lid. The white must follow, as it covers the inner part of the line.
    painter.Outline(eyes.Moved({0, -0.5f}), Ink(), 1.5f);
    painter.Fill(eyes, White());
    // The iris is taller than the eye leaves room for, above all when fierce, so it is clipped to
    // the eye and the lids seem to cut it.
    painter.Within(eyes, [&] {
        // The eyes are placed one by one instead of paired because the highlight sits 1.3 to the
        // left in both: at X = -10.7 and 8.1. A mirrored pair would look lit from two sides.
        for (const float x : {-9.4f, 9.4f}) {
            const Path iris = Path::Ellipse({x, 39.6f}, {3.3f, 4.2f});
            painter.Fill(iris, Brush::Down(iris.Extent(), {Ink(), Darker(hero.Glow, 0.35f), hero.Glow}));
            painter.Fill(Path::Ellipse({x, 39.4f}, {1.6f, 2.2f}), Ink());
            painter.Fill(Path::Circle({x - 1.3f, 38.4f}, 1.1f), White());
        }
    });
}

// Builds light from the outside in: a soft halo, a rim in the full color, then a core that is
// nearly white. The core has to come last or the halo would tint it.
void PaintGlowing(Painter& painter, const Hero& hero, const Path& shape) {
    painter.Soft(shape, hero.Glow, 4);
    painter.Outline(shape, hero.Glow, 1.2f);
    painter.Fill(shape, Lighter(hero.Glow, 0.8f));
}

void PaintMouth(Painter& painter, const Hero& hero) {
    // Multiplying the skin by itself deepens its own hue, so the line suits any complexion better
    // than plain ink would.
    const Color line = Darker(hero.Skin * hero.Skin, 0.55f);
    painter.Line(Path::Parse("M0.6 45 L1.4 46.8 -0.4 47.2"), line.WithAlpha(0.5f), 0.8f);
    // A calm hero gets a single lopsided smile and is done. The teeth below are for fierce ones
    // only.
    if (!hero.IsFierce) return painter.Line(Path::Parse("M-4.5 51 Q1 54.5 5.5 50"), line, 1.3f);
    const Path teeth = Path::Parse("M-6 51 Q0 51.5 7 49 Q5 55 -1 54.5 Q-4.5 54 -6 51");
    painter.Outline(teeth, line, 1.6f);
    painter.Fill(teeth, White());
}

void PaintFace(Painter& painter, const Hero& hero) {
    PaintSolid(painter, Path::Ellipse({21.5f, 40}, {3.6f, 4.8f}).Paired(), hero.Skin, 1.5f);
    PaintSolid(painter, FacePath(), hero.Skin, 2.2f);
    PaintMouth(painter, hero);
}

// Serves as the Behind layer of heads that show hair. It looks the style up while painting, so one
// table entry works with whatever hair the hero has, including styles without a back layer.
void PaintHairBehind(Painter& painter, const Hero& hero) {
    if (hero.Hair->Behind) hero.Hair->Behind(painter, hero);
}

void PaintHair(Painter& painter, const Hero& hero) {
    if (hero.Hair->Front) hero.Hair->Front(painter, hero);
}

void PaintBare(Painter& painter, const Hero& hero) {
    PaintFace(painter, hero);
    PaintEyes(painter, hero);
    const Path brow = Path::Parse(hero.IsFierce ? "M3 38 L17.5 30 17 33 3.5 39.5"
                                                : "M4 34.5 Q10 30 17 31.5 Q10 32.5 4.4 36");
    // The outline has the color of the fill and only thickens the brow and softens its corners.
    painter.Outline(brow.Paired(), Darker(hero.HairColor, 0.5f), 1);
    painter.Fill(brow.Paired(), Darker(hero.HairColor, 0.5f));
    // Hair comes last, so that a fringe falls over the brows. Heads that build on this function
    // therefore put their hats over the hair.
    PaintHair(painter, hero);
}

// The mask lies between skin and eyes, so PaintBare cannot be reused here. There are no brows, as
// the mask covers their place.
void PaintMask(Painter& painter, const Hero& hero) {
    PaintFace(painter, hero);
    PaintSolid(painter, Path::Symmetric("M0 35.5 Q10 30 24 29.5 Q22 46 11 47.5 Q5 47.5 0 43"), hero.Suit,
               1.4f);
    PaintEyes(painter, hero);
    PaintHair(painter, hero);
}

void PaintVisor(Painter& painter, const Hero& hero) {
    PaintFace(painter, hero);
    const Path glass = Path::Symmetric("M0 34 L22.5 32.5 21 42 8 46 0 42.5").Rounded(2);
    // The glass stands in for the eyes, which are not painted at all. The glare is clipped to it
    // because its slanted bars run past the upper and lower edges.
    PaintSolid(painter, glass, hero.Glow, 2);
    painter.Within(glass, [&] {
        painter.Fill(Path::Parse("M-10 30 L-4 30 -12 48 -18 48 M-1 30 L1 30 -7 48 -9 48"), White(0.6f));
    });
    // Painted after the glass to cover its ends: the clips begin at X = 20, while the glass
    // reaches 22.5.
    PaintSolid(painter, Path::Box({20, 32, 6, 14}, 2.5f).Paired(), hero.Accent, 1.4f);
    PaintHair(painter, hero);
}

void PaintCrown(Painter& painter, const Hero& hero) {
    PaintBare(painter, hero);
    PaintSolid(painter, Path::Symmetric("M0 0 L6 13 13 5 15 15 23 10 19 24 Q10 20.5 0 20.5"),
               Color::Hex(0xFFC53D), 1.8f);
    PaintSolid(painter, Path::Regular(4, 3.6f).Moved({0, 14.5f}), hero.Suit, 1);
}

void PaintHelmet(Painter& painter, const Hero& hero) {
    // The wings come before the shell, which then hides their roots.
    PaintSolid(painter, Path::Parse("M21 40 Q34 32 35 12 Q30 19 27 19 L28 24 20 27").Paired(), hero.Accent,
               1.8f);
    PaintFace(painter, hero);
    PaintEyes(painter, hero);
    // The outline runs down the outside and back up along the opening, so eyes and mouth painted
    // before it stay visible between the cheek plates. Hair is left out, as the shell closes over
    // it.
    const Path shell = Path::Symmetric(
        "M0 10.5 C16 10.5 24.5 20 24.5 36 Q24.5 49 14 57 L14.5 47 Q19.5 42 18.5 32 L4 35 0 41");
    PaintSolid(painter, shell, hero.Suit, 2.6f);
    PaintSolid(painter, Path::Symmetric("M0 3 L4.5 13 3 28 0 34"), hero.Accent, 1.5f);
}

// The plume is first, so that the helmet covers its foot. No face is painted: the dark slit and
// the two lights in it are all there is to see.
void PaintKnight(Painter& painter, const Hero& hero) {
    PaintSolid(painter, Path::Parse("M-3 14 C-8 -4 18 -8 30 8 Q22 4 18 6 Q24 10 25 17 Q14 7 4 14"), hero.Suit,
               2);
    PaintSolid(painter, Path::Symmetric("M0 11 C15 11 23 20 23 35 L21 51 0 61"), Color::Hex(0xB9C4DE), 3);
    const Path slit = Path::Symmetric("M0 36.5 L19 32.5 18 42.5 4 45 3 56 0 57.5");
    painter.Outline(slit, hero.Accent, 2.4f);
    painter.Fill(slit, Ink());
    PaintGlowing(painter, hero, Path::Parse("M5 39.5 L15 37 14 40.5 6 42").Paired());
    PaintSolid(painter, Path::Symmetric("M0 9 L2.6 12 2 32 0 35"), hero.Accent, 1.2f);
}

void PaintHood(Painter& painter, const Hero& hero) {
    PaintSolid(painter, Path::Symmetric("M0 4 C14 9 27 22 27.5 42 Q27 56 0 65"), hero.Suit, 3);
    const Path opening = Path::Symmetric("M0 22 Q15 25 20 40 Q18 54 0 59.5");
    // The wide ink line under a narrower one in the accent color leaves a dark edge around the
    // trim. The fill then covers whatever of both lies inside the opening.
    painter.Outline(opening, Ink(), 4.6f);
    painter.Outline(opening, hero.Accent, 2.8f);
    painter.Fill(opening, Brush::Down(opening.Extent(), {Ink(), Ink(), Darker(hero.Suit, 0.7f)}));
    // Brings the middle of the eye near the origin, shrinks it there and moves it to its new
    // place, so that scaling does not drag it toward the top of the picture. The fierce corner at
    // 4, 41.5 becomes -6, 1.5, then -5.1, 1.05, and ends at 3.9, 42.05.
    PaintGlowing(painter, hero,
                 EyePath(hero).Moved({-10, -40}).Scaled({0.85f, 0.7f}).Moved({9, 41}).Paired());
}

void PaintRobot(Painter& painter, const Hero& hero) {
    // Antennas and ear pieces precede the skull, which covers their inner edges.
    PaintSolid(painter, Path::Parse("M22 34 L26 8 29 34").Paired(), hero.Accent, 1.2f);
    PaintSolid(painter, Path::Box({19, 29, 10, 18}, 4).Paired(), hero.Accent, 1.8f);
    PaintSolid(painter, Path::Symmetric("M0 13 L16 13 23 22 23 47 13 59 0 59").Rounded(5),
               Lighter(hero.Suit, 0.15f), 3);
    PaintSolid(painter, Path::Symmetric("M0 11 L6 11 4.5 23 0 26"), hero.Accent, 1.4f);
    painter.Fill(Path::Symmetric("M0 32 L19 29 19 44 0 46.5").Rounded(4), Ink());
    // The eye is the only part that shows the temper here: slanted when fierce, an upright rounded
    // box otherwise.
    const Path eye =
        hero.IsFierce ? Path::Parse("M4.5 38.5 L15.5 34 14.5 41 5 42") : Path::Box({6.5f, 34, 7, 8}, 3);
    PaintGlowing(painter, hero, eye.Paired());
    painter.Line(Path::Parse("M-6 51 L-6 55 M-2 51 L-2 55.5 M2 51 L2 55.5 M6 51 L6 55"), Ink(0.7f), 1.4f);
}

void PaintHorns(Painter& painter, const Hero& hero) {
    PaintBare(painter, hero);
    // The horns come after the hair and so seem to grow through it.
    PaintSolid(painter, Path::Parse("M10 19 Q23 15 22 -1 C35 10 30 25 17 27 Q11 25 10 19").Paired(), Bone, 2);
}

void PaintBeast(Painter& painter, const Hero& hero) {
    // Fur takes the hair color, and the chosen hair style itself is not painted.
    const Color fur = hero.HairColor;
    // The ears and their linings go before the head, whose outline then closes over their lower
    // ends.
    PaintSolid(painter, Path::Parse("M6 17 L23 1 Q27 14 21 29").Rounded(2).Paired(), fur, 2);
    painter.Fill(Path::Parse("M13 17 L21.5 8 Q23 15 20 22").Paired(), Darker(hero.Accent, 0.25f));
    PaintSolid(painter, Path::Symmetric("M0 14 C13 14 21 20 23 34 L29 42 23 44 26 50 Q12 60 0 60"), fur,
               2.6f);
    painter.Fill(Path::Symmetric("M0 39 Q3 45 11 48 Q12 58.5 0 59"), Lighter(fur, 0.65f));
    painter.Fill(Path::Symmetric("M0 15 L3.5 15 0 29") + Path::Parse("M7 15.5 L11 17 6.5 25").Paired(),
                 Darker(fur, 0.45f));
    PaintEyes(painter, hero);
    painter.Fill(Path::Symmetric("M0 45 L4 45 0 49.5").Rounded(1.2f), Ink());
    painter.Fill(Path::Parse("M3 53 L6.4 52.4 5 56.5").Paired(), White());
    painter.Line(Path::Parse("M0 49 Q1 55 7.5 51.5").Paired(), Ink(), 1.1f);
}

void PaintSkull(Painter& painter, const Hero& hero) {
    // The color is fixed, so skin and hair colors have no effect on a skull.
    PaintSolid(painter, Path::Symmetric("M0 13 C16 13 23 22 23 35 Q23 47 13 50 L11 59 0 60"), Bone, 2.6f);
    painter.Fill(
        Path::Parse("M3.5 38 L17.5 32 C20 46 5 47 3.5 38").Paired() + Path::Symmetric("M0 44 L2.6 49.5 0 49"),
        Ink());
    PaintGlowing(painter, hero, Path::Circle({11, 39.5f}, 1.8f).Paired());
    // One stroke draws both the gaps between the teeth and, as the last piece of the path, a crack
    // in the forehead.
    painter.Line(
        Path::Parse(
            "M-7 53.5 L-6.6 59 M-2.4 54 L-2.4 59.5 M2.4 54 L2.4 59.5 M7 53.5 L6.6 59 M7 14 L5 21 9 24"),
        Ink(0.7f), 1.1f);
}

void PaintBandit(Painter& painter, const Hero& hero) {
    // The whole face is painted even though the scarf, from about Y = 44 down, then hides the
    // mouth.
    PaintBare(painter, hero);
    const Path scarf = Path::Symmetric("M0 44 Q12 47 23 44 Q22 58 0 69");
    PaintSolid(painter, scarf, hero.Accent, 2);
    painter.Line(Path::Parse("M-14 51 Q0 57 14 51 M-8 58 Q0 62 8 58"), Ink(0.3f), 1);
}

void PaintCaptain(Painter& painter, const Hero& hero) {
    PaintBare(painter, hero);
    const Path hat = Path::Symmetric("M0 1 C16 1 19 17 37 17 Q31 33 0 26.5");
    PaintSolid(painter, hat, Darker(hero.Suit, 0.35f), 2.4f);
    painter.Line(Path::Parse("M0 3.4 C15 3.4 18 18.5 33.5 19").Paired(), hero.Accent, 2);
    painter.Fill(hero.Emblem.Scaled(15).Moved({0, 16}), Lighter(hero.Accent, 0.5f));
}

void PaintWizard(Painter& painter, const Hero& hero) {
    PaintBare(painter, hero);
    // Brim, cone and band go on in this order: the cone hides the middle of the brim, and the band
    // covers the seam between them. The tip bends to the right, so the cone cannot be built as a
    // symmetric shape.
    PaintSolid(painter, Path::Parse("M-35 26 Q0 10 35 26 Q18 33 0 29 Q-18 33 -35 26"),
               Darker(hero.Suit, 0.15f), 2);
    PaintSolid(painter, Path::Parse("M-19 22 Q-10 -4 6 -8 Q18 -8 25 2 Q16 -1 12 2 Q14 14 19 22 Q0 26 -19 22"),
               hero.Suit, 2.4f);
    PaintSolid(painter, Path::Parse("M-19 22 L-17 16.5 Q0 20.5 16.5 16.5 L19 22 Q0 26.5 -19 22"), hero.Accent,
               1);
}

void PaintHardHat(Painter& painter, const Hero& hero) {
    PaintBare(painter, hero);
    PaintSolid(painter, Path::Symmetric("M0 6 C15 6 24 14 24.5 28 L0 28"), hero.Accent, 2.4f);
    PaintSolid(painter, Path::Box({-28, 25, 56, 5}, 2.5f), hero.Accent, 1.4f);
    // A housing of radius 6.5 under a lamp of 3.8 leaves a metal ring around the light.
    PaintSolid(painter, Path::Circle({0, 17}, 6.5f), Color::Hex(0x6D7599), 1.2f);
    PaintGlowing(painter, hero, Path::Circle({0, 17}, 3.8f));
}

void PaintGolem(Painter& painter, const Hero& hero) {
    // The outline is uneven on purpose of shape, with no mirrored half, and takes the skin color
    // for its stone. The hair color goes to the cap at the end instead of to a hair style.
    PaintSolid(painter, Path::Parse("M-15 14 L6 11 20 17 25 36 20 54 7 61 -14 59 -24 46 -23 25").Rounded(3),
               hero.Skin, 3);
    painter.Line(Path::Parse("M-10 52 L-3 50.5 4 52.5 11 50.5 M23 44 L17 46 16 51 M-22 45 L-17 47"),
                 Ink(0.7f), 1.3f);
    painter.Fill(Path::Parse("M3 36 L19 34 17 44 5 44").Paired(), Ink());
    PaintGlowing(painter, hero, Path::Box({7, 38, 7, 3.6f}, 1.5f).Paired());
    // Painted after the lights, so that the ridge overlaps the tops of the sockets and gives a
    // frown.
    PaintSolid(painter, Path::Symmetric("M0 31 L21 27 22 34 0 38"), Lighter(hero.Skin, 0.15f), 1.6f);
    PaintSolid(
        painter,
        Path::Parse("M-24 25 Q-22 8 4 8 Q20 9 22 20 Q17 25 13 19 Q7 27 2 20 Q-5 25 -9 20 Q-16 29 -24 25"),
        hero.HairColor, 1.8f);
}

// The two layers of an entry belong together: PaintHairBehind is given exactly to heads whose
// front function paints the front hair. An entry with only one of the two would show a ponytail
// without a fringe, or the reverse.
constexpr HeroPart Heads[] = {{"bandit", PaintBandit, PaintHairBehind},
                              {"captain", PaintCaptain, PaintHairBehind},
                              {"wizard", PaintWizard, PaintHairBehind},
                              {"hardhat", PaintHardHat, PaintHairBehind},
                              {"golem", PaintGolem},
                              {"bare", PaintBare, PaintHairBehind},
                              {"mask", PaintMask, PaintHairBehind},
                              {"visor", PaintVisor, PaintHairBehind},
                              {"crown", PaintCrown, PaintHairBehind},
                              {"horns", PaintHorns, PaintHairBehind},
                              {"helmet", PaintHelmet},
                              {"knight", PaintKnight},
                              {"hood", PaintHood},
                              {"robot", PaintRobot},
                              {"beast", PaintBeast},
                              {"skull", PaintSkull}};

// Shared by the front layers of the hair styles. The shine has a fixed place near Y = 14 to 20 on
// the left and is clipped to the outline, so a style that leaves that area bare loses it.
void PaintLocks(Painter& painter, const Hero& hero, std::string_view outline) {
    const Path hair = Path::Parse(outline);
    PaintSolid(painter, hair, hero.HairColor, 2.2f);
    painter.Within(hair, [&] {
        painter.Line(Path::Parse("M-16 20 Q-11 14.5 -3 14.5 M2 14.7 L5 15.2"), White(0.35f), 1.8f);
    });
}

// The front of both long hair and ponytail, which differ only in what hangs behind.
void PaintParted(Painter& painter, const Hero& hero) {
    PaintLocks(painter, hero,
               "M-22 48 C-31 22 -18 8 0 9 C18 8 31 22 22 48 Q21 30 7 21 Q-1 31 -18 32 Q-20 38 -22 48");
}

// The lambdas capture nothing, which is what lets them convert to the plain function pointers of
// HeroPart. Whatever they need has to come from the hero.
constexpr HeroPart Hairs[] = {
    {"short",
     [](Painter& painter, const Hero& hero) {
         PaintLocks(painter, hero,
                    "M-21 37 C-28 22 -21 12 -11 10 Q4 2 21 7 L17 11 Q28 18 21 37 L18 26 Q8 29 -2 24 L-1 29 "
                    "Q-10 28 -16 24 Q-19 29 -21 37");
     }},
    {"spiky",
     [](Painter& painter, const Hero& hero) {
         // Adjoining literals form one string, and the first break falls inside a point: 21 ends
         // one line and 37 begins the next. The blank before the quote keeps them from running
         // together as 2137.
         PaintLocks(painter, hero,
                    "M-21 37 L-29 23 -23 22 -27 9 -16 12 -14 0 -5 8 3 -3 8 8 19 1 18 13 29 12 23 22 29 25 21 "
                    "37 17 25 11 29 7 23 0 30 -5 23 -12 29 -17 25");
     }},
    {"long", PaintParted,
     [](Painter& painter, const Hero& hero) {
         const Path mane = Path::Symmetric("M0 12 C30 10 27 42 33 62 Q33 72 25 77 L24 70 Q14 76 0 74");
         // Darker than the locks in front, so that the mane seems to lie further back.
         PaintSolid(painter, mane, Darker(hero.HairColor, 0.18f), 2.6f);
     }},
    {"ponytail", PaintParted,
     [](Painter& painter, const Hero& hero) {
         PaintSolid(painter, Path::Parse("M10 14 C18 -4 42 4 37 30 Q35 46 42 56 C24 54 26 34 22 22"),
                    hero.HairColor, 2.4f);
         // The tie follows the tail to cover its root.
         PaintSolid(painter, Path::Circle({17, 13}, 4.5f), hero.Accent, 1.4f);
     }},
    {"curly",
     [](Painter& painter, const Hero& hero) {
         PaintLocks(painter, hero,
                    "M-21 36 C-30 20 -16 8 0 9 C16 8 30 20 21 36 Q20 28 15 26 Q10 29 6 25 Q0 29 -6 25 Q-10 "
                    "29 -15 26 Q-20 28 -21 36");
     },
     [](Painter& painter, const Hero& hero) {
         // A star of eleven points between radii 33 and 27, rounded until the points turn into
         // curls.
         PaintSolid(painter, Path::Star(11, 33, 27).Rounded(6).Moved({0, 28}), Darker(hero.HairColor, 0.1f),
                    2.6f);
     }},
    {"flame",
     [](Painter& painter, const Hero& hero) {
         // The glow belongs to the front layer and reaches down to Y = 42, so it also lights the
         // face painted before it.
         painter.Glow({0, 14}, 28, hero.HairColor.WithAlpha(0.6f));
         PaintLocks(painter, hero,
                    "M-21 36 Q-30 22 -23 8 Q-20 14 -16 14 Q-17 3 -8 -3 Q-8 5 -3 7 Q0 -3 10 -8 Q8 3 14 10 Q19 "
                    "8 21 2 Q31 20 21 36 Q17 23 8 24 L0 29 -8 24 Q-17 23 -21 36");
     }},
    {"none"}};

}  // namespace

// Rolls the dice whether or not the recipe names a head, as the other readers do. The tables live
// as long as the program, so a hero may keep pointers to their entries.
const HeroPart& ReadHead(SpriteRecipe& recipe, Dice& dice) {
    return recipe.Choose(Heads, recipe.Text("head", dice.Pick(Heads).Name));
}

const HeroPart& ReadHair(SpriteRecipe& recipe, Dice& dice) {
    return recipe.Choose(Hairs, recipe.Text("hair", dice.Pick(Hairs).Name));
}

}  // namespace Ostrel
