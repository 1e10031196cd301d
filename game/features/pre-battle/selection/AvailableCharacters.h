#pragma once

#include <span>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

class AbstractTeamSelectionModel;

// Both sort the roster, and fill the model's two lists with those whom its requirements let in: the recruited
// ones, and the others.

void ListAvailableCharacters(AbstractTeamSelectionModel& model);

/// A requirement that counts its characters and has enough of them lets everybody in. Nemeses of the enemies
/// come first.
void ListAvailableCharactersAgainst(AbstractTeamSelectionModel& model,
                                    std::span<const std::string> enemyUids);

}  // namespace Havrel
