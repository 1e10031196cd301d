/*
 * Sets up the editing of a stronghold's defense team: the number of slots, the faction and an
 * empty team. A saved defense can then be loaded into that team.
 */
#include "models/strongholds/StrongholdDefenseTeamManagementModel.h"

#include <algorithm>

#include "data/CharacterTeamState.h"
#include "data/TeamState.h"
#include "data/constants/GameConstants.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterModel.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

StrongholdDefenseTeamManagementModel::StrongholdDefenseTeamManagementModel(
    const StrongholdModel& stronghold, DefenseMinionsWavesModel waves,
    std::vector<RequirementModel> requirementModels, Ref<Havrel::RosterModel> roster,
    Ref<Havrel::ArmoryModel> armory)
    : AbstractTeamSelectionModel(std::move(requirementModels), std::move(roster), std::move(armory)),
      DefenseMinionsWaves(std::move(waves)),
      _defenseTeam(MakeEmptyTeam()) {
    // A negative rating gives no slots, and one above the team limit gives just the limit.
    // MaxCharactersInTeam() returns this size.
    _characters.resize(std::clamp(stronghold.StarRating(), 0, GameConstants::MaxCharactersInTeam));
    _faction = stronghold.Data()->Faction.Uid;
    if (_faction.empty()) _faction = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral);
}

// Each call starts from a new empty team, so earlier edits are dropped and a pointer taken from
// CurrentTeamState() before it still refers to the old team.
void StrongholdDefenseTeamManagementModel::CreateTeamStateFromStrongholdDefenseState(
    std::span<const DataReference> characters) {
    _defenseTeam = MakeEmptyTeam();
    auto& slots = _defenseTeam->CharacterTeamStates;
    // The shorter side sets the end: 3 characters for 5 slots fill slots 0 to 2, and surplus
    // characters are left out.
    for (std::size_t index = 0; index < std::min(slots.size(), characters.size()); ++index)
        slots[index]->Character = characters[index];
}

}  // namespace Havrel
