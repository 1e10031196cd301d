/*
 * Makes the shared pieces of the battle's templates: a stretched backing plate, the page behind
 * the results and the sprite for a gem colour. ResultPage lays its veil with Plate and then
 * changes what a plate does by default.
 */
#include "game/features/battle-view/hud/HudLayout.h"

namespace Havrel::HudLayout {

namespace {

struct Gem {
    ColorType Type;
    std::string_view Icon;
};

constexpr Gem Gems[] = {{ColorType::Blue, "gem blue"},
                        {ColorType::Red, "gem red"},
                        {ColorType::Green, "gem green"},
                        {ColorType::Yellow, "gem yellow"},
                        {ColorType::Purple, "gem purple"}};

}  // namespace

Builder<Image> Plate(const Node& node, std::string_view recipe, float margin) {
    const auto plate = node.Backdrop(recipe).Cover(margin);
    plate->SetType(ImageType::Sliced);
    // Plates are mere backing, so touches pass through to what lies behind.
    plate->IsHitTarget = false;
    return plate;
}

Node::Box ResultPage(const Node& root, Color glow) {
    // Below the game's popups, which open over the results.
    SortAlone(root, SortingLayer::Popups, -1);
    // A positive margin reaches past the node's edges, where a negative one, as in Bar, shrinks
    // the plate.
    const auto veil =
        Plate(root, "panel fill=#141A40,#0B0E22 radius=0", Space::Tiny).Tint(Color::White().WithAlpha(0.96f));
    // Turns hit testing back on, so that the veil catches touches meant for the battle beneath it.
    veil.Plays(Fade(0.3f))->IsHitTarget = true;
    root.Backdrop("light glow")
        .Tint(glow.WithAlpha(0.4f))
        .Size(1700, 1300)
        .Pin(Align::Center, Align::Start, {0, 250});
    return root.Column("Page").Cover().Pad(70, 120).Gap(Space::Large);
}

std::shared_ptr<const Sprite> GemOf(ColorType color) {
    // A colour without a row in the table gets the white gem.
    const auto* const found = std::ranges::find(Gems, color, &Gem::Type);
    return Theme::IconSprite(found != std::end(Gems) ? found->Icon : "gem white");
}

}  // namespace Havrel::HudLayout
