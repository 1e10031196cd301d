#pragma once

#include <string_view>

namespace Havrel {

inline constexpr std::string_view LivingWorldBundleName = "env/livingworld/global";
inline constexpr std::string_view MapContainerPrefabName = "prefab_livingWorld_mapContainer";

/// The map's container, and the kinds of asset "Map", "Sector" and "MissionPath". The first and the last take
/// all that they need from the design.
void RegisterMapAssets();

}  // namespace Havrel
