/*
 * Turns a recipe into a picture of a building. DesignBuilding picks a row of the Buildings table
 * by the recipe's word, reads two colours and a mark, and returns an Artwork whose paint function
 * joins them with the painter in a Site and hands that to the row's function. These functions
 * stack Site's walls, roofs, openings and signs. Nothing sorts the parts: a later call covers an
 * earlier one, so the order of calls is the order of depth. Y grows downwards, so what stands
 * above the ground has a negative Y.
 */
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"

// A building stands on Y = 0, with its middle at X = 0.

namespace Ostrel {

namespace {

constexpr Color Candle = Color::Hex(0xFFDD8A);
constexpr Color Brass = Color::Hex(0xFFC53D);

/// The parts that all buildings are put together from.
struct Site {
    // The painter and the mark are held by reference, so a Site must not outlive them.
    // DesignBuilding makes one for the length of a single Paint call.
    Painter& Canvas;
    Color Walls;
    Color Roofs;
    const Path& Mark;

    // Places a part by the middle of its foot instead of a corner: Standing(0, 0, 60, 40) covers X
    // from -30 to 30 and Y from -40 to 0.
    static Rect Standing(float x, float foot, float width, float height) {
        return {x - width / 2, foot - height, width, height};
    }
    // The right half is drawn 0.5 wide and 1 high, so the mirrored whole fills a unit box and
    // scaling by the box's size makes it fit. Its top middle is at the origin, hence the move to
    // the middle of the box's upper edge.
    static Path Arch(const Rect& box) {
        return Path::Symmetric("M0 0 Q0.5 0 0.5 0.4 L0.5 1 0 1")
            .Scaled(box.Size())
            .Moved({box.Center().X, box.Y});
    }

    void Wall(const Path& shape, float shade = 0) const {
        PaintSolid(Canvas, shape, Darker(Walls, shade), 2);
        const Rect extent = shape.Extent();
        Canvas.Within(shape, [&] {
            // The gradient runs from left to right, as both of its ends have the same Y: lit on
            // the left, shaded on the right.
            Canvas.Fill(Path::Box(extent), Brush::Linear(extent.Min(), {extent.XMax(), extent.Y},
                                                         {White(0.1f), Ink(0), Ink(0.3f)}));
            Path bricks;
            // One brick for each 130 square units keeps the density equal on small and large
            // walls. A wall of 60 by 40 has 2400 / 130 = 18.5, so it gets 19 bricks. The extent is
            // what counts, and bricks outside the shape are clipped.
            for (int i = 0; i < extent.Width * extent.Height / 130; ++i) {
                // Fixed steps wrapped into 0 to 1 scatter the bricks without chance, so a wall
                // looks the same each time. The first three lie at (0.1, 0.2), (0.855, 0.77) and
                // (0.61, 0.34) of the extent.
                const Vector2 place =
                    extent.PointAt({Repeat(i * 0.755f + 0.1f, 1), Repeat(i * 0.57f + 0.2f, 1)});
                bricks = std::move(bricks) + Path::Box(Rect::Around(place, {5, 2.2f}), 0.7f);
            }
            Canvas.Fill(bricks, Ink(0.12f));
        });
    }
    void Block(float x, float foot, float width, float height, float shade = 0) const {
        Wall(Path::Box(Standing(x, foot, width, height), 0.8f), shade);
    }
    // The foot is the lower edge. With a foot of -38 the ledge covers Y from -41.6 to -38 and so
    // hides the top of a wall that ends at -40.
    void Ledge(float x, float foot, float width) const {
        PaintSolid(Canvas, Path::Box(Standing(x, foot, width, 3.6f), 1), Lighter(Walls, 0.35f), 1.2f);
    }
    // The half outline reaches from X = 0 to 1 and from Y = -1 at the peak to 0 at the eaves, so
    // it is scaled by half the width but the full height. A hip 74 wide and 24 high on -38 spans X
    // from -37 to 37 and Y from -62 to -38.
    void Roof(std::string_view half, float x, float foot, float width, float height) const {
        PaintSolid(Canvas, Path::Symmetric(half).Scaled({width / 2, height}).Moved({x, foot}), Roofs, 2.4f);
    }
    // The underside sags by 0.06 of the height in the middle, which is 1.5 below the foot for a
    // height of 25.
    void Spire(float x, float foot, float width, float height) const {
        Roof("M0 -1 Q0.35 -0.3 1 0 Q0.5 0.06 0 0.06", x, foot, width, height);
    }
    void Dome(float x, float foot, float width, float height) const {
        Roof("M0 -1 C0.6 -1 1 -0.6 1 0 L0 0", x, foot, width, height);
    }
    void Hip(float x, float foot, float width, float height) const {
        Roof("M0 -1 L0.66 -1 1 0 0 0", x, foot, width, height);
    }

