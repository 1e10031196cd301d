/*
 * Keeps the register of nodes by uid. Spawning adds an entry, removing a choice takes it out, and
 * a coming change of location empties the whole register.
 */
#include "game/features/campaign/map/nodes/NodeService.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "game/features/campaign/map/nodes/ChoiceNode.h"
#include "game/features/campaign/map/nodes/SpawnPoints.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"

namespace Havrel {

NodeService::NodeService(Ref<Context> context) : MapController(std::move(context)) {
    // The handler only forgets the entries; it gives no node back to the pool.
    Hear<PreLocationChangedEvent>(&NodeService::OnLocationChangedEvent);
}

void NodeService::Register(const LivingWorldNodeModel& model, MapNode& node) {
    if (!_nodesByUid.TryAdd(model.Uid(), &node))
        HvLogger::LogHvError(
            fmt::format("Failed to add node with UID {} in Location {}", model.Uid(), LocationName()));
}

void NodeService::UnSpawnNode(const ChoiceNodeModel& model) {
    // The node has to be fetched before its entry is removed, or it could no longer be found and
    // given back to the pool.
    if (auto* const node = GetNode<ChoiceNode>(&model)) Get<LivingWorldMapContainer>()->PoolNode(*node);
    _nodesByUid.Remove(model.Uid());
}

}  // namespace Havrel
