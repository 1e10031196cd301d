#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

namespace Ostrel {

class GameObject;

/// The objects that are shown at a path such as "ShopView/Offer[2]/Buy", in the order of the tree. Each name
/// is looked for anywhere below the one before it, with or without "(Clone)"; an index picks one of its
/// matches.
std::vector<GameObject*> FindShown(std::string_view path);

/// Whether the player can see it, were nothing in front of it.
bool IsShown(const GameObject& object);

/// All names from the top down to the object.
std::string PathOf(const GameObject& object);

}  // namespace Ostrel
