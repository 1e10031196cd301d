#pragma once

#include <span>
#include <string>

#include "models/requirements/CharacterMatching.h"

namespace Havrel {

class AbstractTeamSelectionModel;

// Both sort the roster, and fill the model's two lists with those whom its requirements let in: the recruited
// ones, and the others.

void ListAvailableCharacters(AbstractTeamSelectionModel& model);

/// A requirement that counts its characters and has enough of them lets everybody in. Nemeses of the enemies
/// come first.
void ListAvailableCharactersAgainst(AbstractTeamSelectionModel& model,
                                    std::span<const std::string> enemyUids);

/// Who is best put into the slots that no guest takes: first those whom the requirements count, then the
/// strongest of the rest. Nobody whom the battle keeps out is among them.
CharacterList RecommendTeam(const AbstractTeamSelectionModel& model);

}  // namespace Havrel
