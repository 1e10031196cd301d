#pragma once

#include <bitset>
#include <memory>
#include <vector>

#include "battle/rules/targeting/TargetNode.h"
#include "data/TargetingAsset.h"

namespace Havrel {
struct BaseNodeLink;
}

namespace Havrel::Rules {

/// A targeting graph as a flat list of steps. Their values stand in slots: first the ports of the input node,
/// then two for each step. What is wrong with a graph is reported once, when it is read; it then yields
/// nothing.
class TargetGraph {
public:
    static constexpr int InputPorts = 12;
    static constexpr int FocusedCharacterIndex = 10;
    static constexpr int EffectTagsIndex = 11;
    static constexpr int NoSlot = -1;

    using Ports = std::bitset<InputPorts>;

    struct Step {
        const TargetingNodeData* Node;
        NodeProcessor Process;
        std::vector<int> InputSlots;
        std::size_t FirstLinkedPort;
    };

    explicit TargetGraph(std::shared_ptr<const TargetingAsset> asset);

    const TargetingAsset& Asset() const noexcept { return *_asset; }
    const std::vector<Step>& Steps() const noexcept { return _steps; }
    int OutputSlot() const noexcept { return _outputSlot; }
    /// 0 for no limit.
    int ClampValue() const noexcept { return _clampValue; }
    const Ports& ReadPorts() const noexcept { return _readPorts; }
    /// Those that the first of its nodes reads. A team that is empty there makes the graph yield nothing.
    const Ports& CheckedPorts() const noexcept { return _checkedPorts; }

private:
    using Nodes = std::vector<const TargetingNodeData*>;

    bool Order(const TargetingNodeData& node, Nodes& order, Nodes& path) const;
    void AddSteps(const Nodes& order);
    int SlotOf(const BaseNodeLink* link, bool isReported);

    std::shared_ptr<const TargetingAsset> _asset;
    std::vector<Step> _steps;
    int _outputSlot = NoSlot;
    int _clampValue = 0;
    Ports _readPorts;
    Ports _checkedPorts;
};

}  // namespace Havrel::Rules
