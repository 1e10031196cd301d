#pragma once

#include <span>
#include <vector>

#include "models/battle/abilities/AbilityStateModel.h"

namespace Havrel {

class IBattleCharacterModel;

/// Characters of the player that cast together. Each may have an ability for each partner.
class SynergyGroupModel {
public:
    using SynergyAbility = AbilityStateModel;

    /// The first member is the anchor. Refuses an empty group.
    SynergyGroupModel(int id, std::vector<IBattleCharacterModel*> members);

    /// Tells it apart from all other groups of the battle.
    int Id() const noexcept { return _id; }

    const std::vector<IBattleCharacterModel*>& Members() const noexcept { return _members; }
    bool Contains(const IBattleCharacterModel& character) const noexcept;
    void AddMember(IBattleCharacterModel& member) { _members.push_back(&member); }
    void RemoveMember(const IBattleCharacterModel& member);

    /// What the member casts with the others.
    std::vector<SynergyAbility> GetSynergyAbilities(const IBattleCharacterModel& member) const;

    /// It may go on: nobody of it has fallen, and all are ready to cast.
    bool IsGroupValid(std::span<IBattleCharacterModel* const> defeatedModels) const;
    /// The character has unlocked a synergy with somebody of the group, or the other way round.
    bool CanCharacterBeLinked(const IBattleCharacterModel& character) const;

    /// Around whom the others gather. Null once nobody is left.
    IBattleCharacterModel* Anchor = nullptr;
    bool IsCasting = false;

private:
    int _id;
    std::vector<IBattleCharacterModel*> _members;
};

}  // namespace Havrel
