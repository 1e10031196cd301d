#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct CharacterRequirement;
struct CharacterSubRequirement;
struct Requirement;
struct RewardBonusData;
struct RewardBonusObject;

// How requirements read to the player.

/// Of the first of them. The prefix is "Requires".
std::string GetRequirementsLocalization(std::span<const std::shared_ptr<const Requirement>> requirements,
                                        const IDatabaseService& database, bool includeRequiresPrefix);
/// Mentions two of its conditions at most.
std::string GetCharacterRequirementLocalization(const CharacterRequirement& requirement,
                                                const IDatabaseService& database);
/// For a button; empty for a group.
std::string GetSubRequirementLocalizedText(const CharacterSubRequirement& condition,
                                           const IDatabaseService& database);
/// Of a condition that names a character. Only one about gear has a text.
std::string GetSpecificCharacterSubRequirementLoc(const CharacterSubRequirement& condition,
                                                  const IDatabaseService& database);

/// What a bonus adds to a reward, and for whom.
std::string GetLocalizedRewardBonus(const RewardBonusData& bonus, const IDatabaseService& database);
std::string GetLocalizedRewardBonus(const RewardBonusObject& bonus, const IDatabaseService& database);

// Keys, for views that fill in the variables themselves. A kind that has none is refused.
std::string_view GetRequirementLocKey(const Requirement& requirement);
std::string_view GetSubRequirementLoc(const CharacterSubRequirement& condition);

}  // namespace Havrel
