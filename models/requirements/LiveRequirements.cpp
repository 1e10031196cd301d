/*
 * Converts requirements of live content into records and models while keeping one faulty entry
 * from stopping the rest.
 */
#include "models/requirements/LiveRequirements.h"

#include "core/errors/Errors.h"
#include "data/LevelRequirement.h"
#include "data/Requirement.h"
#include "data/RequirementComparison.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

std::shared_ptr<const Requirement> ToCheckedRequirement(const RequirementObject& object,
                                                        const std::optional<RequirementOwner>& owner) {
    try {
        return ToRequirement(object, owner);
    } catch (const Exception& failure) {
        HvLogger::LogException(failure);
        // Level keeps its default, and the substitute relies on no player being below it. The link
        // is copied so that the entry keeps its place in the chain: in "A or broken", A can still
        // satisfy the list. Inverse must not be set, as it would make everyone meet it.
        auto belowFirstLevel = std::make_shared<LevelRequirement>();
        belowFirstLevel->Link = object.Link;
        belowFirstLevel->Comparison = RequirementComparison::Less;
        return belowFirstLevel;
    }
}

// Gives one entry for each object in the same order, which matters because links refer to what
// stands before them.
std::vector<std::shared_ptr<const Requirement>> ToRequirements(std::span<const RequirementObject> objects,
                                                               const std::optional<RequirementOwner>& owner) {
    std::vector<std::shared_ptr<const Requirement>> requirements;
    for (const RequirementObject& object : objects)
        requirements.push_back(ToCheckedRequirement(object, owner));
    return requirements;
}

std::vector<RequirementModel> ToRequirementModels(std::span<const RequirementObject> objects,
                                                  const RequirementOwner& owner) {
    const auto requirements = ToRequirements(objects, owner);
    // Each record goes through the model's constructor, so the ticks all start unset.
    return {requirements.begin(), requirements.end()};
}

}  // namespace Havrel
