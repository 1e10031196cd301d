/*
 * Builds the tree of models that mirrors a requirement and its conditions, with an unset tick at
 * each node for others to fill in.
 */
#include "models/requirements/RequirementModel.h"

#include <algorithm>

#include "data/CharacterRequirement.h"
#include "data/CharacterSubRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/Requirement.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

SubRequirementModel::SubRequirementModel(std::shared_ptr<const CharacterSubRequirement> subRequirement)
    : SubRequirement(std::move(subRequirement)) {
    // The member is read because the parameter has been moved from. Each emplace_back runs this
    // constructor again, so groups within groups are unfolded until a condition that isn't a group
    // ends the recursion.
    if (const auto* group = RecordCast<CharacterSubRequirementGroup>(SubRequirement.get())) {
        for (const auto& member : group->Requirements)
            SubRequirements.emplace_back(member);
    }
}

RequirementModel::RequirementModel(std::shared_ptr<const Havrel::Requirement> requirement)
    : Requirement(std::move(requirement)) {
    if (const auto* characters = RecordCast<CharacterRequirement>(Requirement.get())) {
        for (const auto& condition : characters->SubRequirements)
            SubRequirements.emplace_back(condition);
    }
}

int RequirementModel::GetCount() const noexcept {
    const auto* characters = RecordCast<CharacterRequirement>(Requirement.get());
    // Ignoring the count gives -1 too, the same as a requirement of another kind.
    return characters && !characters->IgnoreCount ? characters->Count : -1;
}

// Reads the stored ticks without evaluating anything, and links don't matter: one unset tick makes
// it false even for an alternative.
bool AreAllMet(std::span<const RequirementModel> requirements) noexcept {
    return std::ranges::all_of(requirements, &RequirementModel::IsMet);
}

}  // namespace Havrel
