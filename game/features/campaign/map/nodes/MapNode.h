#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/Transform.h"
#include "game/features/campaign/map/MapScene.h"

namespace Havrel {

class NodeSpawnPoint;

/// What stands on a spawn point and can be tapped: a chapter, a mission or a choice.
class MapNode : public Component {
public:
    void PlaceOn(const NodeSpawnPoint& spawnPoint) const;
    void ShowNode() const { GetTransform()->SetLocalPosition({}); }
    void HideNode() const { GetTransform()->SetLocalPosition(MapScene::OffScreenPosition); }
    /// That of its spawn point, also while it is hidden.
    Vector3 GetPosition() const { return GetTransform()->Parent()->Position(); }
};

}  // namespace Havrel
