#pragma once

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

/// Has all below the node drawn in a turn of its own.
void SortAlone(const Node& node, SortingLayer layer, int order);

/// For a dialog that belongs to a screen and is no popup of the navigation. It dims that screen, and returns
/// a panel in the middle of it. The root's child "Scrim" is a button.
Node::Box InnerPopup(const Node& root);

}  // namespace Havrel