    // The glow goes first, so that it lies on the wall around the opening while the opening keeps
    // its own colours.
    void Opening(const Rect& box) const {
        Canvas.Glow(box.Center(), box.Height * 1.1f, Candle.WithAlpha(0.4f));
        Canvas.Outline(Arch(box), Darker(Walls, 0.75f), 1.6f);
        Canvas.Fill(Arch(box), Brush::Down(box, {Lighter(Candle, 0.5f), Candle, Color::Hex(0xFF9E3D)}));
    }
    void Window(float x, float foot) const { Opening(Standing(x, foot, 5.5f, 9)); }
    // The frame stands on the same foot and is 5 wider and 3 higher than the opening, which leaves
    // 2.5 at each side and 3 at the top.
    void Door(float width, float height) const {
        PaintSolid(Canvas, Arch(Standing(0, 0, width + 5, height + 3)), Lighter(Walls, 0.35f), 1.2f);
        Opening(Standing(0, 0, width, height));
    }
    // The cloth flies to the right from the top of a pole 14 high. Painted before a roof, the pole
    // may start a little below the peak, which then hides its foot.
    void Flag(float x, float foot) const {
        Canvas.Line(Path({{x, foot}, {x, foot - 14}}), Darker(Walls, 0.7f), 1.2f);
        PaintSolid(Canvas, Path::Parse("M0 0 Q5 -2 13 3 Q6 4 0 7").Moved({x, foot - 14}), Brass, 0.6f);
    }
    // The mark comes in a box of 1 by 1, where an icon takes up to 0.86. At a radius of 11 that is
    // 0.86 * 14.3 = 12.3, on a dark plate 18 wide.
    void Sign(Vector2 center, float radius) const {
        Canvas.Glow(center, radius * 2, Lighter(Roofs, 0.4f).WithAlpha(0.6f));
        PaintSolid(Canvas, Path::Circle(center, radius), Brass, 1.4f);
        Canvas.Fill(Path::Circle(center, radius * 0.82f), Darker(Roofs, 0.5f));
        PaintRaised(Canvas, Mark.Scaled(radius * 1.3f).Moved(center), White(), 0.6f);
    }
    void Battlements(float x, float foot, float width) const {
        Path::Contour top{{x + width / 2, foot}, {x - width / 2, foot}};
        // The number of steps is odd, so the row begins and ends with a high one. A width of 56
        // gives 2 * 6 + 1 = 13 steps, 7 high and 6 low.
        const int steps = 2 * static_cast<int>(width / 9) + 1;
        for (int i = 0; i < steps; ++i) {
            // Both ends of a step get the same height, which makes the jumps between steps
            // upright.
            for (const int side : {0, 1})
                top.push_back({x - width / 2 + width * (i + side) / steps, foot - (i % 2 == 0 ? 9 : 5)});
        }
        PaintSolid(Canvas, Path(top), Lighter(Walls, 0.2f), 1.4f);
    }
};

void PaintHouse(const Site& site) {
    // The chimney comes first, so the roof covers its lower part. It reaches up to -72 and the hip
    // roof to -62, so 10 units stick out.
    site.Block(19, -50, 9, 22, 0.25f);
    site.Block(0, 0, 60, 40);
    site.Hip(0, -38, 74, 24);
    site.Wall(Path::Symmetric("M0 -68 L15 -52 15 0 0 0"));
    PaintSolid(site.Canvas, Path::Symmetric("M0 -75 L21 -52 17 -48.5 0 -67"), site.Roofs, 1.6f);
    for (const float x : {-22.5f, 22.5f})
        site.Window(x, -15);
    site.Door(13, 20);
    site.Sign({0, -43}, 11);
}

void PaintShop(const Site& site) {
    site.Block(0, 0, 70, 54);
    site.Hip(0, -52, 80, 13);
    for (const float x : {-22.f, 22.f})
        site.Opening(Site::Standing(x, -8, 15, 17));
    site.Door(14, 23);
    // Eight stripes, 9 wide at the top and 10.5 below, make an awning that widens from 72 to 84.
    // For odd negative numbers the remainder is -1, not 0, so the colours alternate across the
    // middle too.
    for (int i = -4; i < 4; ++i) {
        const float left = static_cast<float>(i);
        Path stripe({{left * 9, -42}, {left * 9 + 9, -42}, {left * 10.5f + 10.5f, -30}});
        stripe.CurveTo({left * 10.5f + 5.25f, -21}, {left * 10.5f, -30});
        PaintSolid(site.Canvas, stripe, i % 2 == 0 ? site.Roofs : Color::Hex(0xFFF3DC), 0.8f);
    }
    site.Sign({0, -61}, 14);
}

void PaintHall(const Site& site) {
    site.Flag(0, -82);
    site.Dome(0, -58, 46, 26);
    site.Block(0, 0, 74, 44, 0.4f);
    site.Door(13, 24);
    for (const float x : {-34.f, -17.f, 17.f, 34.f})
        PaintSolid(site.Canvas, Path::Box(Site::Standing(x, 0, 7, 42)), Lighter(site.Walls, 0.25f), 1.6f);
    site.Wall(Path::Symmetric("M0 -66 L43 -44 0 -44"));
    // Covers the joint between the columns, which end at -42, and the gable, which starts at -44:
    // the ledge spans -44.6 to -41.
    site.Ledge(0, -41, 88);
    site.Ledge(0, 1, 88);
    site.Sign({0, -53}, 11);
}

void PaintCastle(const Site& site) {
    site.Flag(0, -90);
    site.Block(0, -30, 30, 38, 0.15f);
    site.Spire(0, -68, 40, 25);
    site.Block(0, 0, 56, 34);
    site.Battlements(0, -31, 56);
    // The side towers come after the wall and its battlements and cover their ends: the wall ends
    // at 28, within the tower's 23.5 to 42.5.
    for (const float x : {-33.f, 33.f}) {
        site.Block(x, 0, 19, 52);
        site.Spire(x, -52, 27, 24);
        site.Window(x, -32);
    }
    site.Door(17, 22);
    site.Sign({0, -52}, 11);
}

void PaintArena(const Site& site) {
    for (const float x : {-36.f, 32.f})
        site.Flag(x, -50);
    site.Canvas.Glow({0, -56}, 40, Lighter(site.Roofs, 0.3f).WithAlpha(0.7f));
    site.Block(0, -26, 78, 24, 0.12f);
    site.Ledge(0, -48, 83);
    site.Block(0, 0, 90, 27);
    site.Ledge(0, -25, 94);
    for (const float x : {-36.f, -22.f, 22.f, 36.f}) {
        site.Opening(Site::Standing(x, -4, 8, 15));
        // The upper storey is 78 wide and the lower one 90, so its windows move inwards by about
        // the same share.
        site.Window(x * 0.86f, -33);
    }
    site.Door(16, 20);
    PaintSolid(site.Canvas, Path::Symmetric("M0 -58 L12 -58 12 -28 0 -34"), site.Roofs, 1.6f);
    site.Sign({0, -55}, 14);
}

void PaintTower(const Site& site) {
    const Vector2 light{0, -80};
    PaintRays(site.Canvas, light, 28, Candle.WithAlpha(0.7f), 8);
    const Path shaft = Path::Symmetric("M0 -70 L13 -70 21 0 0 0");
    site.Wall(shaft);
    // The slanted bands reach from -30 to 30, beyond the shaft, and are clipped to it. They let a
    // little of the bricks show through.
    site.Canvas.Within(shaft, [&] {
        site.Canvas.Fill(Path::Parse("M-30 -54 L30 -66 30 -54 -30 -42 M-30 -26 L30 -38 30 -26 -30 -14"),
                         site.Roofs.WithAlpha(0.85f));
    });
    // The middle of this opening is at -80, where the rays start. The ledge and the spire are
    // painted afterwards and cover its lower and upper ends.
    site.Opening(Site::Standing(0, -71, 17, 18));
    site.Ledge(0, -68, 34);
    site.Spire(0, -85, 30, 18);
    site.Door(12, 17);
    site.Sign({0, -44}, 11);
}

void PaintFactory(const Site& site) {
    // The chimney further right is lower: its top is at x - 102, so -80 for 22 and -67 for 35. The
    // ledge and the smoke follow from x as well, and must change along with the height.
    for (const float x : {22.f, 35.f}) {
        site.Canvas.Soft(Path::Ellipse({x + 4, -112 + x * 0.8f}, {7, 6}), White(0.35f), 4);
        site.Block(x, -30, 9, 72 - x, 0.2f);
        site.Ledge(x, -100 + x, 12);
    }
    PaintSolid(site.Canvas, Path::Parse("M-43 -40 L-43 -60 -22 -46 -22 -60 0 -46 0 -60 22 -40"), site.Roofs,
               2.2f);
    site.Block(0, 0, 86, 40);
    site.Ledge(0, -38, 90);
    for (const float x : {-34.f, -22.f, 22.f, 34.f})
        site.Window(x, -16);
    site.Door(17, 18);
    site.Sign({0, -37}, 11);
}

void PaintPortal(const Site& site) {
    const Vector2 center{0, -42};
    const Color light = Lighter(site.Roofs, 0.3f);
    site.Canvas.Glow(center, 52, light);
    site.Canvas.Fill(Path::Circle(center, 29),
                     Brush::Radial(center, 29, {White(), light, Darker(site.Roofs, 0.4f)}));
    PaintRays(site.Canvas, center, 29, White(0.5f), 7);
    PaintRaised(site.Canvas, site.Mark.Scaled(32).Moved(center), Darker(site.Roofs, 0.6f), 0);
    // Ten stones at steps of 36 degrees close the ring. Each is drawn above the origin, turned
    // there and then moved, since turning after the move would swing it around the wrong point.
    // The inner edges overlap the disc of radius 29 and hide its rim.
    for (int i = 0; i < 10; ++i) {
        const Path stone = Path::Parse("M-8.5 -26.5 L-12 -37 0 -39 12 -37 8.5 -26.5 0 -28").Turned(36.f * i);
        PaintSolid(site.Canvas, stone.Moved(center), site.Walls, 1.8f);
        PaintSolid(site.Canvas, Path::Regular(4, 2.4f).Moved({0, -33}).Turned(36.f * i).Moved(center), light,
                   0.3f);
    }
    // The lowest stone reaches Y = -42 + 39 = -3, so the steps come last to cover it.
    site.Ledge(0, -5, 46);
    site.Block(0, 0, 62, 5.5f);
}

struct Building {
    std::string_view Name;
    void (*Paint)(const Site& site);
};

constexpr Building Buildings[] = {{"house", PaintHouse},     {"shop", PaintShop},    {"hall", PaintHall},
                                  {"castle", PaintCastle},   {"arena", PaintArena},  {"tower", PaintTower},
                                  {"factory", PaintFactory}, {"portal", PaintPortal}};

}  // namespace

Artwork DesignBuilding(SpriteRecipe& recipe) {
    const Building& building = recipe.Choose(Buildings, recipe.Word());
    const Color roofs = recipe.OneColor("color", Color::Hex(0x3F7DF0));
    const Color walls = recipe.OneColor("walls", Color::Hex(0xB4AED6));
    // The view ends 10 below the ground, so the pivot is at 10 / 120 = 0.083 of the height, which
    // is the ground line. A building that is moved off Y = 0 would no longer stand on its pivot.
    constexpr Rect view{-60, -110, 120, 120};
    return {.Size = {480, 480},
            .View = view,
            .Settings = {.Pivot = {0.5f, view.YMax() / view.Height}},
            .Paint = [=, &building, mark = ReadMark(recipe, "star")](Painter& painter) {
                // This runs after DesignBuilding has returned. The colours and the mark are
                // therefore copies, while the building may be a reference, as it is a row of a
                // static table.
                painter.Soft(Path::Ellipse({0, 1}, {52, 5}), Ink(0.6f), 4);
                building.Paint({painter, walls, roofs, mark});
            }};
}

}  // namespace Ostrel
