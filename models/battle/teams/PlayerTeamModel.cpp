/*
 * Finds, adds and removes the synergy groups of the player's team. Membership is asked of the
 * groups themselves, and the first that contains the character is returned.
 */
#include "models/battle/teams/PlayerTeamModel.h"

#include <algorithm>
#include <utility>

#include "models/battle/teams/SynergyGroupModel.h"

namespace Havrel {

std::shared_ptr<SynergyGroupModel> PlayerTeamModel::GetSynergyGroupWith(
    const IBattleCharacterModel& character) const {
    const auto found =
        std::ranges::find_if(_synergyGroups, [&](const auto& group) { return group->Contains(character); });
    return found == _synergyGroups.end() ? nullptr : *found;
}

void PlayerTeamModel::AddSynergyGroup(std::shared_ptr<SynergyGroupModel> group) {
    if (std::ranges::find(_synergyGroups, group) == _synergyGroups.end())
        _synergyGroups.push_back(std::move(group));
}

void PlayerTeamModel::RemoveSynergyGroup(const SynergyGroupModel& group) {
    // The members come first: the list may hold the last pointer to the group, and erasing it
    // would then destroy what this loop reads.
    for (IBattleCharacterModel* const member : group.Members())
        member->SetIsInSynergyGroup(false);
    std::erase_if(_synergyGroups, [&](const auto& each) { return each.get() == &group; });
}

}  // namespace Havrel
