/*
 * Draws paths with Cairo in the units of a view. A shape takes three steps: trace its contours
 * into Cairo's current path, set the brush as the source, then fill or stroke, which uses the path
 * up and leaves it empty for the next. Soft shapes go through a smaller bitmap of their own, and
 * rims through a clip.
 */
#include "engine/art/painting/Painter.h"

#include <cairo.h>

namespace Ostrel {

Painter::Painter(Bitmap& bitmap, const Rect& view)
    : _context(bitmap), _view(view), _scale{bitmap.Width() / view.Width, bitmap.Height() / view.Height} {
    // Cairo applies the later call to points first: the view's corner moves to 0, then units
    // become pixels. Swapped, the shift would be measured in pixels.
    cairo_scale(_context, _scale.X, _scale.Y);
    cairo_translate(_context, -view.X, -view.Y);
    cairo_set_fill_rule(_context, CAIRO_FILL_RULE_EVEN_ODD);
}

void Painter::Fill(const Path& path, const Brush& brush) {
    Trace(path, true);
    Dip(brush);
    cairo_fill(_context);
}

void Painter::Outline(const Path& path, const Brush& brush, float width) {
    Trace(path, true);
    Dip(brush);
    cairo_set_line_width(_context, width);
    cairo_stroke(_context);
}

void Painter::Line(const Path& path, const Brush& brush, float width) {
    Trace(path, false);
    Dip(brush);
    cairo_set_line_width(_context, width);
    cairo_stroke(_context);
}

void Painter::Soft(const Path& path, Color color, float blur) {
    // What is blurred has no detail to lose, so it is painted small.
    const float scale = std::min(_scale.X, 6 / std::max(blur, 0.01f));
    // A blur of 3 gives at most 2 pixels to the unit and a radius of at most 6. Only what can
    // reach the view is painted, with room around it for the blur to run out.
    const Rect area = Intersection(path.Extent(), _view.Expanded(blur)).Expanded(blur + 2 / scale);
    Bitmap layer(static_cast<int>(area.Width * scale) + 1, static_cast<int>(area.Height * scale) + 1);
    // This painter is gone by the end of the statement, so Cairo is done with the layer before it
    // is blurred. The opacity waits for the paste.
    Painter(layer, {area.X, area.Y, layer.Width() / scale, layer.Height() / scale})
        .Fill(path, color.WithAlpha(1));
    const int radius = static_cast<int>(blur * scale);
    layer.Blur(radius, radius);

    cairo_save(_context);
    cairo_translate(_context, area.X, area.Y);
    cairo_scale(_context, 1 / scale, 1 / scale);
    _context.Paste(layer, 0, 0, color.A);
    cairo_restore(_context);
}

void Painter::Glow(Vector2 center, float radius, Color color) {
    Fill(Path::Circle(center, radius), Brush::Glow(center, radius, color));
}

// By the even-odd rule the moved path is a hole in the larger box, and the clip keeps what is left
// of the box inside the path.
void Painter::Rim(const Path& path, Vector2 offset, Color color) {
    Within(path,
           [&] { Fill(Path::Box(path.Extent().Expanded(offset.Length() + 1)) + path.Moved(offset), color); });
}

void Painter::Within(const Path& path, const std::function<void()>& paint) {
    cairo_save(_context);
    Trace(path, true);
    cairo_clip(_context);
    paint();
    cairo_restore(_context);
}

void Painter::Trace(const Path& path, bool isClosed) {
    for (const Path::Contour& contour : path.Contours()) {
        cairo_new_sub_path(_context);
        for (const Vector2 point : contour)
            cairo_line_to(_context, point.X, point.Y);
        if (isClosed) cairo_close_path(_context);
    }
}

void Painter::Dip(const Brush& brush) {
    const auto [from, to] = std::pair(brush.From, brush.To);
    // A single colour would make the spacing of the stops divide by zero. Three colours lie at 0,
    // 0.5 and 1.
    if (brush.Colors.size() == 1) {
        const Color color = brush.Colors.front();
        return cairo_set_source_rgba(_context, color.R, color.G, color.B, color.A);
    }
    cairo_pattern_t* const pattern =
        brush.IsRadial ? cairo_pattern_create_radial(from.X, from.Y, 0, from.X, from.Y, Distance(from, to))
                       : cairo_pattern_create_linear(from.X, from.Y, to.X, to.Y);
    for (double i = 0; const Color color : brush.Colors)
        cairo_pattern_add_color_stop_rgba(pattern, i++ / (brush.Colors.size() - 1), color.R, color.G, color.B,
                                          color.A);
    cairo_set_source(_context, pattern);
    cairo_pattern_destroy(pattern);
}

}  // namespace Ostrel
