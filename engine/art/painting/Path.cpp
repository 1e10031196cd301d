/*
 * Builds outlines as lists of points and reshapes them. Curves are cut into short lines as they
 * are added, so moving, scaling, turning and measuring only deal with points. Each reshaping
 * returns a new path and leaves its own as it was, which allows chains such as scaled, then
 * turned, then moved, where the order counts because the first two work around the origin.
 */
#include "engine/art/painting/Path.h"

#include <cctype>
#include <charconv>

#include "core/errors/Errors.h"
#include "engine/drawing/Clipping.h"

namespace Ostrel {

namespace {

constexpr int CurveSteps = 14;

/// With the clock from the top.
Vector2 Direction(float turns) { return {std::sin(2 * Pi * turns), -std::cos(2 * Pi * turns)}; }

void SkipBlanks(std::string_view& text) {
    text.remove_prefix(std::min(text.find_first_not_of(" ,"), text.size()));
}

Vector2 TakePoint(std::string_view& text) {
    Vector2 point;
    for (const int axis : {0, 1}) {
        SkipBlanks(text);
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), point[axis]);
        if (error != std::errc{}) throw FormatException("A path lacks a number.");
        text.remove_prefix(end - text.data());
    }
    return point;
}

}  // namespace

Path Path::Parse(std::string_view text) {
    Path path;
    char letter = 'M';
    for (SkipBlanks(text); !text.empty(); SkipBlanks(text)) {
        if (std::isupper(static_cast<unsigned char>(text.front()))) {
            letter = text.front();
            text.remove_prefix(1);
        }
        const Vector2 first = TakePoint(text);
        // The first point begins a contour whatever its letter, since a line or curve needs a
        // point to start from. Points that follow on an M become lines: "M0 0 5 5" draws one.
        if (letter == 'M' || path._contours.empty()) {
            path.MoveTo(first);
            letter = 'L';
        } else if (letter == 'L') {
            path.LineTo(first);
        } else if (const Vector2 second = TakePoint(text); letter == 'Q') {
            path.CurveTo(first, second);
        } else {
            path.CurveTo(first, second, TakePoint(text));
        }
    }
    return path;
}

Path Path::Symmetric(std::string_view half) {
    Path path = Parse(half);
    for (Contour& contour : path._contours) {
        // Leaves out the first and the last point, which lie on the axis: of points 0 to 3, it
        // mirrors 2 and then 1, so the outline runs on back to its start.
        for (std::size_t i = contour.size() - 1; i-- > 1;)
            contour.push_back({-contour[i].X, contour[i].Y});
    }
    return path;
}

Path Path::Box(const Rect& box, float radius) {
    radius = std::min({radius, box.Width / 2, box.Height / 2});
    const auto centers = box.Expanded(-radius).Corners();
    Contour corners;
    // Goes against the clock: the arc at corner 0 turns from the top to the left, so Corners() has
    // to begin at the upper left and go on to the lower left. Without a radius, each corner is a
    // single point.
    for (int corner = 0; corner < 4; ++corner) {
        const int steps = radius > 0 ? CurveSteps : 0;
        for (int step = 0; step <= steps; ++step)
            corners.push_back(centers[corner] + Direction(-(corner + 1.f * step / CurveSteps) / 4) * radius);
    }
    return Path(std::move(corners));
}

// With 72 corners, the sides stay within about 0.1% of the radius from a true circle.
Path Path::Ellipse(Vector2 center, Vector2 radii) { return Regular(72, 1).Scaled(radii).Moved(center); }

Path Path::Regular(int corners, float radius) {
    Contour contour;
    for (int i = 0; i < corners; ++i)
        contour.push_back(Direction(1.f * i / corners) * radius);
    return Path(std::move(contour));
}

Path Path::Star(int points, float radius, float innerRadius) {
    Path star = Regular(2 * points, 1);
    for (int i = 0; Vector2 & corner : star._contours.front())
        corner *= i++ % 2 == 0 ? radius : innerRadius;
    return star;
}

Path Path::Capsule(Vector2 from, float fromRadius, Vector2 to, float toRadius) {
    Contour points = Circle(from, fromRadius)._contours.front();
    const Path end = Circle(to, toRadius);
    points.insert(points.end(), end._contours.front().begin(), end._contours.front().end());
    Contour outline;
    ConvexHull(points, outline);
    return Path(std::move(outline));
}

void Path::CurveTo(Vector2 handle, Vector2 end) {
    // The same curve with two handles: each lies two thirds of the way from its end of the curve
    // to the single one.
    CurveTo(Lerp(_contours.back().back(), handle, 2 / 3.f), Lerp(end, handle, 2 / 3.f), end);
}

void Path::CurveTo(Vector2 first, Vector2 second, Vector2 end) {
    // A copy, as the last point changes with each line that is added.
    const Vector2 start = _contours.back().back();
    for (int step = 1; step <= CurveSteps; ++step) {
        const float t = 1.f * step / CurveSteps;
        const float s = 1 - t;
        LineTo(start * (s * s * s) + first * (3 * s * s * t) + second * (3 * s * t * t) + end * (t * t * t));
    }
}

template <class Function>
Path Path::Mapped(Function function) const {
    Path path = *this;
    for (Contour& contour : path._contours)
        std::ranges::transform(contour, contour.begin(), function);
    return path;
}

Path Path::Moved(Vector2 offset) const {
    return Mapped([offset](Vector2 point) { return point + offset; });
}

Path Path::Scaled(Vector2 scale) const {
    return Mapped([scale](Vector2 point) { return Scale(point, scale); });
}

Path Path::Turned(float degrees) const {
    const Vector2 x{std::cos(ToRadians(degrees)), std::sin(ToRadians(degrees))};
    // x is where the X axis ends up; the Y axis stands at a right angle to it. At 90 degrees, (0,
    // -1) at the top goes to (1, 0) at the right.
    return Mapped([x](Vector2 point) { return x * point.X + Vector2{-x.Y, x.X} * point.Y; });
}

Path Path::Rounded(float reach) const {
    Path path;
    for (const Contour& contour : _contours) {
        path._contours.emplace_back();
        for (std::size_t i = 0; i < contour.size(); ++i) {
            const auto towards = [&](std::size_t other) {
                const Vector2 side = contour[other % contour.size()] - contour[i];
                // Half a side at most, so the curves at both its ends can't overlap: on a side of
                // 10, a reach of 8 becomes 5.
                return contour[i] + side.Normalized() * std::min(reach, side.Length() / 2);
            };
            path.LineTo(towards(i + contour.size() - 1));
            path.CurveTo(contour[i], towards(i + 1));
        }
    }
    return path;
}

Path Path::Fitted(const Rect& box) const {
    const Rect extent = Extent();
    // An empty extent would mean a division by zero below.
    if (extent.IsEmpty()) return {};
    return Moved(-extent.Center())
        .Scaled(std::min(box.Width / extent.Width, box.Height / extent.Height))
        .Moved(box.Center());
}

Rect Path::Extent() const {
    if (_contours.empty()) return {};
    Vector2 min = _contours.front().front();
    Vector2 max = min;
    for (const Contour& contour : _contours) {
        for (const Vector2 point : contour) {
            min = Min(min, point);
            max = Max(max, point);
        }
    }
    return Rect::Between(min, max);
}

Path operator+(Path a, const Path& b) {
    a._contours.insert(a._contours.end(), b._contours.begin(), b._contours.end());
    return a;
}

}  // namespace Ostrel
