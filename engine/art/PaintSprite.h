#pragma once

#include <memory>
#include <string_view>

#include "engine/textures/Sprite.h"

namespace Ostrel {

/// Makes a sprite from a few words, such as "gem red row" or "panel fill=#345,#123 radius=24 shadow=12"; the
/// README of this folder has them all. A wrong recipe fails at once, with a `FormatException`. The painting
/// waits until the sprite is first drawn, and sprites of the same recipe share it.
std::shared_ptr<Sprite> PaintSprite(std::string_view recipe);

}  // namespace Ostrel
