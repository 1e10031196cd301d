#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Adds the kinds "sound", "SoundSettings", "SoundsManifest" and "ViewsManifest" to the `AssetCatalog`.
/// Start-up calls it before anything is loaded; `content/README.md` tells their recipes.
void RegisterKitAssets();

}  // namespace Havrel
