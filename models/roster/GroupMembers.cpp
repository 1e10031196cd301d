/*
 * Finds the roster characters that belong to a group by testing each one's own group bonus against
 * it.
 */
#include "models/roster/GroupMembers.h"

#include "data/GroupBonusData.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

bool IsInGroup(const RosterCharacterModel& character, const GroupBonusData& group) {
    const auto own = character.Data()->GroupBonus();
    // A character may have no group at all. Groups are compared by uid, so two separate records of
    // the same group still match.
    return own && own->Uid == group.Uid;
}

std::vector<std::shared_ptr<RosterCharacterModel>> GetGroupMembers(const RosterModel& roster,
                                                                   const GroupBonusData& group) {
    std::vector<std::shared_ptr<RosterCharacterModel>> members;
    for (const auto& [uid, character] : roster.CharacterModels()) {
        if (IsInGroup(*character, group)) members.push_back(character);
    }
    return members;
}

}  // namespace Havrel
