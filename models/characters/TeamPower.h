#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ICharacterDataWrapper;
class IDatabaseService;
struct CharacterState;
struct TeamsState;

/// Of a character as trained and equipped by its player. Never below 0.
int GetPowerRating(const ICharacterDataWrapper& character, const CharacterState& state);

/// The power of the strongest team that a player saved for the faction. Each character in these teams has to
/// have a state; one that the design no longer knows adds nothing.
int GetStrongestTeamPower(const TeamsState& teams, std::string_view factionUid,
                          const OrderedDictionary<std::string, std::shared_ptr<CharacterState>>& states,
                          const IDatabaseService& database);

}  // namespace Havrel
