/*
 * Paints a card from back to front, so each shape covers what was filled before it.
 */
#include "engine/art/PaintCard.h"

#include "engine/art/painting/Glyphs.h"
#include "engine/art/painting/Painter.h"

namespace Ostrel {

Bitmap PaintCard(int width, int height, std::string_view title, float progress) {
    Bitmap card(width, height);
    const Vector2 size{static_cast<float>(width), static_cast<float>(height)};
    // The shorter side spans 100 units: 400 by 200 pixels show 200 by 100 units. So the fixed
    // positions below fit a card of any proportions.
    Painter painter(card, Rect::Around({}, size * (100 / std::min(size.X, size.Y))));
    painter.Fill(Brush::Down(painter.View(), {Color::Hex(0x2A2F6B), Color::Hex(0x0E1028)}));
    painter.Fill(Path::Circle({0, -18}, 14), White(0.14f));
    painter.Fill(Path::Regular(3, 9).Rounded(2).Turned(90).Moved({0, -18}), White());
    painter.Fill(LettersPath(title).Fitted({-42, 4, 84, 9}), White());
    painter.Fill(Path::Box({-36, 24, 72, 3}, 1.5f), White(0.2f));
    painter.Fill(Path::Box({-36, 24, 72 * Clamp01(progress), 3}, 1.5f), Color::Hex(0xFFC53D));
    return card;
}

}  // namespace Ostrel
