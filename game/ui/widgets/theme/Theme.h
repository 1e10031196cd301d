#pragma once

#include <memory>
#include <string_view>

#include "engine/math/Color.h"

namespace Ostrel {
class Label;
class Sprite;
}  // namespace Ostrel

namespace Havrel {

/// What a container lies on.
enum class Surface {
    /// A dialog, or a main part of a screen.
    Panel,
    /// One thing among others: a row of a list, an offer.
    Card,
    /// The card that is chosen, is the player's own, or has something to collect.
    Highlight,
    /// Sunk into a panel or card: behind a list, a bar or a field.
    Well,
    /// Small and round, also on top of pictures: an amount, a timer.
    Pill,
    /// Square, behind an icon.
    Tile,
    /// Behind the title of a screen or section.
    Ribbon,
    /// Small and loud: "new", a discount, a count.
    Tag,
    /// Across the screen's top or bottom.
    Strip,
    /// Dims what lies below it.
    Shade,
    /// Only a bright rim, around what is selected.
    Outline
};

/// What a button or bar means.
enum class Tone { Primary, Secondary, Positive, Danger, Muted };

enum class TextRole { Display, Title, Heading, Paragraph, Line, Caption, Number, Button };

/// Distances, in units of the 1080 by 1920 screen that all is laid out for.
namespace Space {
inline constexpr float None = 0;
inline constexpr float Tiny = 8;
inline constexpr float Small = 16;
inline constexpr float Medium = 24;
inline constexpr float Large = 40;
}  // namespace Space

namespace IconSize {
inline constexpr float Tiny = 40;
inline constexpr float Small = 56;
inline constexpr float Medium = 88;
inline constexpr float Large = 160;
inline constexpr float Huge = 300;
}  // namespace IconSize

/// The look of the whole game: night blue, with gold for what matters most on a screen.
namespace Theme {

inline constexpr Color Text = Color::Hex(0xF4F6FF);
inline constexpr Color SoftText = Color::Hex(0xC5CDF0);
inline constexpr Color FaintText = Color::Hex(0x9DA8D8);
inline constexpr Color Accent = Color::Hex(0xFFD35C);
inline constexpr Color Good = Color::Hex(0x6BE585);
inline constexpr Color Warning = Color::Hex(0xFFA03C);
inline constexpr Color Bad = Color::Hex(0xFF6B72);
inline constexpr Color Info = Color::Hex(0x6DBBFF);
/// Multiplies what is locked or not reached yet.
inline constexpr Color Dimmed = Color::Hex(0x4A5280);
inline constexpr Color Ink = Color::Hex(0x0A0D20);

inline constexpr float TopBarHeight = 150;
inline constexpr float BottomBarHeight = 200;
inline constexpr float DialogWidth = 940;
inline constexpr float ButtonHeight = 124;
inline constexpr float SmallButtonHeight = 88;
inline constexpr float TileSize = 168;
inline constexpr int RarityCount = 5;

std::shared_ptr<const Sprite> SpriteOf(Surface surface);
std::shared_ptr<const Sprite> ButtonSprite(Tone tone);
std::shared_ptr<const Sprite> RoundButtonSprite(Tone tone);
std::shared_ptr<const Sprite> BarSprite(Tone tone);
/// A tile in the colour of a rarity, from 0.
std::shared_ptr<const Sprite> RaritySprite(int rarity);
/// A single word names an icon of the icon font; more are a recipe for `PaintSprite`.
std::shared_ptr<const Sprite> IconSprite(std::string_view icon);

void Style(Label& label, TextRole role);
void Resize(Label& label, float size);

}  // namespace Theme

}  // namespace Havrel
