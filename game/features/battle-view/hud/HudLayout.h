#pragma once

#include "data/ColorType.h"
#include "game/ui/widgets/builder/InnerPopup.h"

// What the templates of the battle's screen share.

namespace Havrel::HudLayout {

using Havrel::SortAlone;

/// Effects draw between the panels and this order.
inline constexpr int AboveEffects = 6000;

/// A sliced picture that covers the node.
Builder<Image> Plate(const Node& node, std::string_view recipe, float margin = 0);
/// Hides the battle behind a glow, and returns a column.
Node::Box ResultPage(const Node& root, Color glow);

std::shared_ptr<const Sprite> GemOf(ColorType color);

}  // namespace Havrel::HudLayout
