#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/DataReference.h"
#include "data/LivingWorldNodeIconType.h"
#include "data/MissionDifficulty.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/requirements/RequirementModel.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldLocationModel;
class LivingWorldMissionModel;
class LivingWorldNodeModel;
class RequirementService;
struct LivingWorldConfig;
struct LivingWorldMission;
struct Mission;
struct SpriteDataRef;

/// Rules of the campaign that several screens share.
namespace LivingWorldUtil {

void UpdateNodeRequirementsMet(LivingWorldLocationModel& location, const RequirementService& requirements);
/// Also the states of its sectors, and the status of the chapters in those that aren't locked.
void UpdateNodeRequirementsAndStatus(LivingWorldLocationModel& location,
                                     const RequirementService& requirements);

/// The marker of a node or mission. None, mostly with a warning, when it can't be had; a null sprite for a
/// kind that needs no marker.
std::optional<std::shared_ptr<const SpriteDataRef>> TryGetSpriteForNodeIconType(
    const IDatabaseService& database, const LivingWorldConfig& config,
    std::optional<LivingWorldNodeIconType> iconType, const std::optional<DataReference>& icon,
    std::string_view nodeName);

/// For `SetLocalizedText`.
std::string GetFormattedMissionName(const LivingWorldNodeModel& node, const LivingWorldMission& mission);

/// Who may fight on that side of the campaign. Any side but the heroes' is the villains'.
std::optional<RequirementModel> GetFactionRequirement(const IDatabaseService& database,
                                                      PseudoEnums::Faction faction);
/// The battle's own, or else those of the side.
std::vector<RequirementModel> GetAllRequirementsModelForCampaignMission(
    const IDatabaseService& database, const LivingWorldMissionModel& mission, PseudoEnums::Faction faction,
    MissionDifficulty difficulty);

}  // namespace LivingWorldUtil

}  // namespace Havrel
