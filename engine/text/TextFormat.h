#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace Ostrel {

enum class FontWeight { Regular = 400, Semibold = 600, Bold = 700, ExtraBold = 800 };

enum class TextAlignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

/// Where in a rectangle that is, from (0, 0) at the lower left.
constexpr Vector2 ShareOf(TextAlignment alignment) noexcept {
    const int index = static_cast<int>(alignment);
    return {static_cast<float>(index % 3) / 2, 1 - static_cast<float>(index / 3) / 2};
}

/// What decides where the letters of a text stand.
struct TextFormat {
    float FontSize = 36;
    FontWeight Weight = FontWeight::Regular;
    TextAlignment Alignment = TextAlignment::Left;
    bool Wraps = true;
    /// What has no room is left out, and "…" tells of it.
    bool HasEllipsis = false;
};

/// What decides their colours. Outline and shadow are as far as they say in the units of the font's size.
struct TextInk {
    Color Fill = Color::White();
    Color Outline = Color::Clear();
    float OutlineWidth = 0;
    Color Shadow = Color::Clear();
    Vector2 ShadowOffset;

    friend bool operator==(const TextInk&, const TextInk&) = default;
};

}  // namespace Ostrel
