#pragma once

#include "engine/drawing/VertexList.h"

namespace Ostrel {

class Sprite;

// The sprite covers the area, and its overhang lies outside.

void AddStretchedSprite(VertexList& mesh, const Sprite& sprite, const Rect& area, Color tint);

/// Each pixel of the border takes so many units. Where there is no room for that, all of it shrinks alike, so
/// that round corners stay round.
void AddSlicedSprite(VertexList& mesh, const Sprite& sprite, const Rect& area, float unit, Color tint);

/// Turns the one quad in the mesh, which shows a landscape, into a net whose ground has come nearer. The
/// horizon is a share of its height.
void WalkIntoLandscape(VertexList& mesh, float horizon, float steps);

}  // namespace Ostrel
