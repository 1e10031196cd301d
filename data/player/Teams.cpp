/*
 * Answers questions about the teams of a player and clones them at three depths. Teams lie in
 * slots, which may be empty, and are held by pointer, so each copy function first copies the outer
 * object and then replaces the pointers in it by clones, down to the slots.
 */
#include "data/player/Teams.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"

namespace Havrel {

int GetMemberCount(const TeamState& team) noexcept {
    // An empty slot is an object without a character, not a null pointer; every slot has to be
    // there.
    return static_cast<int>(std::ranges::count_if(
        team.CharacterTeamStates, [](const auto& slot) { return slot->Character.has_value(); }));
}

bool IsCharacterInTeam(const TeamState& team, std::string_view uid) noexcept {
    return std::ranges::any_of(team.CharacterTeamStates, [&](const auto& slot) {
        return slot->Character && slot->Character->Uid == uid;
    });
}

// The reference points into `teams`, so it lasts no longer than the list that holds it.
const std::shared_ptr<TeamState>& GetCurrentTeamForFaction(const TeamsState& teams,
                                                           std::string_view factionUid) {
    const FactionTeamsState& ofFaction = *teams.FactionsTeams[factionUid];
    const int index = ofFaction.CurrentFactionTeamIndex;
    // The stored index counts from 0. A faction without teams throws here for any index.
    if (index < 0 || index >= std::ssize(ofFaction.Teams)) throw IndexOutOfRangeException();
    return ofFaction.Teams[index];
}

std::shared_ptr<TeamState> GetCopy(const TeamState& team) {
    auto copy = std::make_shared<TeamState>(team);
    // The copied list still points to the slots of the original, so an edit would reach both
    // without this step.
    for (auto& slot : copy->CharacterTeamStates)
        slot = std::make_shared<CharacterTeamState>(*slot);
    return copy;
}

std::shared_ptr<FactionTeamsState> GetCopy(const FactionTeamsState& teams) {
    auto copy = std::make_shared<FactionTeamsState>(teams);
    for (auto& team : copy->Teams)
        team = GetCopy(*team);
    return copy;
}

std::shared_ptr<TeamsState> GetCopy(const TeamsState& teams) {
    auto copy = std::make_shared<TeamsState>(teams);
    for (auto&& [faction, ofFaction] : copy->FactionsTeams)
        ofFaction = GetCopy(*ofFaction);
    // Restricted teams are kept apart from those of the factions and need a pass of their own.
    for (auto&& [restriction, team] : copy->RestrictedTeams)
        team = GetCopy(*team);
    return copy;
}

}  // namespace Havrel
