#include "game/features/battle-view/hud/HudLayout.h"

namespace Havrel::HudLayout {

namespace {

struct ColorLook {
    ColorType Type;
    Color Tint;
    std::string_view Gem;
};

constexpr ColorLook Looks[] = {{ColorType::Blue, Color::Hex(0x4FA8FF), "gem blue"},
                               {ColorType::Red, Color::Hex(0xFF5563), "gem red"},
                               {ColorType::Green, Color::Hex(0x4FDC73), "gem green"},
                               {ColorType::Yellow, Color::Hex(0xFFD23F), "gem yellow"},
                               {ColorType::Purple, Color::Hex(0xB86BFF), "gem purple"},
                               {ColorType::NoColor, Color::Hex(0xD5DBF0), "gem white"}};

const ColorLook& LookOf(ColorType color) noexcept {
    const auto* const found = std::ranges::find(Looks, color, &ColorLook::Type);
    return found != std::end(Looks) ? *found : *std::rbegin(Looks);
}

}  // namespace

Builder<Image> Plate(const Node& node, std::string_view recipe, float margin) {
    const auto plate = node.Backdrop(recipe).Cover(margin);
    plate->SetType(ImageType::Sliced);
    plate->IsHitTarget = false;
    return plate;
}

Node::Box ResultPage(const Node& root, Color glow) {
    // Below the game's popups, which open over the results.
    SortAlone(root, SortingLayer::Popups, -1);
    const auto veil =
        Plate(root, "panel fill=#141A40,#0B0E22 radius=0", Space::Tiny).Tint(Color::White().WithAlpha(0.96f));
    veil.Plays(Fade(0.3f))->IsHitTarget = true;
    root.Backdrop("light glow")
        .Tint(glow.WithAlpha(0.4f))
        .Size(1700, 1300)
        .Pin(Align::Center, Align::Start, {0, 250});
    return root.Column("Page").Cover().Pad(70, 120).Gap(Space::Large);
}

Color ColorOf(ColorType color) noexcept { return LookOf(color).Tint; }
std::shared_ptr<const Sprite> GemOf(ColorType color) { return Theme::IconSprite(LookOf(color).Gem); }

}  // namespace Havrel::HudLayout
