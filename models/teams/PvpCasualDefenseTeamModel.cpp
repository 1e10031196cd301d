/*
 * Turns an ordered set of characters into the slots of a team and back. Only the uids go in; the
 * states that come out are read from the characters that the slots hold by then.
 */
#include "models/teams/PvpCasualDefenseTeamModel.h"

#include "data/CharacterState.h"
#include "data/CharacterTeamState.h"
#include "data/TeamState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

PvpCasualDefenseTeamModel::PvpCasualDefenseTeamModel(const DefenseTeam& team, Ref<Havrel::RosterModel> roster,
                                                     Ref<Havrel::ArmoryModel> armory)
    : AbstractTeamSelectionModel({}, std::move(roster), std::move(armory)) {
    _faction = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral);
    UpdateTeamState(team);
}

void PvpCasualDefenseTeamModel::UpdateTeamState(const DefenseTeam& team) {
    // Starts from a new team, so nothing of a longer earlier one is left in the later slots.
    _defenseTeamState = MakeEmptyTeam();
    auto& slots = _defenseTeamState->CharacterTeamStates;
    for (std::size_t slot = 0; const auto& [uid, state] : team) {
        if (slot < slots.size()) slots[slot++]->Character = DataReference(uid);
    }
    UpdateCurrentTeamModels();
}

PvpCasualDefenseTeamModel::DefenseTeam PvpCasualDefenseTeamModel::GetTeamCharacterStates() const {
    DefenseTeam team;
    for (const TeamCharacter& slot : CurrentTeamCharacters()) {
        // Each state is copied into a new object, so the result doesn't share the character's own
        // `CharacterState`.
        if (slot.Character)
            team.Set(slot.Character->Uid(),
                     std::make_shared<CharacterState>(*slot.Character->RemoteCharacterState()));
    }
    return team;
}

}  // namespace Havrel
