#pragma once

#include <string>

#include "core/life/Ref.h"
#include "game/features/campaign/MapController.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ChoiceNodeModel;
class Context;
class NodeSpawnPoint;

/// Knows the nodes of chapters and choices that stand on the current location, by their uids.
class NodeService final : public MapController {
public:
    explicit NodeService(Ref<Context> context);

    /// One for a uid that is taken is reported, and isn't known afterwards.
    template <class T>
    T& SpawnNode(const NodeSpawnPoint& spawnPoint, const LivingWorldNodeModel& model) {
        T& node = Get<LivingWorldMapContainer>()->GetNode<T>();
        node.PlaceOn(spawnPoint);
        Register(model, node);
        return node;
    }
    void UnSpawnNode(const ChoiceNodeModel& model);

    /// Null when there is none of that class.
    template <class T = MapNode>
    T* GetNode(const LivingWorldNodeModel* model) const {
        return model ? dynamic_cast<T*>(_nodesByUid.TryGet(model->Uid()).value_or(nullptr).Get()) : nullptr;
    }
    /// Hides all of that class, or puts them back.
    template <class T>
    void ShowAllNodes(bool isShown) const {
        for (const auto& [uid, node] : _nodesByUid) {
            if (dynamic_cast<T*>(node.Get())) isShown ? node->ShowNode() : node->HideNode();
        }
    }

private:
    void Register(const LivingWorldNodeModel& model, MapNode& node);
    void OnLocationChangedEvent() { _nodesByUid.clear(); }

    OrderedDictionary<std::string, Ref<MapNode>> _nodesByUid;
};

}  // namespace Havrel
