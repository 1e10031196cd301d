#pragma once

#include "models/requirements/CharacterMatching.h"
#include "models/teams/AbstractTeamSelectionModel.h"

namespace Havrel {

/// Those who are in the current team, in the order of their slots.
inline CharacterList MembersOf(const AbstractTeamSelectionModel& model) {
    CharacterList members;
    for (const TeamCharacter& slot : model.CurrentTeamCharacters()) {
        if (slot.Character) members.push_back(slot.Character);
    }
    return members;
}

}  // namespace Havrel
