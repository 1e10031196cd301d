#pragma once

#include "engine/textures/Bitmap.h"

namespace Ostrel {

class Changes;
class DrawList;

/// Draws without a graphics card, and as one would: filtered, and every pixel by one triangle of a mesh only.
/// The target gets the size of the list's picture.
void Rasterize(const DrawList& list, Bitmap& target);
/// The same for a target that holds the picture from before the changes.
void Rasterize(const DrawList& list, const Changes& changes, Bitmap& target);

}  // namespace Ostrel
