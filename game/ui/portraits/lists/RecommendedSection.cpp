/*
 * Fills the rows of two lists of recommended characters. Each row first goes through ResetEntry,
 * which also attaches the handler that passes taps on, and only then gets its character.
 */
#include "game/ui/portraits/lists/RecommendedSection.h"

#include <algorithm>

#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void PrebattleRecommendedSection::InitializeEntry(const Character& character,
                                                  CharacterPortraitPrebattlePlayer& entry, int) {
    const bool isInTeam = std::ranges::count(_currentTeamMembers, character->Uid(), &DataReference::Uid) > 0;
    // A character that the map lacks gets no bonus icon, the same as one mapped to false.
    const auto synergy = _characterToSynergizesMap.find(character);
    ResetEntry(entry);
    entry.Initialize(character, isInTeam, false);
    entry.ShowBonusIcon(synergy != _characterToSynergizesMap.end() && synergy->second);
}

void GearNeededSection::Initialize(std::span<const Character> characters) {
    Hide();
    RecommendedSection::Initialize(characters);
}

void GearNeededSection::InitializeEntry(const Character& character, CharacterPortraitGear& entry, int) {
    ResetEntry(entry);
    entry.Initialize(character);
}

}  // namespace Havrel
