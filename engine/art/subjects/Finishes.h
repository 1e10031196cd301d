#pragma once

#include "engine/art/SpriteRecipe.h"
#include "engine/art/painting/Painter.h"

// The ways of painting that all subjects share, so that they look made by one hand. The light comes from the
// upper left.

namespace Ostrel {

/// A body with a dark outline, a lit edge and a shaded one. The depth is how wide these are.
void PaintSolid(Painter& painter, const Path& shape, Color color, float depth = 3);

/// A stone whose facets run from each side of the outline to a flat top.
void PaintCut(Painter& painter, const Path& outline, Color color);
/// Only the light that falls on such a stone from that side, to be added to it.
void PaintLightOnCut(Painter& painter, const Path& outline, Vector2 from);

/// A mark that stands out a little from what it lies on.
void PaintRaised(Painter& painter, const Path& mark, Color color, float height = 2);

void PaintSparkle(Painter& painter, Vector2 center, float radius);

/// Beams that fan out from a point and fade.
void PaintRays(Painter& painter, Vector2 center, float radius, Color color, int count = 12);

/// The `icon` or `text` of a recipe, in a box of 1 by 1; empty if it has neither.
Path ReadMark(SpriteRecipe& recipe, std::string_view otherwiseIcon = {});

}  // namespace Ostrel
