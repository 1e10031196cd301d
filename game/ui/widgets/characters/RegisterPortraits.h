#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Lets bundles make the picture of a character from one of their sprites, for tiles and cards to fill with:
///
///     korvash-portrait  Portrait  korvash-face
void RegisterPortraits();

}  // namespace Havrel
