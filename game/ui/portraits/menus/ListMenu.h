#pragma once

#include <string_view>

#include "game/ui/widgets/builder/Node.h"

namespace Havrel {

class VirtualListPanel;

/// Lays out a menu that lies over its parent until it is closed: a list on a panel, with all else dimmed.
/// Returns the panel.
Node::Box BuildListMenu(const Builder<VirtualListPanel>& ui, std::string_view title);

}  // namespace Havrel
