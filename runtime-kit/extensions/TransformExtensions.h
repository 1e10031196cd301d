#pragma once

#include <string_view>

#include "engine/objects/Transform.h"

namespace Brannoc {

/// Puts it where its parent is, unturned and in its own size.
void ResetLocal(Transform& transform);

/// Moves it under the parent and resets it there.
void SetParentReset(Transform& child, Transform* parent);

/// Puts it at the world's origin, unturned. Its size stays.
void Reset(Transform& transform);

/// The child of that name, or else the first below the children, one child after the other. None if there
/// isn't any.
Transform* FindRecursive(Transform* parent, std::string_view name);

/// How many stand above it.
int GetNestingLevel(const Transform& transform);

}  // namespace Brannoc
