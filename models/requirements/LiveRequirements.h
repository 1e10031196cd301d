#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "data/live-events/RequirementObject.h"
#include "data/requirements/RequirementObjectExtensions.h"
#include "models/requirements/RequirementModel.h"

namespace Havrel {

struct Requirement;

/// `ToRequirement` for content that may be broken: a requirement that doesn't name what it is about is
/// reported, and nobody meets it.
std::shared_ptr<const Requirement> ToCheckedRequirement(const RequirementObject& object,
                                                        const std::optional<RequirementOwner>& owner = {});

std::vector<std::shared_ptr<const Requirement>> ToRequirements(
    std::span<const RequirementObject> objects, const std::optional<RequirementOwner>& owner = {});
std::vector<RequirementModel> ToRequirementModels(std::span<const RequirementObject> objects,
                                                  const RequirementOwner& owner = {});

}  // namespace Havrel
