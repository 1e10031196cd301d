#pragma once

#include <vector>

#include "data/CharacterRequirementType.h"
#include "data/ColorType.h"
#include "data/RequirementComparison.h"
#include "data/RequirementLink.h"
#include "data/RequirementType.h"
#include "data/database/FimbrelDataReference.h"

// Requirements as live events state them: the type tells which of the members count.

namespace Havrel {

/// A condition on a single character.
struct BaseCharacterSubRequirementObject {
    CharacterRequirementType RequirementType{};
    bool Inverse = false;
    RequirementLink Link{};
    int StarRating = 0;
    RequirementComparison StarRatingComparison{};
    int Tier = 0;
    RequirementComparison GearTierComparison{};
    ColorType Color{};
    CharacterRoleDataReference Role;
    GroupBonusDataReference GroupBonus;
    std::vector<CharacterTagDataReference> Tags;
    CharacterFactionDataReference Faction;
    CharacterOriginDataReference Origin;
};

/// One of a group of conditions.
struct CharacterSubRequirementGroupObject : BaseCharacterSubRequirementObject {};

struct CharacterSubRequirementObject : BaseCharacterSubRequirementObject {
    CharacterDataReference SpecificCharacter;
    std::vector<CharacterSubRequirementGroupObject> SubRequirementGroup;
};

/// A condition on the player.
struct RequirementObject {
    static constexpr int AnyMission = -1;

    ::Havrel::RequirementType RequirementType{};
    bool Inverse = false;
    RequirementLink Link{};
    int Level = 0;
    RequirementComparison LevelComparison{};
    MilestoneResourceDataReference Resource;
    int Amount = 0;
    RequirementComparison MilestoneComparison{};
    LivingWorldNodeDataReference Node;
    int NodeMissionIndex = AnyMission;
    EventDataReference Event;
    int EventMissionIndex = AnyMission;
    TutorialDataReference CompletedTutorial;
    CharacterDataReference SpecificCharacter;
    int NumCharacters = 0;
    bool IgnoreCount = false;
    RequirementComparison CharacterComparison{};
    std::vector<CharacterSubRequirementObject> SubRequirements;
};

}  // namespace Havrel
