/*
 * Fits the team selection to one battle: it takes the faction from the battle details and, if the
 * battle has restrictions, puts a restricted team in place of the selected faction team. The base
 * reads and edits the team through the virtual CurrentTeamState, so its editing methods work on
 * the restricted team unchanged. The working copy must exist before a faction or a restricted team
 * is chosen.
 */
#include "models/teams/AbstractPreBattleModel.h"

#include <string>

#include "core/errors/Errors.h"
#include "data/BattleDetailsBase.h"
#include "data/BattleRestriction.h"
#include "data/FactionTeamsState.h"
#include "data/Mission.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

AbstractPreBattleModel::AbstractPreBattleModel(PreBattleSetup battle,
                                               std::vector<RequirementModel> requirementModels,
                                               Ref<Havrel::RosterModel> roster,
                                               Ref<Havrel::ArmoryModel> armory)
    : AbstractTeamSelectionModel(std::move(requirementModels), std::move(roster), std::move(armory)),
      _battle(std::move(battle)) {
    // Checked once here, because the faction lookup dereferences it without a test.
    ThrowIfNull(_battle.BattleDetails, "battleDetails");
}

bool AbstractPreBattleModel::HasRewardBonus() const {
    return _battle.Mission && !IsReferenceNull(_battle.Mission->RewardBonusData);
}

std::shared_ptr<TeamState> AbstractPreBattleModel::CurrentTeamState() const {
    // Until the saved teams have come there is no restricted one either, which the base reports.
    return _restrictedTeam ? _restrictedTeam : AbstractTeamSelectionModel::CurrentTeamState();
}

void AbstractPreBattleModel::SelectTeam(const TeamsState* before) {
    // Must come first: the base looks up the team index under the current faction.
    SetCurrentFactionFromBattleDetails();
    if (!HasTeamRestrictions()) return AbstractTeamSelectionModel::SelectTeam(before);
    LoadRestrictedTeamFromModifiedTeamsState();
    // This path doesn't go through ChangeCurrentTeam, so the slots have to be refreshed here.
    UpdateCurrentTeamModels();
}

void AbstractPreBattleModel::CancelModifications() {
    ResetTeamStates();
    // After the reset, so that the team is looked up in the new working copy and the edits are
    // dropped.
    LoadRestrictedTeamFromModifiedTeamsState();
    ChangeCurrentTeam(CurrentTeamIndex());
}

void AbstractPreBattleModel::SetCurrentFactionFromBattleDetails() {
    _faction = UidOf(_battle.BattleDetails->FactionUid);
    // Goes through the checked setter, which throws if the working copy has no neutral teams. A
    // faction that the battle names is taken over unchecked.
    if (_faction.empty()) ChangeCurrentFaction(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral));
}

void AbstractPreBattleModel::LoadRestrictedTeamFromModifiedTeamsState() {
    if (!_modified) throw InvalidOperationException("Teams have not been initialized correctly.");
    // Without restrictions nothing is loaded, and CurrentTeamState falls back to the selected
    // faction team.
    for (const auto& restriction : _battle.BattleRestrictions) {
        const std::string& uid = UidOf(*restriction);
        const auto* saved = _modified->RestrictedTeams.Find(uid);
        _restrictedTeam = saved ? *saved : _original->RestrictedTeams.Set(uid, MakeEmptyTeam());
    }
}

}  // namespace Havrel
