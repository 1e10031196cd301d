#pragma once

#include <functional>

#include "engine/art/SpriteRecipe.h"
#include "engine/art/painting/Painter.h"
#include "engine/textures/Sprite.h"

namespace Ostrel {

/// A recipe that has been understood, ready to be painted.
struct Artwork {
    /// Where most things are painted: 100 units each way, around the origin.
    static constexpr Rect Square{-50, -50, 100, 100};

    /// In pixels, unless the recipe names another `size`.
    Vector2 Size{128, 128};
    Rect View = Square;
    Sprite::Settings Settings;
    std::function<void(Painter&)> Paint;
};

}  // namespace Ostrel
