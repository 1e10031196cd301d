#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// The screen's templates, and a kind of asset that stands a sprite of its bundle on a stage:
///
///     lighthouse-puppet  Building  lighthouse
void RegisterStrongholdAssets();

}  // namespace Havrel
