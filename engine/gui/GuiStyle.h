/*
 * Plain values for the look of a debug control, with defaults for whatever an initialiser leaves
 * out.
 */
#pragma once

#include "engine/math/Color.h"

namespace Ostrel {

enum class TextAnchor {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};

enum class ImagePosition { ImageLeft, ImageAbove, ImageOnly, TextOnly };

struct RectOffset {
    int Left = 0;
    int Right = 0;
    int Top = 0;
    int Bottom = 0;

    friend constexpr bool operator==(const RectOffset&, const RectOffset&) noexcept = default;
};

/// How a control of a debug panel looks.
struct GuiStyle {
    // Designated initialisers must name the fields in this order.
    TextAnchor Alignment = TextAnchor::UpperLeft;
    // The type is qualified because the member takes over its name in this struct.
    Ostrel::ImagePosition ImagePosition = ImagePosition::ImageLeft;
    RectOffset Margin{4, 4, 4, 4};
    int FontSize = 0;  // the font's own
    bool IsBold = false;
    bool IsRichText = false;
    Color TextColor{1, 1, 1};
};

}  // namespace Ostrel
