/*
 * Builds the default requirement and searches lists of requirements by class.
 */
#include "data/requirements/Requirements.h"

#include <algorithm>

#include "data/LevelRequirement.h"

namespace Havrel {

std::shared_ptr<const Requirement> DefaultRequirement() {
    auto requirement = std::make_shared<LevelRequirement>();
    requirement->Level = 1;
    requirement->Comparison = RequirementComparison::GreaterEqual;
    return requirement;
}

bool RequirementListContainsAnyType(std::span<const std::shared_ptr<const Requirement>> requirements,
                                    std::initializer_list<const RecordType*> types, bool exclusive) noexcept {
    // Compares the addresses of the record types, so the list has to name the very class that a
    // requirement reports. Entries must not be null.
    const auto isListed = [&](const auto& requirement) {
        return std::ranges::find(types, &requirement->GetRecordType()) != types.end();
    };
    if (!exclusive) return std::ranges::any_of(requirements, isListed);
    // all_of is true for an empty list, hence the extra test.
    return !requirements.empty() && std::ranges::all_of(requirements, isListed);
}

}  // namespace Havrel
