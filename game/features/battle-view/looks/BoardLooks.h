#pragma once

#include "game/ui/widgets/builder/Prop.h"

namespace Havrel {

class GridView;

/// Builds the board on the anchor, and the templates of its tiles and effects below `templates`.
GridView* BuildBoard(const Prop& anchor, const Prop& templates);

}  // namespace Havrel
