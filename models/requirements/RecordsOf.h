#pragma once

#include <memory>
#include <span>
#include <vector>

#include "data/Requirement.h"
#include "models/requirements/RequirementModel.h"

namespace Havrel {

/// As the requirement service and the texts take them.
inline std::vector<std::shared_ptr<const Requirement>> RecordsOf(std::span<const RequirementModel> models) {
    std::vector<std::shared_ptr<const Requirement>> records;
    for (const RequirementModel& model : models)
        records.push_back(model.Requirement);
    return records;
}

}  // namespace Havrel
