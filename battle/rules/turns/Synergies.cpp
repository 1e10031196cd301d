/*
 * Keeps the synergy groups of the player's team in step with who can cast, and takes heroes out or
 * lets them back in at the player's wish. UpdatePortraits runs the full pass: broken groups lose
 * members, pointless unlinks are lifted, and new links are looked for last, so that heroes freed
 * by the earlier steps can link again at once. The state sits in the team's list of groups and in
 * two flags of each hero, one for being in a group and one for being unlinked. Portrait slots are
 * rearranged before the facts that carry them are told.
 */
#include "battle/rules/turns/Synergies.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "models/battle/teams/SynergyGroupModel.h"

namespace Havrel::Rules {
namespace {

using Group = std::shared_ptr<SynergyGroupModel>;
using Joiners = OrderedDictionary<SynergyGroupModel*, Characters>;

bool IsLinkable(const Character* hero) { return !hero->IsUnlinked() && hero->IsAvailableToSynergize(); }

// Looks in one direction: the hero's unlocked synergies must name the other, and the other's own
// are not asked.
bool HasPartner(const Character& hero, const Character* other) {
    return other != &hero && hero.UnlockedCharacterSynergyAbilities().Contains(other->Uid());
}

/// Returns who has left. One that leaves may have been another's only link.
Characters RemoveUnfitMembers(SynergyGroupModel& group, const PlayerTeamModel& team) {
    Characters left;
    // Goes on until the group is valid or has fewer than two members. It relies on IsGroupValid
    // and the filter below agreeing: an invalid group of two or more must have a member that the
    // filter finds, or the loop would not end.
    while (group.Members().size() >= 2 && !group.IsGroupValid(team.Defeated())) {
        const std::size_t before = left.size();
        std::ranges::copy_if(group.Members(), std::back_inserter(left), [&](const Character* member) {
            return !IsLinkable(member) || std::ranges::count(team.Defeated(), member) > 0 ||
                   !group.CanCharacterBeLinked(*member);
        });
        // Removal waits until the round's search is done, as it changes the list that was
        // searched. The subspan holds just this round's leavers: with two gone earlier, before is
        // 2 and they are skipped.
        for (Character* const member : std::span(left).subspan(before)) {
            member->SetIsInSynergyGroup(false);
            group.RemoveMember(*member);
        }
    }
    return left;
}

// Tells this at each update for as long as the hero waits outside a group, not just when it
// becomes ready.
void CheckAbilityReady(BattleState& battle) {
    for (Character* const hero : battle.Model.PlayerTeam.Active()) {
        if (hero->CanUseAbility() && !hero->IsInSynergyGroup() && IsAlive(hero))
            battle.Tell(Facts::AbilityReady{*hero});
    }
}

/// To stay unlinked makes sense only while a partner waits outside of any group that would take the hero.
void CheckSynergyUnlinks(BattleState& battle) {
    const PlayerTeamModel& team = battle.Model.PlayerTeam;
    // Flags change after everybody is judged. Say A and B are partners, both unlinked and
    // otherwise available, and no group would take them: neither sees the other waiting, so both
    // are relinked. Clearing A's flag at once would make A a waiting partner and leave B unlinked.
    Characters relinked;
    for (Character* const hero : team.Active()) {
        if (!hero->IsUnlinked()) continue;
        const auto takesHero = [&](const Group& group) { return group->CanCharacterBeLinked(*hero); };
        const auto waits = [&](const Character* other) {
            return IsLinkable(other) && HasPartner(*hero, other);
        };
        if (std::ranges::any_of(team.SynergyGroups(), takesHero) ||
            std::ranges::none_of(team.Active(), waits))
            relinked.push_back(hero);
    }
    for (Character* const hero : relinked) {
        hero->SetIsUnlinked(false);
        battle.Tell(Facts::Relinked{*hero});
    }
}

Joiners JoinGroups(std::span<SynergyGroupModel* const> groups, CharacterSpan candidates) {
    Joiners joiners;
    for (SynergyGroupModel* const group : groups) {
        // Walks the candidates once. One that is refused before its link has joined gets another
        // chance in LinkAll's next round, because this group has grown.
        for (Character* const candidate : candidates) {
            if (!group->CanCharacterBeLinked(*candidate)) continue;
            group->AddMember(*candidate);
            candidate->SetIsInSynergyGroup(true);
            joiners.GetOrAdd(group).push_back(candidate);
        }
    }
    return joiners;
}

// Forms at most one group, from the first candidate that has a partner among the others. The
// partner alone is returned as a joiner, since the portraits gather around the anchor, which
// doesn't have to move.
Joiners FormGroup(BattleState& battle, CharacterSpan candidates) {
    for (Character* const anchor : candidates) {
        const auto partner = std::ranges::find_if(
            candidates, [&](const Character* other) { return HasPartner(*anchor, other); });
        if (partner == candidates.end()) continue;

        const auto group =
            std::make_shared<SynergyGroupModel>(battle.NextSynergyId(), Characters{anchor, *partner});
        anchor->SetIsInSynergyGroup(true);
        (*partner)->SetIsInSynergyGroup(true);
        battle.Model.PlayerTeam.AddSynergyGroup(group);
        return {{group.get(), {*partner}}};
    }
    return {};
}

/// Groups grow as far as they can before another one forms.
Joiners LinkAll(BattleState& battle) {
    const PlayerTeamModel& team = battle.Model.PlayerTeam;
    std::vector<SynergyGroupModel*> growing;
    // The first round tries the groups that exist already. Later rounds try just those that grew
    // or formed in the round before, as another would refuse the same candidates again.
    std::ranges::transform(team.SynergyGroups(), std::back_inserter(growing), &Group::get);

    Joiners all;
    // Each round that links somebody leaves fewer candidates, so this ends. With A and B as
    // partners, C linked to them and D to nobody, the first round forms A and B, the second adds
    // C, the third finds nothing, and the result is one group with the joiners B and C.
    do {
        auto candidates = CopyOf(team.Active());
        std::erase_if(candidates, [&](const Character* hero) {
            return !IsLinkable(hero) || team.GetSynergyGroupWith(*hero);
        });
        Joiners pass = JoinGroups(growing, candidates);
        if (pass.empty()) pass = FormGroup(battle, candidates);

        growing.clear();
        for (const auto& [group, joiners] : pass) {
            growing.push_back(group);
            std::ranges::copy(joiners, std::back_inserter(all.GetOrAdd(group)));
        }
    } while (!growing.empty());
    return all;
}

}  // namespace

void UpdatePortraits(BattleState& battle, bool fromBoard) {
    const auto scope = battle.Open(Scopes::Step::Portraits);
    // Comes before linking, so a hero that joins a group later in this pass is still told as
    // ready.
    CheckAbilityReady(battle);
    CheckValidSynergyGroups(battle, fromBoard);
    CheckSynergyUnlinks(battle);
    CheckNewSynergyGroup(battle);
}

void CheckValidSynergyGroups(BattleState& battle, bool fromBoard) {
    PlayerTeamModel& team = battle.Model.PlayerTeam;
    const auto isValid = [&](const Group& group) { return group->IsGroupValid(team.Defeated()); };
    if (std::ranges::all_of(team.SynergyGroups(), isValid)) return;

    const auto scope = battle.Open(Scopes::Step::InOrder);
    // Walks a copy of the list, because RemoveSynergyGroup changes the original. The copy also
    // keeps a dissolved group alive for the facts told about it.
    for (const Group& group : PlayerTeamModel::SynergyGroupList(team.SynergyGroups())) {
        Characters left = RemoveUnfitMembers(*group, team);
        // If A leaves A, B and C, the other two go on as a group and may close ranks. If A leaves
        // A and B, the group is dissolved, and B is told as having left as well.
        const bool survives = group->Members().size() >= 2;
        const bool unmerges = survives && !fromBoard && !left.empty();
        // Before the facts below, so that their slots show the gaps closed.
        if (unmerges) battle.Portraits.Repair(*group);
        if (!survives) {
            team.RemoveSynergyGroup(*group);
            std::ranges::copy(group->Members(), std::back_inserter(left));
        }
        for (Character* const member : left)
            battle.Tell(Facts::SynergyLeft{*group, *member, unmerges, battle.Portraits.Slots()});
    }
}

void CheckNewSynergyGroup(BattleState& battle) {
    const auto& tutorial = battle.Setup.Tutorial;
    if (tutorial && !tutorial->CanSynergize()) return;
    // All links are made before the first is told; the loop then shows them group by group, each
    // with the slots after its own merge.
    const Joiners joined = LinkAll(battle);
    if (joined.empty()) return;

    const auto scope = battle.Open(Scopes::Step::OneByOne);
    for (const auto& [group, joiners] : joined) {
        battle.Portraits.Merge(*group, joiners);
        battle.Tell(Facts::SynergyJoined{*group, joiners, battle.Portraits.Slots()});
    }
    if (tutorial && tutorial->IsAtSynergyMoveStep(battle.Model))
        battle.Tell(Facts::TutorialSynergiesFormed{});
}

bool UnlinkFromSynergy(BattleState& battle, Character& hero) {
    const Group group = battle.Model.PlayerTeam.GetSynergyGroupWith(hero);
    if (!group) return false;
    // The flag is what makes RemoveUnfitMembers drop the hero. Unlinked is told while the hero is
    // still a member.
    hero.SetIsUnlinked(true);
    battle.Tell(Facts::Unlinked{*group, hero});
    CheckValidSynergyGroups(battle, false);
    return true;
}

bool RelinkToSynergy(BattleState& battle, Character& hero) {
    if (!hero.IsUnlinked()) return false;
    hero.SetIsUnlinked(false);
    battle.Tell(Facts::Relinked{hero});
    CheckNewSynergyGroup(battle);
    return true;
}

void TrySetFtueSynergy(BattleState& battle) {
    const auto& tutorial = battle.Setup.Tutorial;
    if (tutorial && tutorial->IsAtSynergyMoveStep(battle.Model)) {
        for (Character* const hero : battle.Model.PlayerTeam.Active()) {
            hero->Special().SetCurrent(hero->Special().Max());
            battle.Tell(Facts::ChargeSet{*hero});
        }
        // Has to precede UpdatePortraits, since CheckNewSynergyGroup returns early without this
        // permission.
        tutorial->SetCanSynergize(true);
        tutorial->OnUsedTeamSynergy();
    }
    UpdatePortraits(battle, true);
    // Depends on the permission alone, so it is told even if no group formed just now.
    if (tutorial && tutorial->CanSynergize()) battle.Tell(Facts::TutorialSynergiesFormed{});
}

}  // namespace Havrel::Rules
