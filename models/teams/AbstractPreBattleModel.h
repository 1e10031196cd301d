#pragma once

#include <memory>
#include <vector>

#include "core/life/Ref.h"
#include "models/requirements/RequirementModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"

namespace Havrel {

class ArmoryModel;
class IBattleDataWrapper;
class ICharacterDataWrapper;
class RosterModel;
struct BattleDetailsBase;
struct BattleRestriction;
struct Mission;
struct TeamState;
struct TeamsState;
struct RewardBonusObject;

/// The battle that a team is being picked for.
struct PreBattleSetup {
    std::shared_ptr<const IBattleDataWrapper> Data;
    std::shared_ptr<const BattleDetailsBase> BattleDetails;
    std::vector<std::shared_ptr<const BattleRestriction>> BattleRestrictions;
    std::vector<std::shared_ptr<const ICharacterDataWrapper>> EnemiesData;
    std::shared_ptr<const Havrel::Mission> Mission;  // at its difficulty; null between players
    std::shared_ptr<const RewardBonusObject>
        RewardBonusOverride;  // of a live event, shown instead of the mission's
};

/// The choice of a team for one battle. A battle with restrictions has a team of its own.
class AbstractPreBattleModel : public AbstractTeamSelectionModel {
public:
    const PreBattleSetup& Battle() const noexcept { return _battle; }
    void SetBattleData(std::shared_ptr<const IBattleDataWrapper> data) { _battle.Data = std::move(data); }
    bool HasTeamRestrictions() const noexcept { return !_battle.BattleRestrictions.empty(); }
    bool HasRewardBonus() const;

    std::shared_ptr<TeamState> CurrentTeamState() const override;
    void CancelModifications() override;

    /// The neutral one when the battle names none.
    virtual void SetCurrentFactionFromBattleDetails();
    /// Takes the team of the last restriction. One that has none yet gets an empty team among the saved ones.
    void LoadRestrictedTeamFromModifiedTeamsState();

protected:
    AbstractPreBattleModel(PreBattleSetup battle, std::vector<RequirementModel> requirementModels,
                           Ref<Havrel::RosterModel> roster, Ref<Havrel::ArmoryModel> armory);

    void SelectTeam(const TeamsState* before) override;

private:
    PreBattleSetup _battle;
    std::shared_ptr<TeamState> _restrictedTeam;
};

}  // namespace Havrel
