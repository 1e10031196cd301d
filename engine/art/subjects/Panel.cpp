#include "engine/art/subjects/Subjects.h"

namespace Ostrel {

namespace {

struct Panel {
    std::vector<Color> Fill;
    std::vector<Color> Border;
    float BorderWidth;
    float Radius;
    float Shadow;
    Color ShadowColor;
    float Drop;
    float Gloss;
    /// The darker edge below, which makes a button look as if it could be pressed.
    float Lip;
    Rect Box;

    void operator()(Painter& painter) const {
        const Path body = Path::Box(Box, Radius);
        if (Shadow > 0) {
            // Not below the body, which may be seen through.
            painter.Within(Path::Box(painter.View()) + Path::Box(Box.Expanded(-1), Radius), [&] {
                painter.Soft(body.Moved({0, Drop}), ShadowColor, Shadow);
            });
        }
        const Rect top{Box.X, Box.Y, Box.Width, Box.Height - Lip};
        const Path face = Path::Box(top, Radius);
        if (Lip > 0) painter.Fill(body, Darker(Fill.back() * Fill.back(), 0.35f));
        painter.Fill(face, Brush::Down(top, Fill));
        if (Gloss > 0) {
            painter.Fill(face, Brush::Down(top, {White(Gloss * 0.4f), White(0), White(0)}));
            painter.Rim(face, {0, 2.5f}, White(Gloss));
        }
        if (Border.empty()) return;
        const Path edge = Path::Box(Box.Expanded(-BorderWidth / 2), std::max(Radius - BorderWidth / 2, 0.f));
        painter.Outline(edge, Brush::Down(Box, Border), BorderWidth);
    }
};

}  // namespace

Artwork DesignPanel(SpriteRecipe& recipe) {
    Panel panel{.Fill = recipe.Colors("fill", {White()}),
                .Border = recipe.Colors("border", {}),
                .BorderWidth = recipe.Number("borderWidth", 2, 0, 64),
                .Radius = recipe.Number("radius", 16, 0, 256),
                .Shadow = recipe.Number("shadow", 0, 0, 128),
                .ShadowColor = recipe.OneColor("shadowColor", Color::Black().WithAlpha(0.55f))};
    panel.Drop = recipe.Number("drop", panel.Shadow / 3, 0, 64);
    panel.Gloss = recipe.Number("gloss", 0, 0, 1);
    panel.Lip = recipe.Number("lip", 0, 0, 64);

    // Without round corners nothing needs a soft edge, which would show as a line where two panels meet.
    const bool isPlain = panel.Radius == 0 && panel.Shadow == 0;
    const float margin = isPlain ? 0 : std::ceil(panel.Shadow + panel.Drop) + 2;
    const float corner =
        std::ceil(std::max({panel.Radius + panel.Lip, panel.BorderWidth, panel.Shadow / 2, 2.f}));
    // A tall middle, so that most of a gradient is stretched with it.
    panel.Box = {margin, margin, 2 * corner + 16, 2 * corner + 128};
    const Rect view = panel.Box.Expanded(margin);
    return {.Size = view.Size(),
            .View = view,
            .Settings = {.Border = SpriteEdges::All(margin + corner), .Overhang = SpriteEdges::All(margin)},
            .Paint = panel};
}

}  // namespace Ostrel
