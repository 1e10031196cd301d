#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/math/Rect.h"

namespace Ostrel {

/// Outlines to paint, with their curves made of short lines. As on paper, Y points down.
class Path {
public:
    using Contour = std::vector<Vector2>;

    Path() = default;
    explicit Path(Contour corners) : _contours{std::move(corners)} {}

    /// Reads "M x y" (begin), "L x y" (line), "Q" and "C" (curves with one and two handles). More numbers
    /// repeat the last letter.
    static Path Parse(std::string_view text);
    /// Reads the right half, from X = 0 to X = 0, and adds the left one.
    static Path Symmetric(std::string_view half);

    static Path Box(const Rect& box, float radius = 0);
    static Path Ellipse(Vector2 center, Vector2 radii);
    static Path Circle(Vector2 center, float radius) { return Ellipse(center, {radius, radius}); }
    /// Around the origin, with a corner at the top.
    static Path Regular(int corners, float radius);
    static Path Star(int points, float radius, float innerRadius);
    /// Two circles and all between them.
    static Path Capsule(Vector2 from, float fromRadius, Vector2 to, float toRadius);

    void MoveTo(Vector2 point) { _contours.push_back({point}); }
    void LineTo(Vector2 point) { _contours.back().push_back(point); }
    void CurveTo(Vector2 handle, Vector2 end);
    void CurveTo(Vector2 first, Vector2 second, Vector2 end);

    Path Moved(Vector2 offset) const;
    Path Scaled(Vector2 scale) const;
    Path Scaled(float scale) const { return Scaled({scale, scale}); }
    /// Around the origin, with the clock.
    Path Turned(float degrees) const;
    /// Together with its mirror image at X = 0.
    Path Paired() const { return *this + Scaled({-1, 1}); }
    /// Each corner becomes a curve that begins that far before it.
    Path Rounded(float reach) const;
    /// As large as fits, in the middle of the box.
    Path Fitted(const Rect& box) const;

    Rect Extent() const;
    std::span<const Contour> Contours() const noexcept { return _contours; }

    friend Path operator+(Path a, const Path& b);

private:
    template <class Function>
    Path Mapped(Function function) const;

    std::vector<Contour> _contours;
};

}  // namespace Ostrel
