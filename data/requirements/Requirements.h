#pragma once

#include <initializer_list>
#include <memory>
#include <span>

#include "core/Namespaces.h"

namespace Ovrin {
class RecordType;
}

namespace Havrel {

struct Requirement;

/// One that every player meets.
std::shared_ptr<const Requirement> DefaultRequirement();

/// Whether one of the requirements is of one of the classes: `{&LevelRequirement::WireType}`. If `exclusive`,
/// whether there are any and all of them are.
bool RequirementListContainsAnyType(std::span<const std::shared_ptr<const Requirement>> requirements,
                                    std::initializer_list<const RecordType*> types, bool exclusive) noexcept;

}  // namespace Havrel
