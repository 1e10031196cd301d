#pragma once

#include <functional>

#include "engine/art/painting/Brush.h"
#include "engine/art/painting/CairoContext.h"
#include "engine/art/painting/Path.h"

namespace Ostrel {

/// Paints smooth shapes into a bitmap. Where a path's contours overlap, they make a hole.
class Painter {
public:
    /// The view is what all of the bitmap shows, in the units of the paths.
    Painter(Bitmap& bitmap, const Rect& view);

    const Rect& View() const noexcept { return _view; }

    void Fill(const Brush& brush) { Fill(Path::Box(_view), brush); }
    void Fill(const Path& path, const Brush& brush);
    /// All the way around each contour.
    void Outline(const Path& path, const Brush& brush, float width);
    /// From the beginning of each contour to its end.
    void Line(const Path& path, const Brush& brush, float width);

    /// Fills with an edge that fades over that distance: a shadow or a shine.
    void Soft(const Path& path, Color color, float blur);
    void Glow(Vector2 center, float radius, Color color);

    /// Within the path, fills the sliver that it would leave bare if it moved that far.
    void Rim(const Path& path, Vector2 offset, Color color);

    /// What is painted meanwhile shows only within the path.
    void Within(const Path& path, const std::function<void()>& paint);

private:
    void Trace(const Path& path, bool isClosed);
    void Dip(const Brush& brush);

    CairoContext _context;
    Rect _view;
    Vector2 _scale;  // pixels to the unit
};

}  // namespace Ostrel
