#pragma once

#include <optional>
#include <string_view>

#include "client-kit/textures/RawTexture.h"

// Textures that are kept in the persistent data folder. A path is relative to that, also when it begins with
// a slash, and one with ".." in it is refused. Nothing here throws.

namespace Brannoc::LocalTextureFile {

/// None unless it holds a whole texture.
std::optional<RawTexture> TryLoad(std::string_view imagePath);
bool TrySave(std::string_view imagePath, const Texture& texture);

}  // namespace Brannoc::LocalTextureFile
