/*
 * Builds flat shapes, with optional border, gloss and mark, and plain icons. Both functions read
 * the recipe and work out all paths first, then return an Artwork whose lambda holds copies of
 * them and only paints. The fill goes from top to bottom through the given colours.
 */
#include "engine/art/painting/Glyphs.h"
#include "engine/art/subjects/Finishes.h"
#include "engine/art/subjects/Subjects.h"

namespace Ostrel {

namespace {

struct Shape {
    std::string_view Name;
    Path (*Outline)();
};

// The lambdas capture nothing, so they convert to function pointers. In the ring, the inner circle
// cuts a hole into the outer one and leaves a band of 8.
constexpr Shape Shapes[] = {
    {"circle", [] { return Path::Circle({}, 50); }},
    {"ring", [] { return Path::Circle({}, 50) + Path::Circle({}, 42); }},
    {"square", [] { return Path::Box(Artwork::Square, 18); }},
    {"triangle", [] { return Path::Regular(3, 50).Rounded(8); }},
    {"diamond", [] { return Path::Regular(4, 50).Rounded(8); }},
    {"hexagon", [] { return Path::Regular(6, 50).Rounded(7); }},
    {"star", [] { return Path::Star(5, 50, 26).Rounded(5); }},
    {"burst", [] { return Path::Star(12, 50, 41).Rounded(3); }},
    {"shield", [] { return Path::Symmetric("M0 -50 Q20 -38 42 -38 C45 10 30 36 0 50"); }},
    {"banner", [] { return Path::Symmetric("M0 -50 L38 -50 38 50 0 32").Rounded(5); }},
    {"pin",
     [] {
         // The round ends give the full height: -14 - 36 = -50 at the top and 47 + 3 = 50 at the
         // tip.
         return Path::Capsule({0, -14}, 36, {0, 47}, 3);
     }},
    {"arrow", [] { return Path::Symmetric("M0 -50 L46 4 20 4 20 46 0 46").Rounded(5); }},
    {"heart", [] { return Path::Symmetric("M0 -26 C14 -54 52 -44 50 -12 C49 12 20 30 0 46"); }}};

}  // namespace

Artwork DesignShape(SpriteRecipe& recipe) {
    const Path unfitted =
        recipe.Choose(Shapes, recipe.Word()).Outline().Turned(recipe.Number("turn", 0, -360, 360));
    const auto fill = recipe.Colors("fill", {White()});
    const auto border = recipe.Colors("border", {});
    const float borderWidth = recipe.Number("borderWidth", border.empty() ? 0 : 5, 0, 30);
    // A fill of several colours is glossy unless the recipe says otherwise; a single colour stays
    // flat.
    const float gloss = recipe.Number("gloss", fill.size() > 1 ? 0.4f : 0, 0, 1);
    // Fitted after turning, so that a turned shape stays inside too. Half of the border lies
    // outside the outline: a width of 5 takes 2 + 2.5 = 4.5 off each side.
    const Path outline = unfitted.Fitted(Artwork::Square.Expanded(-2 - borderWidth / 2));
    const Path mark = ReadMark(recipe).Scaled(56);
    const Color markColor = recipe.OneColor("color", White());

    return {.Size = {192, 192}, .Settings = {.PixelsPerUnit = 150}, .Paint = [=](Painter& painter) {
                painter.Fill(outline, Brush::Down(outline.Extent(), fill));
                // The border is painted later and covers half its width inside the outline, so the
                // rims are widened by that half to remain visible.
                painter.Rim(outline, {0, 2.5f + borderWidth / 2}, White(gloss));
                painter.Rim(outline, {0, -4 - borderWidth / 2}, Ink(gloss * 0.6f));
                if (!border.empty())
                    painter.Outline(outline, Brush::Down(outline.Extent(), border), borderWidth);
                PaintRaised(painter, mark, markColor);
            }};
}

Artwork DesignIcon(SpriteRecipe& recipe) {
    const Path unturned = IconPath(recipe.Word());
    const auto colors = recipe.Colors("color", {White()});
    const auto border = recipe.Colors("border", {});
    // The border adds 4.5 on each side, hence the smaller scale: 90 + 9 = 99.
    const Path icon = unturned.Turned(recipe.Number("turn", 0, -360, 360)).Scaled(border.empty() ? 98 : 90);
    return {.Paint = [=](Painter& painter) {
        // Painted first, so that the fill covers the inner half of the stroke. Only the first
        // border colour is used.
        if (!border.empty()) painter.Outline(icon, border.front(), 9);
        painter.Fill(icon, Brush::Down(icon.Extent(), colors));
    }};
}

}  // namespace Ostrel
