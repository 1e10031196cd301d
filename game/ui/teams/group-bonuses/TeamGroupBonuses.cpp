/*
 * Gathers a team's members by the bonus they carry, and compares bonuses by Uid, not by pointer.
 * Carriers of A, B, A give A with two members, then B with one; groups of one are kept.
 */
#include "game/ui/teams/group-bonuses/TeamGroupBonuses.h"

#include <algorithm>

#include "data/GroupBonusData.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

TeamGroupBonuses CalculateTeamGroupBonuses(const CharacterList& team) {
    TeamGroupBonuses bonuses;
    for (const auto& member : team) {
        const auto bonus = member ? member->Data()->GroupBonus() : nullptr;
        if (!bonus) continue;
        auto found = std::ranges::find(bonuses, bonus->Uid, [](const auto& each) { return each.first->Uid; });
        // `insert` may move the storage, so its result replaces the old iterator.
        if (found == bonuses.end()) found = bonuses.insert(found, {bonus, {}});
        found->second.push_back(member);
    }
    return bonuses;
}

}  // namespace Havrel
