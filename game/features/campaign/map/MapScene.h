#pragma once

#include "engine/math/Vector3.h"

namespace Havrel {

/// What the parts of the map's scene agree on. The sea lies at height 0.
namespace MapScene {

// The camera never turns or rolls.
inline constexpr float CameraPitch = 50;
inline constexpr float CameraHeight = 30;
inline constexpr float SectorCameraHeight = 21;
inline constexpr float FieldOfView = 40;

inline constexpr const char* NodeTag = "LivingWorldNode";
inline constexpr const char* SectorTag = "LivingWorldSector";

/// Where what is hidden or pooled waits.
inline constexpr Vector3 OffScreenPosition{1000, 0, 0};

/// Sorting orders. Within one, the nearer is drawn over the farther.
enum Order {
    Sea = -100,
    Waves = -60,
    Halo = -55,
    Ground = -50,
    Paths = -40,
    Scenery = 0,
    Clouds = 10,
    MissionLines = 15,
    Signs = 20
};

}  // namespace MapScene

}  // namespace Havrel
