#pragma once

#include <utility>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace Ostrel {

/// One colour, or several that are spread evenly along a line or out from a point.
struct Brush {
    Brush(Color color) : Colors{color} {}

    static Brush Linear(Vector2 from, Vector2 to, std::vector<Color> colors) {
        return {std::move(colors), from, to, false};
    }
    /// From the top of the box to its bottom.
    static Brush Down(const Rect& box, std::vector<Color> colors) {
        return Linear(box.Min(), {box.X, box.YMax()}, std::move(colors));
    }
    static Brush Radial(Vector2 center, float radius, std::vector<Color> colors) {
        return {std::move(colors), center, center + Vector2{radius, 0}, true};
    }
    /// Fades out as light does: quickly at first, then ever more slowly.
    static Brush Glow(Vector2 center, float radius, Color color) {
        std::vector<Color> colors;
        for (const float share : {1.f, 0.86f, 0.6f, 0.35f, 0.17f, 0.06f, 0.015f, 0.f})
            colors.push_back(color.WithAlpha(color.A * share));
        return Radial(center, radius, std::move(colors));
    }

    std::vector<Color> Colors;
    Vector2 From;
    Vector2 To;
    bool IsRadial = false;

private:
    Brush(std::vector<Color> colors, Vector2 from, Vector2 to, bool isRadial)
        : Colors(std::move(colors)), From(from), To(to), IsRadial(isRadial) {}
};

/// Light is a little warm and shade a little blue, which keeps colours from turning muddy.
constexpr Color Lighter(Color color, float share) noexcept {
    return Lerp(color, Color::Hex(0xFFFDF2, color.A), share);
}
constexpr Color Darker(Color color, float share) noexcept {
    return Lerp(color, Color::Hex(0x0C0826, color.A), share);
}

constexpr Color White(float alpha = 1) noexcept { return Color::White().WithAlpha(alpha); }
/// What outlines and shadows are made of.
constexpr Color Ink(float alpha = 1) noexcept { return Color::Hex(0x0E0A20, alpha); }

}  // namespace Ostrel
