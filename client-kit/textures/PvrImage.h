#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/textures/Sprite.h"

namespace Brannoc {

/// All of a downloaded PVR container as a sprite with its pivot at the lower left; it and its texture bear
/// the name. Throws for any other body.
std::shared_ptr<Sprite> SpriteOfPvr(std::string_view body, const std::string& name);

}  // namespace Brannoc
