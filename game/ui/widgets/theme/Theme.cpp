/*
 * Turns the theme's enums into sprites and label styles. Surfaces, tones and text roles are
 * indexes into constant tables, so a new or moved enumerator needs the same change in its table.
 * Sprites are described as recipe texts, which `PaintSprite` turns into pictures. Labels are set
 * up by `Style`, which relies on `Resize` for the size and on `Raise` for outline and shadow.
 */
#include "game/ui/widgets/theme/Theme.h"

#include <fmt/core.h>

#include "engine/art/PaintSprite.h"
#include "engine/text/Label.h"

namespace Havrel {

namespace {

// In the order of `Surface`.
constexpr std::string_view SurfaceRecipes[] = {
    "panel fill=#2A3468,#171C3F radius=44 border=#8394E0,#333E7E borderWidth=4 shadow=48 "
    "shadowColor=#000000B0",
    "panel fill=#38448A,#28316A radius=28 border=#6575C4,#323C7C borderWidth=2 shadow=14",
    "panel fill=#4B4C96,#353273 radius=28 border=#FFE590,#E89A2B borderWidth=4 shadow=20 "
    "shadowColor=#FFB52E60 drop=0",
    "panel fill=#080B1EB8,#0E1330A0 radius=24 border=#04061280,#4653A070 borderWidth=2",
    "panel fill=#080B1ED0 radius=26 border=#5563B080 borderWidth=2",
    "panel fill=#1B2250,#3B4A9A radius=26 border=#8FA0EE,#4A58A8 borderWidth=3 shadow=8",
    "panel fill=#6A4FD8,#3F2D9C radius=22 border=#B9A6FF,#4A37B0 borderWidth=3 gloss=0.3 shadow=16",
    "panel fill=#FF6A6A,#D92645 radius=20 border=#FFFFFF borderWidth=3 shadow=6",
    "panel fill=#242C5E,#12162F radius=0 border=#4A58A8,#232A58 borderWidth=2 shadow=24 drop=0",
    "panel fill=#050714C8 radius=0",
    "panel fill=#00000000 radius=28 border=#FFF0B0,#FFB52E borderWidth=6 shadow=16 shadowColor=#FFB52E90 "
    "drop=0"};

// The fill stays text, since it goes into recipes as it is, with both ends of its gradient. The
// edge is a colour and is turned into text where a recipe needs it.
struct ToneColors {
    std::string_view Fill;
    Color Edge;
};

// In the order of `Tone`.
constexpr ToneColors Tones[] = {{"#FFD84F,#F58F14", Color::Hex(0x7A3A00)},
                                {"#5FB0FF,#2F63E0", Color::Hex(0x142C7A)},
                                {"#7EE36A,#25A244", Color::Hex(0x0C4F20)},
                                {"#FF7B72,#D62B48", Color::Hex(0x6B0F22)},
                                {"#6F779F,#4B527A", Color::Hex(0x262B48)}};

// The index isn't checked, so only declared tones may be passed.
const ToneColors& ColorsOf(Tone tone) { return Tones[static_cast<int>(tone)]; }

struct Type {
    float Size;
    FontWeight Weight;
    // Qualified, because the member hides the type's name.
    Ostrel::Color Color;
    bool Wraps;
    bool IsRaised;
};

// In the order of `TextRole`.
constexpr Type Types[] = {{96, FontWeight::ExtraBold, Theme::Accent, true, true},
                          {60, FontWeight::ExtraBold, Theme::Text, true, true},
                          {42, FontWeight::Bold, Theme::Text, true, false},
                          {38, FontWeight::Regular, Theme::SoftText, true, false},
                          {36, FontWeight::Semibold, Theme::Text, false, false},
                          {30, FontWeight::Semibold, Theme::FaintText, true, false},
                          {38, FontWeight::ExtraBold, Theme::Text, false, true},
                          {44, FontWeight::ExtraBold, Color::White(), false, true}};

// The width follows the label's present font size, so that must be set before. Size 96 gives 6.4,
// rounded to 6; size 44 gives 3. The shadow is shifted by the same width, and only vertically.
void Raise(Label& label, Color edge) {
    const float width = std::round(label.FontSize() / 15);
    label.SetOutline(edge, width);
    label.SetShadow(edge, {0, -width});
}

}  // namespace

std::shared_ptr<const Sprite> Theme::SpriteOf(Surface surface) {
    return PaintSprite(SurfaceRecipes[static_cast<int>(surface)]);
}

std::shared_ptr<const Sprite> Theme::ButtonSprite(Tone tone) {
    return PaintSprite(fmt::format("panel fill={} radius=28 gloss=0.5 lip=9 shadow=12", ColorsOf(tone).Fill));
}

std::shared_ptr<const Sprite> Theme::RoundButtonSprite(Tone tone) {
    // The fill brings its own "#" signs, while the edge gets one here.
    return PaintSprite(
        fmt::format("shape circle fill={} border=#{}", ColorsOf(tone).Fill, ColorsOf(tone).Edge.ToHexRgb()));
}

std::shared_ptr<const Sprite> Theme::BarSprite(Tone tone) {
    return PaintSprite(fmt::format("panel fill={} radius=14 gloss=0.5", ColorsOf(tone).Fill));
}

std::shared_ptr<const Sprite> Theme::RaritySprite(int rarity) {
    constexpr std::string_view Colors[RarityCount] = {
        "fill=#343A58,#6F779F border=#B4BBDD,#6F779F", "fill=#14502B,#2FA84F border=#8CF59A,#2FA84F",
        "fill=#17307A,#3877E8 border=#9CCDFF,#3877E8", "fill=#43207F,#9448E0 border=#DBB0FF,#9448E0",
        "fill=#7A3A0A,#F09A22 border=#FFE9A0,#F09A22"};
    // A rarity out of range takes the nearest end: -1 is shown as 0, and 7 as 4.
    return PaintSprite(fmt::format("panel {} radius=26 borderWidth=3 shadow=8",
                                   Colors[std::clamp(rarity, 0, RarityCount - 1)]));
}

std::shared_ptr<const Sprite> Theme::IconSprite(std::string_view icon) {
    // No name gives no sprite, so callers must expect null. Otherwise a space decides: a text
    // without one gets "icon " in front, and a text with one is passed on whole.
    if (icon.empty()) return nullptr;
    return icon.find(' ') == std::string_view::npos ? PaintSprite(fmt::format("icon {}", icon))
                                                    : PaintSprite(icon);
}

// The order matters: `Resize` asks the label whether it wraps, and `Raise` asks for its font size.
// On buttons the raised edge has only half its strength.
void Theme::Style(Label& label, TextRole role) {
    const Type& type = Types[static_cast<int>(role)];
    label.SetWeight(type.Weight);
    label.SetColor(type.Color);
    label.SetWraps(type.Wraps);
    Resize(label, type.Size);
    if (type.IsRaised) Raise(label, Ink.WithAlpha(role == TextRole::Button ? 0.5f : 1));
}

// A label that wraps gets 0 as its shrinking limit, any other 55% of its size, so 44 may go down
// to 24.2. Set wrapping before calling this.
void Theme::Resize(Label& label, float size) {
    label.SetFontSize(size);
    // A translation may be longer than its place.
    label.SetShrinksTo(label.Wraps() ? 0 : size * 0.55f);
}

}  // namespace Havrel
