#pragma once

#include <string_view>

#include "engine/textures/Bitmap.h"

namespace Ostrel {

/// What stands in for a frame of a video: its title over a bar that shows, from 0 to 1, how far it has come.
Bitmap PaintCard(int width, int height, std::string_view title, float progress);

}  // namespace Ostrel
