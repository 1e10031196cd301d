/*
 * Converts the flat requirement object of a live event, in which the type decides which fields
 * count, into the matching requirement class. ToRequirement picks the class, and the helpers above
 * it fill in what is particular to it. Character requirements go one level deeper, through the two
 * overloads of CreateCharacterSubRequirement. Requirements on what comes before are worked out
 * from the owner and end up as node or event requirements. References that a type depends on pass
 * through Needed, so a missing one fails here and not when the requirement is evaluated.
 */
#include "data/requirements/RequirementObjectExtensions.h"

#include <fmt/format.h>

#include "data/CharacterColorRequirement.h"
#include "data/CharacterEventRequirement.h"
#include "data/CharacterFactionRequirement.h"
#include "data/CharacterGearTierRequirement.h"
#include "data/CharacterOriginRequirement.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterRoleRequirement.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagsRequirement.h"
#include "data/GroupBonusRequirement.h"
#include "data/LevelRequirement.h"
#include "data/MilestoneRequirement.h"
#include "data/NodeRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/TutorialRequirement.h"
#include "data/live-events/RequirementObject.h"
#include "data/logging/HvLogger.h"

namespace Havrel {
namespace {

// Unwraps a reference that the requirement can't do without. The parameter name goes into the
// failure, so that it tells which one was missing.
DataReference Needed(const std::optional<DataReference>& reference, const char* parameterName) {
    ThrowIfNull(reference, parameterName);
    return *reference;
}
// Typed references drop their type here, since the requirements hold plain ones.
template <class T>
DataReference Needed(const FimbrelDataReference<T>& reference, const char* parameterName) {
    return Needed(reference.Reference(), parameterName);
}

// The object marks any mission with a special number, the requirements with an empty optional.
// Other indices pass unchanged, 0 among them.
std::optional<int> ToMissionIndex(int index) {
    return index == RequirementObject::AnyMission ? std::nullopt : std::optional(index);
}

// Starts a requirement with the two fields that all kinds share. It is a template over the object
// too, because requirements and sub-requirements state these fields in unrelated parameters. The
// result isn't const yet, so that the caller can fill in the rest before handing it out as const.
template <class T, class Object>
std::shared_ptr<T> Make(const Object& object) {
    auto requirement = std::make_shared<T>();
    requirement->Link = object.Link;
    requirement->Inverse = object.Inverse;
    return requirement;
}

// Conditions on characters

using SubRequirement = std::shared_ptr<const CharacterSubRequirement>;
using Character = std::optional<DataReference>;

// Adds the character to what the overload above sets. The call with a single argument is what
// selects that overload.
template <class T>
std::shared_ptr<T> Make(const BaseCharacterSubRequirementObject& object, const Character& character) {
    auto requirement = Make<T>(object);
    requirement->Character = character;
    return requirement;
}

// Handles the kinds that can stand alone or inside a group. The character is passed in instead of
// being read from the object, because members of a group take over that of the group.
SubRequirement CreateCharacterSubRequirement(const BaseCharacterSubRequirementObject& object,
                                             const Character& character) {
    switch (object.RequirementType) {
        case CharacterRequirementType::StarRating: {
            auto stars = Make<CharacterStarRatingRequirement>(object, character);
            stars->Rating = object.StarRating;
            stars->Comparison = object.StarRatingComparison;
            return stars;
        }
        case CharacterRequirementType::GearTier: {
            auto gear = Make<CharacterGearTierRequirement>(object, character);
            gear->Tier = object.Tier;
            gear->Comparison = object.GearTierComparison;
            return gear;
        }
        case CharacterRequirementType::Color: {
            auto color = Make<CharacterColorRequirement>(object, character);
            color->Color = object.Color;
            return color;
        }
        case CharacterRequirementType::GroupBonus: {
            auto bonus = Make<GroupBonusRequirement>(object, character);
            bonus->GroupBonus = Needed(object.GroupBonus, "groupBonus");
            return bonus;
        }
        case CharacterRequirementType::Role: {
            auto role = Make<CharacterRoleRequirement>(object, character);
            role->Role = Needed(object.Role, "role");
            return role;
        }
        case CharacterRequirementType::Tags: {
            auto tags = Make<CharacterTagsRequirement>(object, character);
            // A single tag without a reference fails the whole requirement, while an empty list
            // gives a requirement without tags.
            for (const auto& tag : object.Tags)
                tags->Tags.push_back(Needed(tag, "tags"));
            return tags;
        }
        case CharacterRequirementType::Faction: {
            auto faction = Make<CharacterFactionRequirement>(object, character);
            faction->Faction = Needed(object.Faction, "faction");
            return faction;
        }
        case CharacterRequirementType::Origin: {
            auto origin = Make<CharacterOriginRequirement>(object, character);
            origin->Origin = Needed(object.Origin, "origin");
            return origin;
        }
        default:  // a group can't be part of another one
            throw ArgumentOutOfRangeException("RequirementType", "Unhandled requirement type");
    }
}

// Entry point for one sub-requirement, and the one place where groups are made. Members go to the
// overload with two arguments, which refuses the group type, so the nesting ends after one level.
SubRequirement CreateCharacterSubRequirement(const CharacterSubRequirementObject& object) {
    // May be empty: unlike the references that go through Needed, the character is optional here.
    const Character& character = object.SpecificCharacter.Reference();
    if (object.RequirementType != CharacterRequirementType::Group)
        return CreateCharacterSubRequirement(object, character);
    auto group = Make<CharacterSubRequirementGroup>(object, character);
    for (const auto& member : object.SubRequirementGroup)
        group->Requirements.push_back(CreateCharacterSubRequirement(member, character));
    // Members keep the order of the object. A group without members is returned as it is, with an
    // empty list.
    return group;
}

// Conditions on the player

std::shared_ptr<const Requirement> CreateCharacterRequirement(const RequirementObject& object) {
    auto characters = Make<CharacterRequirement>(object);
    // If one sub-requirement fails, the exception leaves this method and no partly filled
    // requirement gets out.
    for (const auto& subRequirement : object.SubRequirements)
        characters->SubRequirements.push_back(CreateCharacterSubRequirement(subRequirement));
    characters->Count = object.NumCharacters;
    characters->Comparison = object.CharacterComparison;
    characters->IgnoreCount = object.IgnoreCount;
    return characters;
}

// Serves both a node named by the object and one derived from the owner. An empty mission index
// stands for the node without a particular mission. Of the reference, the uid alone is kept.
std::shared_ptr<const Requirement> CreateNodeRequirement(const RequirementObject& object,
                                                         const DataReference& nodeUid,
                                                         std::optional<int> missionIndex) {
    auto node = Make<NodeRequirement>(object);
    node->NodeUid = nodeUid.Uid;
    node->MissionIndex = missionIndex;
    return node;
}

// The counterpart for events, which keeps the whole reference instead of the uid. It takes the
// reference by value so that it can be moved into the requirement.
std::shared_ptr<const Requirement> CreateEventRequirement(const RequirementObject& object,
                                                          DataReference eventUid,
                                                          std::optional<int> missionIndex) {
    auto event = Make<CharacterEventRequirement>(object);
    event->EventData = std::move(eventUid);
    event->MissionIndex = missionIndex;
    return event;
}

// Replaces "what comes before" by a concrete node or event. A previous mission lies in the same
// node or event, hence the current uid: with a previous index of 1 in node N, the result asks for
// mission 1 of N. The first mission of a node has no such index and asks for the node before it
// instead. Events have no such fallback.
std::shared_ptr<const Requirement> CreateFromPrevious(const RequirementObject& object,
                                                      const std::optional<RequirementOwner>& owner) {
    if (owner && owner->DataType == RequirementDataType::Event) {
        // Tests whether there is an index, not its value, so that the previous mission 0 counts.
        if (owner->PreviousIndex) {
            // A missing current uid fails with an exception, while a missing previous one is
            // logged and gives null.
            return CreateEventRequirement(object, Needed(ToReference(owner->CurrentUid), "eventData"),
                                          owner->PreviousIndex);
        }
        HvLogger::LogError("Cannot create previous requirement with null previous index.");
    } else if (owner && owner->DataType == RequirementDataType::Node) {
        if (owner->PreviousIndex) {
            return CreateNodeRequirement(object, Needed(ToReference(owner->CurrentUid), "nodeUid"),
                                         owner->PreviousIndex);
        }
        // The empty index asks for the previous node as a whole, just as AnyMission does for a
        // node that the object names.
        if (const auto previous = ToReference(owner->PreviousUid))
            return CreateNodeRequirement(object, *previous, {});
        HvLogger::LogError("Cannot create previous requirement with null previous node uid.");
    } else {
        // Reached without an owner as well as with one that is neither an event nor a node.
        HvLogger::LogError("Failed to make previous requirement.");
    }
    return nullptr;
}

}  // namespace

// The owner matters to the type Previous alone, which is why other callers can leave it out.
// Callers have to expect both outcomes of a bad object: an exception for a missing reference, null
// for a type that isn't handled.
std::shared_ptr<const Requirement> ToRequirement(const RequirementObject& object,
                                                 const std::optional<RequirementOwner>& owner) {
    switch (object.RequirementType) {
        case RequirementType::Level: {
            auto level = Make<LevelRequirement>(object);
            level->Level = object.Level;
            level->Comparison = object.LevelComparison;
            return level;
        }
        case RequirementType::Milestone: {
            auto milestone = Make<MilestoneRequirement>(object);
            milestone->Resource = Needed(object.Resource, "resource");
            milestone->Comparison = object.MilestoneComparison;
            milestone->Amount = object.Amount;
            return milestone;
        }
        case RequirementType::Previous:
            return CreateFromPrevious(object, owner);
        case RequirementType::Node:
            // Here the node comes from the object itself and has to be there, whereas the mission
            // may be left open.
            return CreateNodeRequirement(object, Needed(object.Node, "nodeUid"),
                                         ToMissionIndex(object.NodeMissionIndex));
        case RequirementType::SpecificCharacter: {
            auto character = Make<SpecificCharacterRequirement>(object);
            character->CharacterData = Needed(object.SpecificCharacter, "characterData");
            return character;
        }
        case RequirementType::Character:
            return CreateCharacterRequirement(object);
        case RequirementType::CharacterEvent:
            return CreateEventRequirement(object, Needed(object.Event, "eventData"),
                                          ToMissionIndex(object.EventMissionIndex));
        case RequirementType::Tutorial: {
            auto tutorial = Make<TutorialRequirement>(object);
            tutorial->Tutorial = Needed(object.CompletedTutorial, "tutorial");
            return tutorial;
        }
        // Unlike a failed Previous, this null isn't logged.
        default:
            return nullptr;
    }
}

}  // namespace Havrel
