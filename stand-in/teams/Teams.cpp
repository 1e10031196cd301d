/*
 * Checks a team that a player has put together and stores it in the player's own state. A
 * restricted team is filed under the uid of each battle restriction in the request, any other
 * under a faction and an index. Both ways go through CheckTeam before anything is written, and the
 * answer then carries a snapshot of all the teams.
 */
#include "stand-in/teams/Teams.h"

#include <set>

#include "data/BattleItemResource.h"
#include "data/BattleRestriction.h"
#include "data/CharacterState.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/GuestCharacter.h"
#include "data/RosterState.h"
#include "data/SaveBattleTeamRequest.h"
#include "data/SaveBattleTeamResponse.h"
#include "data/SlotRestriction.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/player/Teams.h"
#include "stand-in/game/PlayerStates.h"

namespace StandIn {

namespace {

// Collects the characters that the restrictions themselves put into slots, from all of them into
// one set. A slot that names no character adds nothing, while a reference without data refuses the
// request.
std::set<std::string> GuestsOf(const Call& call, const std::vector<DataReference>& restrictions) {
    std::set<std::string> guests;
    for (const DataReference& reference : restrictions) {
        const auto restriction = GetData<BattleRestriction>(reference, call.Design());
        Require(restriction != nullptr, "FailedToFindData");
        for (const auto& slot : restriction->SlotRestrictions) {
            if (slot->Character) guests.insert(UidOf(slot->Character->Character));
        }
    }
    return guests;
}

void CheckTeam(Call& call, const TeamState& team, const std::set<std::string>& guests) {
    // The lists have their full length even when the team isn't full: an empty place is an entry
    // with an empty uid.
    Require(team.CharacterTeamStates.size() == GameConstants::MaxCharactersInTeam &&
                team.BattleItems.size() == GameConstants::MaxBattleItems,
            "InvalidTeam");
    std::set<std::string> members;
    for (const auto& slot : team.CharacterTeamStates) {
        const std::string& uid = UidOf(slot->Character);
        if (uid.empty()) continue;
        const CharacterState* const own = call.Own<RosterState>().CharacterStates.FindObject(uid);
        // The insertion does the check for duplicates: with "a", "" and "a", the third slot fails
        // because "a" is already in the set. A guest needn't be in the roster, but a character of
        // the player's must be recruited.
        Require(members.insert(uid).second && (guests.contains(uid) || (own && own->Recruited)),
                "InvalidTeam");
    }
    for (const DataReference& item : team.BattleItems)
        Require(item.Uid.empty() || call.Design().Get<BattleItemResource>(item.Uid), "InvalidTeam");
}

void SaveBattleTeam(Call& call, const SaveBattleTeamRequest& request, SaveBattleTeamResponse& response) {
    TeamsState& state = call.Own<TeamsState>();
    if (request.IsRestricted) {
        const auto& restrictions = OrEmpty(request.BattleRestrictions);
        CheckTeam(call, *request.TeamState, GuestsOf(call, restrictions));
        for (const DataReference& restriction : restrictions)
            state.RestrictedTeams.Set(restriction.Uid, GetCopy(*request.TeamState));
    } else {
        // The faction must already have its teams, and the index must lie within them, since
        // saving replaces a team and adds none.
        FactionTeamsState* const teams = state.FactionsTeams.FindObject(request.FactionUid);
        Require(teams && request.TeamIndex >= 0 && request.TeamIndex < std::ssize(teams->Teams),
                "FailedToFindState");
        CheckTeam(call, *request.TeamState, {});
        teams->Teams[request.TeamIndex] = GetCopy(*request.TeamState);
        teams->CurrentFactionTeamIndex = request.TeamIndex;
    }
    response.TeamsState = Snapshot<TeamsState>(call);
}

}  // namespace

void AddTeamCommands(Commands& commands) { commands.Add(SaveBattleTeam); }

}  // namespace StandIn
