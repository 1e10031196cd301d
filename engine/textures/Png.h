#pragma once

#include <string>

#include "engine/textures/Bitmap.h"

namespace Ostrel {

/// Makes the folders on the way. Fails with an `IOException`.
void WritePng(const std::string& path, const Bitmap& picture);

}  // namespace Ostrel
