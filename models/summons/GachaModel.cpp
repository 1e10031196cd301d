/*
 * Builds the list of stretch goals once from the config, then tracks the player's place in it with
 * a total and an index from the state. The answers about the next chest come from comparing these
 * two with the list.
 */
#include "models/summons/GachaModel.h"

#include "data/GachaConfig.h"
#include "data/GachaState.h"
#include "data/GachaStretchGoal.h"
#include "data/GachaStretchGoalReward.h"
#include "data/ResourceData.h"
#include "data/RewardConfig.h"
#include "data/database/FimbrelDataReference.h"
#include "data/database/IDatabaseService.h"
#include "data/rewards/RewardFrames.h"

namespace Havrel {

GachaModel::GachaModel(const IDatabaseService& database) {
    const RewardFrames frames(*database.GetConfig<RewardConfig>());
    for (const auto& goal : database.GetConfig<GachaConfig>()->GachaStretchGoals) {
        GachaStretchGoalModel& model = _stretchGoals.emplace_back();
        model.AmountRequired = goal->AmountRequired;
        for (const auto& reward : goal->Rewards) {
            // A reward whose resource isn't found is left out, but its goal stays, so the indices
            // still match the config's list.
            if (const auto resource = GetData<ResourceData>(reward->Resource, database))
                model.Rewards.push_back(
                    {resource, reward->Amount, frames.GetRewardFrame(resource.get(), database)});
        }
    }
}

void GachaModel::ApplyStateData(const GachaState& state) {
    _nbTotalGachaOpened = state.NbTotalGachaOpened;
    // A negative index is raised to 0, the first goal.
    _nextStretchGoalIndex = std::max(state.NextStretchGoalIndex, 0);
}

bool GachaModel::HasNextStretchGoal() const noexcept {
    return _nextStretchGoalIndex < std::ssize(_stretchGoals);
}

// The first test matters: past the last goal the amount is 0, which a total of 0 or more would
// reach.
bool GachaModel::CanOpenGachaChest() const noexcept {
    return HasNextStretchGoal() && _nbTotalGachaOpened >= NextStretchGoalAmount();
}

// Before the first claim ClaimedStretchGoalAmount asks for index -1, so both ends of the range are
// checked.
int GachaModel::AmountAt(int index) const noexcept {
    const bool exists = index >= 0 && index < std::ssize(_stretchGoals);
    return exists ? _stretchGoals[static_cast<std::size_t>(index)].AmountRequired : 0;
}

}  // namespace Havrel
