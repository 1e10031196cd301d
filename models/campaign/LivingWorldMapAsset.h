#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

struct GameObjectDataRef;

/// The scenery of a sector and where it stands.
struct LivingWorldMapSectorData {
    std::shared_ptr<const GameObjectDataRef> BundledRef;
    Vector3 Position;
};

/// The layout of a location's map.
struct LivingWorldMapAsset : DataObject {
    std::vector<LivingWorldMapSectorData> Sectors;
    Vector3 CameraStartPosition;
    Vector3 CameraFullLocationPosition;  // from where all of it is seen
};

}  // namespace Havrel
