/*
 * Paints the tagged images below an object in the theme of a banner or a character. SetColors
 * walks the object's tree and has each element look up its own tint, while GetEquivalentColor
 * turns a character's colour into one of the banner colours.
 */
#include "game/features/summons/banners/GachaColorizedElement.h"

#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"

namespace Havrel {
namespace {

/// In the order of `GachaColor`.
constexpr Color Themes[] = {Color::Hex(0xFF5A68), Color::Hex(0x55A8FF), Color::Hex(0xB070FF),
                            Color::Hex(0xFFD04A), Color::Hex(0x55DB7E), Color::Hex(0x596080),
                            Color::Hex(0xFF7EC8), Color::Hex(0x3FE0D8)};

}  // namespace

void GachaColorizedElement::SetColors(const GameObject& root, GachaColor color) {
    for (const auto* const element : root.GetComponentsInChildren<GachaColorizedElement>(true))
        element->SetColor(color);
}

void GachaColorizedElement::SetColor(GachaColor color) const {
    Image& image = *GetGameObject()->GetComponent<Image>();
    const auto index = static_cast<std::size_t>(color);
    // An index past the table gives white instead of a read out of bounds, so a new GachaColor
    // needs a new row in Themes.
    image.SetColor(
        (index < std::size(Themes) ? Themes[index] : Color::White()).WithAlpha(image.GetColor().A));
}

GachaColor GetEquivalentColor(ColorType color) noexcept {
    switch (color) {
        case ColorType::Blue:
            return GachaColor::Blue;
        case ColorType::Green:
            return GachaColor::Green;
        case ColorType::Purple:
            return GachaColor::Purple;
        case ColorType::Red:
            return GachaColor::Red;
        case ColorType::Yellow:
            return GachaColor::Yellow;
        default:
            // A colour not listed above ends up as Black.
            return GachaColor::Black;
    }
}

}  // namespace Havrel
