/*
 * Picks the player's characters for the town square: the strongest recruits of each faction form a
 * pool, and chance draws up to two from it.
 */
#include "game/shell/home/hub/ShowcaseCharacters.h"

#include "data/CharacterFactionData.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/roster/RosterModel.h"
#include "support/random/Shuffle.h"

namespace Havrel {

std::vector<std::shared_ptr<RosterCharacterModel>> GetShowcaseCharacters(const RosterModel& roster) {
    constexpr std::size_t PotentialShowcaseCharactersMax = 5;
    std::vector<std::shared_ptr<RosterCharacterModel>> candidates;
    for (const std::string_view faction : PseudoEnums::Described<PseudoEnums::Faction>::Uids) {
        std::vector<std::shared_ptr<RosterCharacterModel>> members;
        for (const auto& [uid, character] : roster.CharacterModels()) {
            // A character may have no faction, and then it is never a candidate.
            const auto own = character->Data()->Faction();
            if (character->IsRecruited() && own && UidOf(*own) == faction) members.push_back(character);
        }
        std::ranges::stable_sort(members, std::greater(),
                                 [](const auto& each) { return each->GetPowerRating(); });
        // The minimum matters, as resizing a shorter list to five would append null pointers.
        // Factions with 7 and 3 recruits give 5 and 3 candidates.
        members.resize(std::min(members.size(), PotentialShowcaseCharactersMax));
        candidates.insert(candidates.end(), members.begin(), members.end());
    }
    // Has to come before the cut, or the first faction would fill both places every time.
    Shuffle(candidates);
    candidates.resize(std::min<std::size_t>(candidates.size(), 2));
    return candidates;
}

}  // namespace Havrel
