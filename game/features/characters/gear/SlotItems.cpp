/*
 * Looks up the item a gear slot asks for and computes what wearing it changes in the character's
 * stats.
 */
#include "game/features/characters/gear/SlotItems.h"

#include "data/GearSlot.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

std::shared_ptr<MainEquippableItemModel> FindSlotItem(const RosterCharacterModel& character, int slotIndex,
                                                      const ResourceModel& resources) {
    const GearSlots slots = character.GetGearSlots();
    // A negative index turns into a huge unsigned one, so a single comparison covers both ends.
    const auto at = static_cast<std::size_t>(slotIndex);
    if (at >= slots.size() || !slots[at] || !slots[at]->GearItem) return nullptr;
    return resources.GetMainEquipableItemModel(EquipmentKind::Gear, slots[at]->GearItem->Uid);
}

std::vector<std::pair<CharacterStatType, int>> GetSlotStatDifferences(const RosterCharacterModel& character,
                                                                      int slotIndex) {
    // A copy, so trying the slot on and off leaves the character's state untouched; the resize
    // adds unequipped slots where the list is short.
    std::vector<bool> equipped = character.RemoteCharacterState()->GearItemsEquipped;
    equipped.resize(character.GetGearSlots().size());
    const auto valueWith = [&](CharacterStatType stat, bool isWorn) {
        // Sets the flag on each call, so the order in which the two operands below are evaluated
        // doesn't matter.
        equipped.at(static_cast<std::size_t>(slotIndex)) = isWorn;
        return character.Data()->GetComputedStat(stat, character.Level(), character.GearTier(), equipped);
    };
    std::vector<std::pair<CharacterStatType, int>> differences;
    // A stat of 120 with the item and 105 without it gives 15.
    for (const auto& [stat, bonus] : character.GetGearSlot(slotIndex).GearSlotBonuses)
        differences.emplace_back(stat, valueWith(stat, true) - valueWith(stat, false));
    return differences;
}

}  // namespace Havrel
