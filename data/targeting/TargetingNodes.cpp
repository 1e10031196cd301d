/*
 * Searches a targeting graph for a node by its id, and a node for the input ports that are linked.
 */
#include "data/targeting/TargetingNodes.h"

#include "data/NodeLink.h"
#include "data/TargetingAsset.h"
#include "data/TargetingNodeData.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

const TargetingNodeData* GetNode(const TargetingAsset& asset, int nodeId) noexcept {
    for (const auto& node : asset.Nodes) {
        if (node->Id == nodeId) return node.get();
    }
    return nullptr;
}

std::vector<int> GetLinkedPortIndexes(const TargetingNodeData& node) {
    std::vector<int> ports;
    for (std::size_t port = 0; port < node.IncommingLinks.size(); ++port) {
        // Other entries are skipped but still count as positions: a link, something else and a
        // link give ports 0 and 2.
        if (RecordCast<NodeLink>(node.IncommingLinks[port].get())) ports.push_back(static_cast<int>(port));
    }
    return ports;
}

}  // namespace Havrel
