#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "data/RequirementDataType.h"

namespace Havrel {

struct Requirement;
struct RequirementObject;

/// Where a requirement stands, for those that ask for what comes before. Missions count within their node or
/// event.
struct RequirementOwner {
    RequirementDataType DataType{};
    std::string_view PreviousUid;  // of the node before; empty for the first
    std::string_view CurrentUid;
    std::optional<int> PreviousIndex;  // of the mission before; none for the first
};

/// The requirement that a live event states, as the design data would. Null for kinds that live events can't
/// state, and, reported, where nothing comes before. Fails when the object doesn't name what it is about.
std::shared_ptr<const Requirement> ToRequirement(const RequirementObject& object,
                                                 const std::optional<RequirementOwner>& owner = {});

}  // namespace Havrel
