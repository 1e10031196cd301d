#pragma once

#include <memory>
#include <string_view>
#include <vector>

namespace Havrel {

struct CampaignNodeData;
struct ChoiceNodeData;
struct LivingWorldLocationData;

/// Finds the records that name an asset, so that its spawn points always match the design. Each gives nothing
/// for an asset that no record names.
namespace MapDesign {

std::shared_ptr<const LivingWorldLocationData> LocationOfMap(std::string_view assetName);
std::shared_ptr<const CampaignNodeData> ChapterOfLayout(std::string_view assetName);
std::vector<std::shared_ptr<const ChoiceNodeData>> ChoiceNodesOfSector(std::string_view assetName);

}  // namespace MapDesign

}  // namespace Havrel
