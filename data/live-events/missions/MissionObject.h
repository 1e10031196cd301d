/*
 * Describes a mission as shown in an event: the reference to the mission itself, a name,
 * requirements, a character, the narrative before and after, and a bonus for fitting teams. The
 * records only hold data, and their Fields methods tie each member to its key.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/database/FimbrelDataReference.h"
#include "data/live-events/RequirementObject.h"

namespace Havrel {

/// More rewards, in percent, for a team that meets the requirements.
struct RewardBonusObject {
    int Multiplier = 0;
    std::vector<RequirementObject> Requirements;

    static void Fields(auto& self, auto&& field) {
        field("multiplier", self.Multiplier);
        field("requirements", self.Requirements);
    }
};

/// A mission of the design as an event presents it.
struct MissionObject {
    // Qualified, since the member has the same name as its type.
    Havrel::MissionDataReference MissionDataReference;
    std::string MissionNameLoc;
    std::vector<RequirementObject> Requirements;
    Havrel::CharacterDataReference CharacterDataReference;
    NarrativeSequenceDataReference NarrativeSequenceStart;
    NarrativeSequenceDataReference NarrativeSequenceEnd;
    // Empty when the mission has no bonus, which differs from a bonus with a multiplier of 0.
    std::optional<RewardBonusObject> RewardBonus;

    static void Fields(auto& self, auto&& field) {
        field("mission", self.MissionDataReference);
        field("missionName", self.MissionNameLoc);
        field("requirements", self.Requirements);
        field("character", self.CharacterDataReference);
        field("narrativeStart", self.NarrativeSequenceStart);
        field("narrativeEnd", self.NarrativeSequenceEnd);
        field("rewardBonus", self.RewardBonus);
    }
};

}  // namespace Havrel
