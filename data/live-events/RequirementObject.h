/*
 * Describes conditions on a player and on the player's characters as plain data, without
 * evaluating them. A RequirementObject may hold sub-requirements on characters, and each of those
 * may hold a group of further conditions, where the nesting ends. Every level has a `Fields` that
 * pairs payload keys with members. It takes the object as `auto&`, so the same list serves
 * constant and changeable objects.
 */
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
    // The empty braces set the enum to its zero value. Without them a freshly made object would
    // hold an indeterminate one, and the type decides how the rest is read.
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

    // The object may be of a derived type: CharacterSubRequirementGroupObject inherits this list
    // unchanged, and CharacterSubRequirementObject calls it for the shared part.
    static void Fields(auto& self, auto&& field) {
        field("type", self.RequirementType);
        field("inverse", self.Inverse);
        field("link", self.Link);
        // Keys and members don't always share a name, as here, so take the spelling from this list
        // when you write a payload.
        field("rating", self.StarRating);
        field("starRatingComparison", self.StarRatingComparison);
        field("tier", self.Tier);
        field("gearTierComparison", self.GearTierComparison);
        field("color", self.Color);
        field("role", self.Role);
        field("groupBonus", self.GroupBonus);
        field("tags", self.Tags);
        field("faction", self.Faction);
        field("origin", self.Origin);
    }
};

/// One of a group of conditions.
struct CharacterSubRequirementGroupObject : BaseCharacterSubRequirementObject {};

// A condition on characters that can also name one of them and carry a group. The conditions of
// its base apply to the object itself, beside those in the group.
struct CharacterSubRequirementObject : BaseCharacterSubRequirementObject {
    CharacterDataReference SpecificCharacter;
    // Its elements have no group of their own, which limits the depth to this one level.
    std::vector<CharacterSubRequirementGroupObject> SubRequirementGroup;

    static void Fields(auto& self, auto&& field) {
        field("specificCharacter", self.SpecificCharacter);
        field("subRequirementGroup", self.SubRequirementGroup);
        // The inherited list is hidden by this one and has to be called. Without it, the type and
        // all the shared conditions would be dropped.
        BaseCharacterSubRequirementObject::Fields(self, field);
    }
};

/// A condition on the player.
struct RequirementObject {
    // Lies outside the indexes that count from 0, so it can't be mistaken for the first mission.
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
    // Starts as `AnyMission` rather than 0, since 0 would quietly tie the condition to one
    // mission. EventMissionIndex does the same.
    int NodeMissionIndex = AnyMission;
    EventDataReference Event;
    int EventMissionIndex = AnyMission;
    TutorialDataReference CompletedTutorial;
    CharacterDataReference SpecificCharacter;
    int NumCharacters = 0;
    bool IgnoreCount = false;
    RequirementComparison CharacterComparison{};
    std::vector<CharacterSubRequirementObject> SubRequirements;

    // A new member needs a line here too, or it keeps its default whatever the payload says.
    static void Fields(auto& self, auto&& field) {
        field("type", self.RequirementType);
        field("inverse", self.Inverse);
        field("link", self.Link);
        field("level", self.Level);
        field("levelComparison", self.LevelComparison);
        field("resource", self.Resource);
        field("amount", self.Amount);
        field("milestoneComparison", self.MilestoneComparison);
        field("node", self.Node);
        field("nodeMissionIndex", self.NodeMissionIndex);
        field("event", self.Event);
        field("eventMissionIndex", self.EventMissionIndex);
        // The keys "tutorialid" and "characterid" fill CompletedTutorial and SpecificCharacter;
        // neither key can be derived from its member's name.
        field("tutorialid", self.CompletedTutorial);
        field("characterid", self.SpecificCharacter);
        field("numCharacters", self.NumCharacters);
        field("ignorecount", self.IgnoreCount);
        field("characterComparison", self.CharacterComparison);
        field("subRequirements", self.SubRequirements);
    }
};

}  // namespace Havrel
