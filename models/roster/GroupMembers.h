/*
 * Declares the test for membership in a group and the search of a roster that builds on it.
 */
#pragma once

#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class RosterCharacterModel;
class RosterModel;
struct GroupBonusData;

// False for a character without a group.
bool IsInGroup(const RosterCharacterModel& character, const GroupBonusData& group);
/// Recruited or not.
std::vector<std::shared_ptr<RosterCharacterModel>> GetGroupMembers(const RosterModel& roster,
                                                                   const GroupBonusData& group);

}  // namespace Havrel
