/*
 * Tracks the members of one side as they pass between lists of pointers. InsertMemberAt puts a
 * member into the team list and the unspawned list; Spawn, Defeat and Revive then carry it from
 * one stage list to the next through Move, while the team list keeps its order. Transforming is a
 * separate mark beside those stages. The lists hold no ownership, so removing or clearing leaves
 * the characters themselves alone.
 */
#include "models/battle/teams/TeamModel.h"

#include <algorithm>

#include "core/errors/Errors.h"

namespace Havrel {

namespace {

using Members = TeamModel::Members;

auto Find(const Members& members, const IBattleCharacterModel& wanted) {
    return std::ranges::find_if(members, [&](const auto* member) { return *member == wanted; });
}

bool Contains(const Members& members, const IBattleCharacterModel& wanted) {
    return Find(members, wanted) != members.end();
}

bool Erase(Members& members, const IBattleCharacterModel& unwanted) {
    const auto place = Find(members, unwanted);
    if (place == members.end()) return false;
    members.erase(place);
    return true;
}

// Erasing comes first: if the member isn't in the source list, neither list changes. That keeps a
// second Spawn or Defeat from listing it twice. It joins the end of the target list.
bool Move(IBattleCharacterModel& member, Members& from, Members& to) {
    if (!Erase(from, member)) return false;
    to.push_back(&member);
    return true;
}

}  // namespace

TeamModel::TeamModel() {
    for (Members* const members : {&_all, &_unspawned, &_active, &_defeated, &_transforming})
        members->reserve(8);
}

bool TeamModel::Spawn(IBattleCharacterModel& member) { return Move(member, _unspawned, _active); }

bool TeamModel::Defeat(IBattleCharacterModel& member) {
    // Done before the move, so the charge goes even when the member isn't active and the result is
    // false.
    member.Special().Empty();
    return Move(member, _active, _defeated);
}

bool TeamModel::Revive(IBattleCharacterModel& member) { return Move(member, _defeated, _active); }

std::optional<std::size_t> TeamModel::Remove(const IBattleCharacterModel& member) {
    const auto place = Find(_all, member);
    if (place == _all.end()) return std::nullopt;
    const auto index = static_cast<std::size_t>(place - _all.begin());
    _all.erase(place);
    // The transforming list is left out, so a removed member keeps that mark until
    // RemoveTransforming or Clear. The returned index can go to InsertMemberAt to put a successor
    // in the same place.
    for (Members* const members : {&_active, &_defeated, &_unspawned})
        Erase(*members, member);
    return index;
}

void TeamModel::Clear() noexcept {
    for (Members* const members : {&_all, &_unspawned, &_active, &_defeated, &_transforming})
        members->clear();
}

bool TeamModel::AddTransforming(IBattleCharacterModel& member) {
    if (Contains(_transforming, member)) return false;
    _transforming.push_back(&member);
    return true;
}

bool TeamModel::RemoveTransforming(const IBattleCharacterModel& member) {
    return Erase(_transforming, member);
}

TeamModel::MemberList TeamModel::GetActiveCharactersOfType(ColorType color) const {
    MemberList members;
    std::ranges::copy_if(_active, std::back_inserter(members),
                         [&](const auto* member) { return member->Color() == color; });
    return members;
}

IBattleCharacterModel* TeamModel::GetFirstActiveCharacterAfflictedWithTag(std::int32_t tag) const {
    const auto found = std::ranges::find_if(_active, [&](const IBattleCharacterModel* member) {
        // The single tag is passed as a range of length one. Active members whose health is empty
        // are passed over.
        return !member->Health().IsEmpty() &&
               !member->StatusEffectsModel().TryGetAfflictionEffectsByTags({&tag, 1}).empty();
    });
    return found == _active.end() ? nullptr : *found;
}

bool TeamModel::InsertMemberAt(std::size_t index, IBattleCharacterModel& member) {
    // Tested before the index, so a member who is already in the team gives false even with an
    // index out of range. An index equal to the size is allowed and appends.
    if (Contains(_all, member)) return false;
    if (index > _all.size()) throw ArgumentOutOfRangeException("index");
    _all.insert(_all.begin() + static_cast<std::ptrdiff_t>(index), &member);
    _unspawned.push_back(&member);
    return true;
}

}  // namespace Havrel
