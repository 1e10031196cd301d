/*
 * Reads the design data of a campaign location and updates the state held for it. The readers join
 * the two node lists or go through `FindSector`, and give an empty result where the data has
 * nothing. The two writers change their first argument in place: one swaps a location's state
 * inside the world, the other rebuilds a location's index of nodes. The swap doesn't build that
 * index, so a new state needs its own call of `BuildNodeCache`.
 */
#include "data/campaign/Locations.h"

#include <algorithm>

#include "data/CampaignNodeData.h"
#include "data/ChoiceNodeData.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldSectorData.h"
#include "data/LivingWorldState.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

const LivingWorldSectorData* FindSector(const LivingWorldLocationData& location, int sectorIndex) {
    return OrEmpty(location.SectorDatas).FindObject(sectorIndex);
}

}  // namespace

std::vector<std::shared_ptr<const LivingWorldNodeData>> Nodes(const LivingWorldLocationData& location) {
    std::vector<std::shared_ptr<const LivingWorldNodeData>> nodes;
    // Either list may be null and then adds nothing.
    if (location.CampaignNodes) nodes.assign(location.CampaignNodes->begin(), location.CampaignNodes->end());
    if (location.ChoiceNodes)
        nodes.insert(nodes.end(), location.ChoiceNodes->begin(), location.ChoiceNodes->end());
    return nodes;
}

std::optional<DataReference> GetNarrativeSequence(const LivingWorldLocationData& location, int sectorIndex) {
    const auto* sector = FindSector(location, sectorIndex);
    return sector ? sector->SectorUnlockNarrativeSequence : std::nullopt;
}

std::optional<std::string> GetSectorDescriptionKey(const LivingWorldLocationData& location, int sectorIndex) {
    const auto* sector = FindSector(location, sectorIndex);
    return sector ? sector->SectorDescription : std::nullopt;
}

void UpdateLocationState(LivingWorldState& world, const std::shared_ptr<LivingWorldLocationState>& location) {
    const auto known =
        std::ranges::find(world.LocationStates, location->LocationUid,
                          [](const auto& each) -> const std::string& { return each->LocationUid; });
    // Only the pointer in the world changes, so whoever still holds the old state object keeps
    // reading the old values.
    if (known != world.LocationStates.end()) *known = location;
}

void BuildNodeCache(LivingWorldLocationState& location) {
    OrderedDictionary<std::string, std::shared_ptr<LivingWorldNodeState>> nodes;
    for (const auto* states : {&location.CampaignNodesStates, &location.ChoiceNodeStates}) {
        for (const auto& node : *states)
            nodes.Add(node->NodeUid, node);
    }
    // The index is filled aside and moved in whole, so entries of an earlier build are gone. It
    // shares the node objects with the two lists, but a node listed later is missing until the
    // next build.
    location.NodeStatesByUid = std::move(nodes);
}

}  // namespace Havrel
