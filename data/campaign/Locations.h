#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/DataReference.h"

namespace Havrel {

struct LivingWorldLocationData;
struct LivingWorldLocationState;
struct LivingWorldNodeData;
struct LivingWorldState;

/// All nodes of a location, those of the campaign first.
std::vector<std::shared_ptr<const LivingWorldNodeData>> Nodes(const LivingWorldLocationData& location);

/// What is told when a sector opens. None for a sector that the location doesn't have.
std::optional<DataReference> GetNarrativeSequence(const LivingWorldLocationData& location, int sectorIndex);
std::optional<std::string> GetSectorDescriptionKey(const LivingWorldLocationData& location, int sectorIndex);

/// Replaces what is known of the same location. A new one isn't added.
void UpdateLocationState(LivingWorldState& world, const std::shared_ptr<LivingWorldLocationState>& location);

/// Fills `NodeStatesByUid`. No two nodes may have the same uid.
void BuildNodeCache(LivingWorldLocationState& location);

}  // namespace Havrel
