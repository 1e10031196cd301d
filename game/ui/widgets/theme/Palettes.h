#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Adds the colours and materials that `ColorSwatches` and `MaterialSwatches` ask for to the bundle
/// "ui/global".
void RegisterPalettes();

}  // namespace Havrel
