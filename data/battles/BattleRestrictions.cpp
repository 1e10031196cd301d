/*
 * Checks whether a battle restriction keeps within the limits of what can be shown, and words the
 * first fault found. `IsDataValid` asks the overloads of `FindFault`, which go from the
 * restriction to its requirements and on to their subrequirements. An empty text means no fault
 * all the way up; the name of the restriction is put in front only at the end.
 */
#include "data/battles/BattleRestrictions.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/BattleRestriction.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagsRequirement.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

constexpr std::size_t MaxSubSubRequirements = 3;

// Tags count one by one, so a requirement with four tags exceeds the limit of three just as a
// group of four does. A group inside a group counts as one, because members aren't opened.
std::size_t SizeOf(const CharacterSubRequirement* requirement) {
    if (const auto* tags = RecordCast<CharacterTagsRequirement>(requirement)) return tags->Tags.size();
    const auto* group = RecordCast<CharacterSubRequirementGroup>(requirement);
    return group ? group->Requirements.size() : 1;
}

// Looks at the direct members of a group; the link of the group itself doesn't matter here.
bool HasOrLink(const CharacterSubRequirement* requirement) {
    const auto* group = RecordCast<CharacterSubRequirementGroup>(requirement);
    return group && std::ranges::any_of(group->Requirements, [](const auto& member) {
               return member && member->Link == RequirementLink::Or;
           });
}

/// What is wrong with the requirement, to follow the name of its restriction.
std::string FindFault(const CharacterRequirement& requirement) {
    const std::size_t count = requirement.SubRequirements.size();
    if (count != 1 && count != 2) return "doesn't have 1 or 2 subrequirements.";
    // The range of 1 to 5 holds only where the count is used; with `IgnoreCount` any number
    // passes.
    if (!requirement.IgnoreCount && (requirement.Count < 1 || requirement.Count > 5)) {
        return "has an invalid number of characters.";
    }
    for (const auto& subRequirement : requirement.SubRequirements) {
        // Comes before the size check, so a group of four with an OR link is reported for the
        // link.
        if (HasOrLink(subRequirement.get())) return "has an OR link inside a subrequirement group.";
        if (SizeOf(subRequirement.get()) > MaxSubSubRequirements) {
            return fmt::format("has more than {} subRequirements in a requirement group.",
                               MaxSubSubRequirements);
        }
    }
    return {};
}

std::string FindFault(const BattleRestriction& restriction) {
    if (restriction.BattleRequirements.size() > 2) return "has more than two battle requirements.";
    for (const auto& requirement : restriction.BattleRequirements) {
        const auto* ofCharacters = RecordCast<CharacterRequirement>(requirement.get());
        // Requirements of other kinds have no rules here and pass.
        std::string fault = ofCharacters ? FindFault(*ofCharacters) : "";
        if (!fault.empty()) return fault;
    }
    return {};
}

}  // namespace

bool IsDataValid(const BattleRestriction& restriction, std::string& error) {
    // Overwrites whatever the caller's text held, so it is empty after a success.
    error = FindFault(restriction);
    if (error.empty()) return true;
    error = fmt::format("BattleRestriction {} {}", restriction.FriendlyName.value_or(""), error);
    return false;
}

}  // namespace Havrel
