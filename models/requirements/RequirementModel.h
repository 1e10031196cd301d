#pragma once

#include <memory>
#include <span>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

struct CharacterSubRequirement;
struct Requirement;

/// A condition on a character of a team, with the tick that screens show beside it.
struct SubRequirementModel {
    explicit SubRequirementModel(std::shared_ptr<const CharacterSubRequirement> subRequirement);

    std::shared_ptr<const CharacterSubRequirement> SubRequirement;  // may be null
    std::vector<SubRequirementModel> SubRequirements;               // of a group
    bool IsMet = false;
};

/// A requirement with the tick that screens show beside it. Whoever evaluates it sets `IsMet`.
struct RequirementModel {
    explicit RequirementModel(std::shared_ptr<const Havrel::Requirement> requirement);

    bool HasSubRequirements() const noexcept { return !SubRequirements.empty(); }
    /// How many characters it asks for; -1 when it doesn't count any.
    int GetCount() const noexcept;

    std::shared_ptr<const Havrel::Requirement> Requirement;  // may be null
    std::vector<SubRequirementModel> SubRequirements;        // of one about characters
    bool IsMet = false;
};

/// True when there are none.
bool AreAllMet(std::span<const RequirementModel> requirements) noexcept;

}  // namespace Havrel
