#pragma once

#include "models/teams/AbstractTeamSelectionModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct CharacterState;

/// The one team that other players fight against. There is no working copy: edits stay until it goes.
class PvpCasualDefenseTeamModel final : public AbstractTeamSelectionModel {
public:
    /// By uid, in the order of the slots.
    using DefenseTeam = OrderedDictionary<std::string, std::shared_ptr<CharacterState>>;

    PvpCasualDefenseTeamModel(const DefenseTeam& team, Ref<Havrel::RosterModel> roster,
                              Ref<Havrel::ArmoryModel> armory);

    std::shared_ptr<TeamState> CurrentTeamState() const override { return _defenseTeamState; }
    void CancelModifications() override {}

    /// Those after the fifth stay out.
    void UpdateTeamState(const DefenseTeam& team);
    /// As they are now: they defend so until the team is saved anew. Without the empty slots.
    DefenseTeam GetTeamCharacterStates() const;

private:
    std::shared_ptr<TeamState> _defenseTeamState;
};

}  // namespace Havrel
