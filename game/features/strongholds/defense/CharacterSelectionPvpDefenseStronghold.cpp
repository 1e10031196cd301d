/*
 * Refreshes the portraits of possible defenders and adds the group bonus mark where one is known.
 * Both update methods go through InitializeEntry, which reads the current marks, so a new map of
 * marks shows only once the entries are initialized again.
 */
#include "game/features/strongholds/defense/CharacterSelectionPvpDefenseStronghold.h"

#include <algorithm>

#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void CharacterSelectionPvpDefenseStronghold::UpdatePortrait(const Character& character) {
    const auto row =
        std::ranges::find(Entries, character->Uid(), [](const Row& each) { return each.Data->Uid(); });
    if (row == Entries.end()) return;
    row->Data = character;
    // A row may have no portrait at the moment; its data has been replaced all the same, ready for
    // when it gets one.
    if (row->Entry) InitializeEntry(row->Data, *row->Entry, static_cast<int>(row - Entries.begin()));
}

void CharacterSelectionPvpDefenseStronghold::UpdatePortraits() {
    for (int index = 0; const Row& row : Entries) {
        if (row.Entry) InitializeEntry(row.Data, *row.Entry, index);
        // Rows without a portrait count too, so index stays the row's place in Entries.
        ++index;
    }
}

void CharacterSelectionPvpDefenseStronghold::InitializeEntry(const Character& character,
                                                             CharacterPortraitPvpDefenseStronghold& entry,
                                                             int index) {
    CharacterSelection::InitializeEntry(character, entry, index);
    if (const auto mark = _characterGroupBonusesMap.find(character); mark != _characterGroupBonusesMap.end())
        entry.ShowBonusIcon(mark->second);
}

}  // namespace Havrel
