/*
 * Turns a targeting asset into steps that can run one after another. The constructor starts at the
 * output node, Order follows the links back to the input, and AddSteps walks that order in
 * reverse, so that every value is written before it is read. SlotOf translates each link into a
 * slot number and notes which input ports are read. If the graph is rejected, there are no steps
 * and the output slot stays NoSlot.
 */
#include "battle/rules/targeting/TargetGraph.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>

#include "data/InputNodeData.h"
#include "data/NodeLink.h"
#include "data/OutputNodeData.h"
#include "data/logging/HvLogger.h"
#include "data/targeting/TargetingNodes.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

NodeProcessor FindProcessor(const RecordType& kind) {
    for (const auto find : {FindFilter, FindSorter, FindOperator}) {
        if (const NodeProcessor found = find(kind)) return found;
    }
    return nullptr;
}

}  // namespace

TargetGraph::TargetGraph(std::shared_ptr<const TargetingAsset> asset) : _asset(std::move(asset)) {
    const auto output =
        std::ranges::find_if(_asset->Nodes, [](const auto& node) { return Is<OutputNodeData>(*node); });
    if (output == _asset->Nodes.end()) return;

    const std::string& name = OrEmpty(_asset->FriendlyName);
    Nodes order;
    Nodes path;
    if (!Order(**output, order, path)) {
        HvLogger::LogError("The nodes of the Target Asset " + name + " read each other in a circle");
    } else if (order.size() > 1 && !Is<InputNodeData>(*order.back())) {
        HvLogger::LogException(ArgumentException(
            "The Input Node is not linked to any node in the selected Target Asset " + name));
    } else {
        AddSteps(order);
    }
}

/// Puts each node behind all that read it. False for a circle.
bool TargetGraph::Order(const TargetingNodeData& node, Nodes& order, Nodes& path) const {
    // The path holds only the chain being followed. Meeting a node there means a circle, while
    // meeting it in the order only means that several nodes read it.
    if (std::ranges::count(path, &node) > 0) return false;
    // A node reached again moves to the back, and the recursion moves its inputs behind it. If the
    // output reads A and B, and B reads A, the order ends as output, B, A, input.
    std::erase(order, &node);
    order.push_back(&node);

    path.push_back(&node);
    for (const auto& each : node.IncommingLinks) {
        const auto* const link = RecordCast<NodeLink>(each.get());
        const TargetingNodeData* const linked = link ? GetNode(*_asset, link->NodeId) : nullptr;
        if (linked && !Order(*linked, order, path)) return false;
    }
    path.pop_back();
    return true;
}

void TargetGraph::AddSteps(const Nodes& order) {
    for (const TargetingNodeData* const node : order | std::views::reverse) {
        const std::vector<int> linkedPorts = GetLinkedPortIndexes(*node);
        if (node == order.front()) {
            _clampValue = static_cast<const OutputNodeData*>(node)->ClampValue;
            // The output node takes just its first linked port, and only if that is one of the
            // first two.
            if (!linkedPorts.empty() && linkedPorts.front() < 2)
                _outputSlot = SlotOf(node->IncommingLinks[linkedPorts.front()].get(), false);
        } else if (const NodeProcessor process = FindProcessor(node->GetRecordType())) {
            Step step{node, process, {}, linkedPorts.empty() ? 0U : linkedPorts.front()};
            // Every link gets an entry, NoSlot included, because the index in InputSlots is the
            // port number.
            for (const auto& link : node->IncommingLinks)
                step.InputSlots.push_back(SlotOf(link.get(), true));
            _steps.push_back(std::move(step));
        }
        // This copies the ports once, after the first node that reads any. Ports read by later
        // nodes go into _readPorts alone.
        if (_checkedPorts.none()) _checkedPorts = _readPorts;
    }
}

int TargetGraph::SlotOf(const BaseNodeLink* anyLink, bool isReported) {
    const auto* const link = RecordCast<NodeLink>(anyLink);
    if (!link) return NoSlot;

    const TargetingNodeData* const node = GetNode(*_asset, link->NodeId);
    const int port = link->PortIndex;
    if (RecordCast<InputNodeData>(node) && port >= 0 && port < InputPorts) {
        _readPorts.set(port);
        return port;
    }
    const auto step = std::ranges::find(_steps, node, &Step::Node);
    // Only filters have port 1. The step test comes first, so the node's type is asked only for a
    // node that was found. Port 1 of the fourth step gives 12 + 2 * 3 + 1 = 19.
    if (step != _steps.end() && (port == 0 || (port == 1 && FindFilter(node->GetRecordType()))))
        return InputPorts + 2 * static_cast<int>(step - _steps.begin()) + port;

    if (isReported) {
        HvLogger::LogError(fmt::format(
            "TargetProcessor: While handling incomingLinks, encountered exception with NodeID {} and "
            "port index {}. Putting null input instead.\nException: The node has no such output.",
            link->NodeId, port));
    }
    return NoSlot;
}

}  // namespace Havrel::Rules
