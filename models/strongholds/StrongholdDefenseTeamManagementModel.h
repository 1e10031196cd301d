#pragma once

#include <memory>
#include <span>
#include <vector>

#include "core/life/Ref.h"
#include "data/DataReference.h"
#include "models/requirements/RequirementModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"

namespace Havrel {

class ArmoryModel;
class RosterCharacterModel;
class RosterModel;
class StrongholdModel;
struct TeamState;

/// The minions that defend a stronghold, wave by wave.
struct DefenseMinionsWavesModel {
    std::vector<std::vector<std::shared_ptr<RosterCharacterModel>>> Waves;
};

/// The team that defends a stronghold, while it is edited. It has a slot for each star.
class StrongholdDefenseTeamManagementModel final : public AbstractTeamSelectionModel {
public:
    StrongholdDefenseTeamManagementModel(const StrongholdModel& stronghold, DefenseMinionsWavesModel waves,
                                         std::vector<RequirementModel> requirementModels,
                                         Ref<Havrel::RosterModel> roster, Ref<Havrel::ArmoryModel> armory);

    int MaxCharactersInTeam() const noexcept { return static_cast<int>(_characters.size()); }

    void CreateTeamStateFromStrongholdDefenseState(std::span<const DataReference> characters);
    std::shared_ptr<TeamState> CurrentTeamState() const override { return _defenseTeam; }

    std::vector<DataReference> CharacterAlreadyInOtherStrongholds;
    DefenseMinionsWavesModel DefenseMinionsWaves;

private:
    std::shared_ptr<TeamState> _defenseTeam;
};

}  // namespace Havrel
