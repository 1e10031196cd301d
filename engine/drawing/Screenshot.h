#pragma once

#include <string>

#include "engine/textures/Bitmap.h"

namespace Ostrel {

/// What the screen would show now, that many times as large. Needs no window; call it between frames.
Bitmap TakeScreenshot(float scale = 1);

/// As a PNG file, 540 pixels wide unless told otherwise.
void SaveScreenshot(const std::string& path, int width = 540);

}  // namespace Ostrel
