#pragma once

#include "core/Namespaces.h"

namespace Havrel {

inline constexpr char BootScene[] = "scn_Boot";
/// A scene without anything in it, which a restart passes through.
inline constexpr char EmptyScene[] = "Empty";

void RegisterBootScenes();

}  // namespace Havrel
