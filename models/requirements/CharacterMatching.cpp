/*
 * Finds which characters of a list satisfy a tree of conditions, and which could still grow into
 * it. Fold walks the conditions of a requirement or a group and joins their results as sets, while
 * GetCharactersMeetingSubRequirement evaluates one condition and calls Fold again for a group, so
 * groups may nest. Meets decides for a single character and a single condition. Two lists travel
 * together through all of this, those who meet it and the candidates, and the same links are
 * applied to both.
 */
#include "models/requirements/CharacterMatching.h"

#include <algorithm>
#include <utility>

#include "data/BaseData.h"
#include "data/CharacterColorRequirement.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterFactionRequirement.h"
#include "data/CharacterGearTierRequirement.h"
#include "data/CharacterOriginData.h"
#include "data/CharacterOriginRequirement.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterRoleRequirement.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterSubRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTagsRequirement.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusRequirement.h"
#include "data/RequirementLink.h"
#include "data/database/DataExtensionMethods.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/requirements/Compare.h"
#include "models/roster/RosterCharacterModel.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

using Conditions = std::vector<std::shared_ptr<const CharacterSubRequirement>>;

// Keeps the order of the input, which the set operations below rely on for a steady result.
CharacterList Where(const CharacterList& characters, const auto& isWanted) {
    CharacterList wanted;
    for (const auto& character : characters) {
        if (isWanted(character)) AddExclusive(wanted, character);
    }
    return wanted;
}

CharacterList Except(const CharacterList& all, const CharacterList& others) {
    return Where(all, [&](const auto& character) { return std::ranges::count(others, character) == 0; });
}

// A missing link counts as "and", which keeps those of the left that are also on the right. "Or"
// appends the right to the left.
CharacterList LinkUp(std::optional<RequirementLink> link, CharacterList left, const CharacterList& right) {
    if (link != RequirementLink::Or)
        return Where(left, [&](const auto& character) { return std::ranges::count(right, character) > 0; });
    AddExclusive(left, right);
    return left;
}

// Without a specific character the whole list is considered. If one is named but isn't in the
// list, the result is empty, so nobody can meet the condition.
CharacterList Considered(const std::optional<DataReference>& specificCharacter,
                         const CharacterList& characters) {
    if (IsReferenceNull(specificCharacter)) return characters;
    const auto found = std::ranges::find(characters, specificCharacter->Uid, &RosterCharacterModel::Uid);
    return found == characters.end() ? CharacterList() : CharacterList{*found};
}

/// Within a group, the character that the group names holds for all its conditions.
CharacterMatches Fold(const Conditions& conditions, const std::optional<DataReference>* groupCharacter,
                      const CharacterList& characters) {
    const auto considered = groupCharacter ? Considered(*groupCharacter, characters) : characters;
    CharacterMatches all{considered, considered};
    for (bool isFirst = true; const auto& condition : conditions) {
        // At the top level groupCharacter is null and each condition uses its own character.
        // Inside a group the group's reference replaces it, even when that names nobody.
        auto own = GetCharactersMeetingSubRequirement(
            *condition, groupCharacter ? *groupCharacter : condition->Character, characters);
        // The inverse is applied here because the call above leaves it out. It has to happen
        // before linking, so that it turns round this condition alone and not what was gathered
        // before it.
        if (condition->Inverse) own = {Except(characters, own.Meeting), Except(characters, own.Candidates)};
        // The first result replaces the starting list, and linking it to itself below changes
        // nothing. Its own link therefore has no effect; otherwise an "or" on the first condition
        // would let everyone through.
        if (std::exchange(isFirst, false)) all = own;
        // Links apply strictly from left to right, without precedence. If the first condition
        // gives A, the second with "or" gives B, and the third with "and" gives B and C, then A
        // grows to A, B and shrinks to B.
        all = {LinkUp(condition->Link, all.Meeting, own.Meeting),
               LinkUp(condition->Link, all.Candidates, own.Candidates)};
    }
    return all;
}

// A character without such a record never matches.
bool IsRecord(const std::shared_ptr<const BaseData>& record, const DataReference& reference) {
    return record && record->Uid == reference.Uid;
}

// All wanted tags have to be present, so an empty list of wanted tags is met by everyone.
bool HasTags(const ICharacterDataWrapper& character, const std::vector<DataReference>& wanted) {
    const auto tags = character.Tags();
    return std::ranges::all_of(wanted, [&](const DataReference& reference) {
        return std::ranges::any_of(tags, [&](const auto& tag) { return IsRecord(tag, reference); });
    });
}

// Tries the kinds of condition one after another; a kind that isn't listed is met by nobody.
// Groups don't get here, since the caller folds them first.
bool Meets(const RosterCharacterModel& character, const CharacterSubRequirement* condition) {
    const auto& data = *character.Data();
    if (const auto* stars = RecordCast<CharacterStarRatingRequirement>(condition))
        return Compare(data.Rarity(), stars->Comparison, stars->Rating);
    if (const auto* gear = RecordCast<CharacterGearTierRequirement>(condition))
        return Compare(character.GearTier(), gear->Comparison, gear->Tier);
    if (const auto* color = RecordCast<CharacterColorRequirement>(condition))
        return data.Color() == color->Color;
    if (const auto* group = RecordCast<GroupBonusRequirement>(condition))
        return IsRecord(data.GroupBonus(), group->GroupBonus);
    if (const auto* role = RecordCast<CharacterRoleRequirement>(condition))
        return IsRecord(data.Role(), role->Role);
    if (const auto* faction = RecordCast<CharacterFactionRequirement>(condition))
        return IsRecord(data.Faction(), faction->Faction);
    if (const auto* origin = RecordCast<CharacterOriginRequirement>(condition))
        return IsRecord(data.Origin(), origin->Origin);
    if (const auto* tags = RecordCast<CharacterTagsRequirement>(condition)) return HasTags(data, tags->Tags);
    return false;
}

}  // namespace

CharacterMatches GetCharactersMeetingAllSubRequirements(const CharacterRequirement& requirement,
                                                        const CharacterList& characters) {
    return Fold(requirement.SubRequirements, nullptr, characters);
}

CharacterMatches GetCharactersMeetingSubRequirement(const CharacterSubRequirement& condition,
                                                    const std::optional<DataReference>& specificCharacter,
                                                    const CharacterList& characters) {
    if (const auto* group = RecordCast<CharacterSubRequirementGroup>(&condition))
        return Fold(group->Requirements, &specificCharacter, characters);

    const auto considered = Considered(specificCharacter, characters);
    const bool isReachable =
        Is<CharacterStarRatingRequirement>(condition) || Is<CharacterGearTierRequirement>(condition);
    // For stars and gear the candidates are all considered characters, including those that
    // already meet the condition. For other kinds, such as colour or role, there are none.
    return {Where(considered, [&](const auto& character) { return Meets(*character, &condition); }),
            isReachable ? considered : CharacterList()};
}

bool IsSubRequirementMet(const CharacterSubRequirement& condition, int requiredCount, bool ignoreCount,
                         const CharacterList& characters) {
    if (!IsReferenceNull(condition.Character)) {
        // A named character has to be in the list even when the count is ignored.
        if (Considered(condition.Character, characters).empty()) return false;
        // Just one character can match now, so a larger count, say 3, could never be reached.
        requiredCount = 1;
    }
    return ignoreCount ||
           std::ssize(
               GetCharactersMeetingSubRequirement(condition, condition.Character, characters).Meeting) >=
               requiredCount;
}

}  // namespace Havrel
