/*
 * Picks out of battle restrictions the requirements that concern characters and wraps each in a
 * RequirementModel. One function goes through many restrictions and warns about what it leaves
 * out; the other takes a single restriction and filters silently.
 */
#include "models/requirements/SetupRequirementModels.h"

#include <fmt/core.h>

#include "core/errors/TypeName.h"
#include "data/BattleRestriction.h"
#include "data/CharacterRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

std::vector<RequirementModel> SetupRequirementModels(
    std::span<const std::shared_ptr<const BattleRestriction>> restrictions) {
    std::vector<RequirementModel> models;
    for (const auto& restriction : restrictions) {
        if (!restriction) continue;
        for (const auto& requirement : restriction->BattleRequirements) {
            if (!requirement) continue;
            // Taken as a reference so that `typeid` gives the actual kind of the requirement
            // rather than the pointer's type. The comparison is exact: a type derived from one of
            // these two would be warned about and left out.
            const Requirement& asked = *requirement;
            if (typeid(asked) == typeid(CharacterRequirement) ||
                typeid(asked) == typeid(SpecificCharacterRequirement)) {
                models.emplace_back(requirement);
            } else {
                HvLogger::LogWarning(
                    fmt::format("Unsupported requirement type: {}.", ShortTypeName(typeid(asked))));
            }
        }
    }
    return models;
}

std::vector<RequirementModel> CharacterRequirementModels(const BattleRestriction& restriction) {
    std::vector<RequirementModel> models;
    for (const auto& requirement : restriction.BattleRequirements) {
        // A null entry casts to null and is dropped. Unlike `typeid` above, the cast also accepts
        // types derived from CharacterRequirement.
        if (dynamic_cast<const CharacterRequirement*>(requirement.get())) models.emplace_back(requirement);
    }
    return models;
}

}  // namespace Havrel
