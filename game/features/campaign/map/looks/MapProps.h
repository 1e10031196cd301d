#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/rendering/LineRenderer.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"

namespace Havrel {

/// An interface that stands in space, above its anchor and facing the camera. At the map's usual height its
/// units are as large as those of a screen.
Node::Box AddSign(Prop anchor, Vector2 size, float height);

/// They stand still: where any turn, much of the map has to be drawn anew with each frame.
Builder<Image> AddRays(const Node& ui);

/// Lets the camera's taps find the object.
Collider* AddTapTarget(Prop prop, float radius, float height);

/// Dashes from one point to another, drawn as far as the fill of its material says.
LineRenderer* AddTrail(Prop parent, std::string name, float width, Color color, int order);

/// Tilts it towards the camera, without turning it aside.
void TiltTowards(Transform& transform, Vector3 cameraPosition);

}  // namespace Havrel
