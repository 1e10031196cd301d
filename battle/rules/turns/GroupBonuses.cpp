/*
 * Finds the bonuses that members of a team share, keeps them per side in the battle state and
 * casts them. Gather groups the team by bonus, picks an ability by the size of the group and sorts
 * the entries by rank. CastGroupBonuses has to fill the stored list first, since casts for single
 * characters look it up and a change of caster edits it in place.
 */
#include "battle/rules/turns/GroupBonuses.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "core/errors/Errors.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusPrioritiesConfig.h"
#include "data/characters/GroupBonuses.h"
#include "data/logging/HvLogger.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

std::vector<GroupBonusCastInfo>& InfosOf(BattleState& battle, bool ofPlayer) noexcept {
    return ofPlayer ? battle.PlayerGroupBonusCastInfos : battle.EnemyGroupBonusCastInfos;
}

// -1 sorts before place 0, so bonuses that aren't listed are cast first. Of the listed ones, the
// earlier goes first.
int RankOf(const GroupBonusData& bonus, const BattleDesign& design) {
    const auto& priorities = design.GroupBonusPriorities->GroupBonuses;
    const auto found = std::ranges::find(priorities, OrEmpty(bonus.Uid), &DataReference::Uid);
    return found == priorities.end() ? -1 : static_cast<int>(found - priorities.begin());
}

/// None where the design has nothing for so many.
const CompiledAbility* AbilityFor(BattleDesign& design, const GroupBonusData& bonus, std::size_t members) {
    try {
        return design.GetAbility(GetAbilityData(bonus, static_cast<int>(members), design.Database));
    } catch (const InvalidOperationException& error) {
        HvLogger::LogError(error.what());
        return nullptr;
    }
}

// Members share a bonus when they point to the same GroupBonusData object. Each member of a group
// gets an entry of its own: three with one bonus give three entries, all with the ability for 3.
std::vector<GroupBonusCastInfo> Gather(BattleDesign& design, CharacterSpan team) {
    OrderedDictionary<const GroupBonusData*, Characters> groups;
    for (Character* const member : team) {
        if (const auto bonus = member->GroupBonus()) groups.GetOrAdd(bonus.get()).push_back(member);
    }

    std::vector<GroupBonusCastInfo> infos;
    for (const auto& [bonus, members] : groups) {
        if (members.size() < 2) continue;
        const CompiledAbility* const ability = AbilityFor(design, *bonus, members.size());
        for (Character* const member : members)
            infos.push_back({ability, member, RankOf(*bonus, design)});
    }
    // Stable, so that entries of equal rank keep the order of groups and members.
    std::ranges::stable_sort(infos, {}, &GroupBonusCastInfo::Rank);
    return infos;
}

void Cast(BattleState& battle, GroupBonusCastInfo info) {
    battle.Abilities.CastAbility({.Ability = info.GroupBonusAbility,
                                  .Caster = info.MainCaster,
                                  .AbilityType = AbilityType::Synergy,
                                  .Trigger = TriggerType::BattleStart,
                                  .IsPartOfSynergy = true});
}

}  // namespace

void CastGroupBonuses(BattleState& battle, bool ofPlayer) {
    const TeamModel& team = battle.Model.GetTeam(ofPlayer);
    // The loop runs over a copy, so a cast that changes the stored list doesn't disturb it.
    const auto infos = InfosOf(battle, ofPlayer) = Gather(battle.Design, team.All());
    for (const GroupBonusCastInfo& info : infos) {
        if (std::ranges::count(team.Active(), info.MainCaster) > 0) Cast(battle, info);
    }
}

void CastGroupBonusForTarget(BattleState& battle, Character& target) {
    const auto& infos = InfosOf(battle, target.IsOnPlayerTeam());
    // One hit is enough, as Gather puts a character into at most one group.
    const auto info = std::ranges::find(infos, &target, &GroupBonusCastInfo::MainCaster);
    if (info != infos.end()) Cast(battle, *info);
}

// Ability and rank aren't worked out anew, even if the successor has another bonus.
void ReplaceGroupBonusCaster(BattleState& battle, const Character& old, Character& successor) {
    for (GroupBonusCastInfo& info : InfosOf(battle, old.IsOnPlayerTeam())) {
        if (info.MainCaster == &old) info.MainCaster = &successor;
    }
}

}  // namespace Havrel::Rules
