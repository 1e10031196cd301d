/*
 * Gives the player's team public ways to add or insert members and keeps the synergy groups they
 * form. Groups are shared, so one that a caller still holds stays alive after its removal here.
 */
#pragma once

#include <memory>
#include <vector>

#include "models/battle/characters/BattleCharacterModel.h"
#include "models/battle/teams/TeamModel.h"

namespace Havrel {

class SynergyGroupModel;

class PlayerTeamModel final : public TeamModel {
public:
    using SynergyGroupList = std::vector<std::shared_ptr<SynergyGroupModel>>;

    bool Add(BattleCharacterModel& member) { return AddMember(member); }
    bool InsertAt(std::size_t index, BattleCharacterModel& member) { return InsertMemberAt(index, member); }

    const SynergyGroupList& SynergyGroups() const noexcept { return _synergyGroups; }
    /// Null when the character is in none.
    std::shared_ptr<SynergyGroupModel> GetSynergyGroupWith(const IBattleCharacterModel& character) const;
    // Adding the same group twice keeps one entry, compared by pointer; the flags of its members
    // are left as they are.
    void AddSynergyGroup(std::shared_ptr<SynergyGroupModel> group);
    /// Its members are free for other groups.
    void RemoveSynergyGroup(const SynergyGroupModel& group);

private:
    SynergyGroupList _synergyGroups;
};

}  // namespace Havrel
