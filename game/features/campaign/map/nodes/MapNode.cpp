/*
 * Hangs a node on its spawn point at normal size and shows it there; GetPosition relies on that
 * parent.
 */
#include "game/features/campaign/map/nodes/MapNode.h"

#include "game/features/campaign/map/nodes/SpawnPoints.h"

namespace Havrel {

void MapNode::PlaceOn(const NodeSpawnPoint& spawnPoint) const {
    GetTransform()->SetParent(spawnPoint.GetTransform(), false);
    GetTransform()->SetLocalScale(Vector3::One());
    ShowNode();
}

}  // namespace Havrel
