#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/textures/Sprite.h"

namespace Ostrel {

/// Draws sprites side by side into `build/pictures/art/<name>.png`, for people to look at. Fails for one that
/// is blank.
void SaveSpriteSheet(std::string_view name, const std::vector<std::shared_ptr<const Sprite>>& sprites,
                     int columns, Vector2 cell);

}  // namespace Ostrel
