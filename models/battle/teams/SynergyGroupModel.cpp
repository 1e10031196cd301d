/*
 * Keeps the characters who cast together as pointers it does not own, and answers what each casts
 * with the others and whether the group may go on. Characters are matched with their own ==
 * throughout, not by address. The constructor and RemoveMember keep Anchor in step with the member
 * list, so Anchor is null only when removal has emptied the group.
 */
#include "models/battle/teams/SynergyGroupModel.h"

#include <algorithm>
#include <utility>

#include "core/errors/Errors.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

SynergyGroupModel::SynergyGroupModel(int id, std::vector<IBattleCharacterModel*> members)
    : _id(id), _members(std::move(members)) {
    if (_members.empty()) throw ArgumentOutOfRangeException("members");
    Anchor = _members.front();
}

bool SynergyGroupModel::Contains(const IBattleCharacterModel& character) const noexcept {
    return std::ranges::any_of(_members, [&](const auto* member) { return *member == character; });
}

// The list shrinks before Anchor is replaced, so the new anchor comes from those who stay: with A,
// B, C around A, removing A makes it B. Removing C leaves A in place.
void SynergyGroupModel::RemoveMember(const IBattleCharacterModel& member) {
    std::erase_if(_members, [&](const auto* each) { return *each == member; });
    if (Anchor && *Anchor == member) Anchor = _members.empty() ? nullptr : _members.front();
}

std::vector<SynergyGroupModel::SynergyAbility> SynergyGroupModel::GetSynergyAbilities(
    const IBattleCharacterModel& member) const {
    std::vector<SynergyAbility> abilities;
    for (const IBattleCharacterModel* const other : _members) {
        // Abilities are keyed by the partner's Uid. Partners without an unlocked entry are
        // skipped, so the result can be shorter than the member list.
        const auto* const ability = member.UnlockedCharacterSynergyAbilities().Find(other->Uid());
        if (ability && !(*other == member)) {
            abilities.push_back({*ability, member.Build().CharacterSynergyAbilityLevels[other->Uid()]});
        }
    }
    return abilities;
}

bool SynergyGroupModel::IsGroupValid(std::span<IBattleCharacterModel* const> defeatedModels) const {
    const auto isReady = [&](const IBattleCharacterModel* member) {
        return !member->IsUnlinked() && member->IsAvailableToSynergize() && CanCharacterBeLinked(*member);
    };
    const auto isMember = [&](const IBattleCharacterModel* defeated) { return Contains(*defeated); };
    // A group that RemoveMember has brought down to one member is no longer valid. An empty
    // defeatedModels rules nobody out.
    return _members.size() >= 2 && std::ranges::none_of(defeatedModels, isMember) &&
           std::ranges::all_of(_members, isReady);
}

bool SynergyGroupModel::CanCharacterBeLinked(const IBattleCharacterModel& character) const {
    return std::ranges::any_of(_members, [&](const IBattleCharacterModel* member) {
        return member->UnlockedCharacterSynergyAbilities().Contains(character.Uid()) ||
               character.UnlockedCharacterSynergyAbilities().Contains(member->Uid());
    });
}

}  // namespace Havrel
