#pragma once

#include "data/ColorType.h"
#include "game/ui/widgets/builder/Builder.h"

// What the templates of the battle's screen share.

namespace Havrel::HudLayout {

/// Effects draw between the panels and this order.
inline constexpr int AboveEffects = 6000;

/// A sliced picture that covers the node.
Builder<Image> Plate(const Node& node, std::string_view recipe, float margin = 0);
/// Has all below the node drawn in a turn of its own.
void SortAlone(const Node& node, SortingLayer layer, int order);
/// Dims the battle, and returns a panel in the middle of it. The root's child "Scrim" is a button.
Node::Box Popup(const Node& root);
/// Hides the battle behind a glow, and returns a column.
Node::Box ResultPage(const Node& root, Color glow);

Color ColorOf(ColorType color) noexcept;
std::shared_ptr<const Sprite> GemOf(ColorType color);

}  // namespace Havrel::HudLayout
