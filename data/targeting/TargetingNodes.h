#pragma once

#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

struct TargetingAsset;
struct TargetingNodeData;

/// The first node of the graph with that id, or null.
const TargetingNodeData* GetNode(const TargetingAsset& asset, int nodeId) noexcept;

/// The input ports of the node that something feeds, in ascending order.
std::vector<int> GetLinkedPortIndexes(const TargetingNodeData& node);

}  // namespace Havrel
