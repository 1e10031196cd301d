#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "data/CharacterStatType.h"

namespace Havrel {

class MainEquippableItemModel;
class ResourceModel;
class RosterCharacterModel;

/// Null for a slot that the tier doesn't have, or that asks for nothing.
std::shared_ptr<MainEquippableItemModel> FindSlotItem(const RosterCharacterModel& character, int slotIndex,
                                                      const ResourceModel& resources);

/// What each of the slot's bonuses comes to in the character's stats.
std::vector<std::pair<CharacterStatType, int>> GetSlotStatDifferences(const RosterCharacterModel& character,
                                                                      int slotIndex);

}  // namespace Havrel
