/*
 * Works out the power of a player's characters and teams from their saved states. A team's power
 * is the sum of its characters' ratings, and the strongest team of a faction is found by comparing
 * these sums. Slots that can't be rated add nothing and don't rule out their team.
 */
#include "models/characters/TeamPower.h"

#include <algorithm>

#include "data/CharacterState.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "models/characters/CharacterDataWrapper.h"

namespace Havrel {

int GetPowerRating(const ICharacterDataWrapper& character, const CharacterState& state) {
    const CharacterStrength strength{.Level = state.Level,
                                     .PowerMoveAbilityLevel = state.PowerMoveAbilityLevel,
                                     .PassiveAbilityLevel = state.PassiveAbilityLevel,
                                     .GearTier = state.GearTier};
    // The clamp keeps a negative rating from lowering the sum of a team.
    return std::max(0, character.GetPowerRating(strength, state.GearItemsEquipped));
}

// Returns 0 when the faction has no saved teams. With teams of 300 + 200 and 450 the result is
// 500.
int GetStrongestTeamPower(const TeamsState& teams, std::string_view factionUid,
                          const OrderedDictionary<std::string, std::shared_ptr<CharacterState>>& states,
                          const IDatabaseService& database) {
    const FactionTeamsState* const faction = teams.FactionsTeams.FindObject(factionUid);
    if (!faction) return 0;
    int strongest = 0;
    for (const auto& team : faction->Teams) {
        int power = 0;
        for (const auto& slot : team->CharacterTeamStates) {
            // An empty slot has no reference, or one with an empty uid.
            if (!slot->Character || slot->Character->Uid.empty()) continue;
            const CharacterState* const state = states.FindObject(slot->Character->Uid);
            if (!state) continue;  // the teams may be another player's
            if (const auto character =
                    CharacterDataWrapper::CreateCharacterDataWrapper(database, *slot->Character))
                power += GetPowerRating(*character, *state);
        }
        strongest = std::max(strongest, power);
    }
    return strongest;
}

}  // namespace Havrel
