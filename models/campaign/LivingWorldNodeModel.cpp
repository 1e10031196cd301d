/*
 * Holds the missions of one map node, hands each its part of the node's state and sums up their
 * results. Missions share their state objects with the node's state, so a result written through a
 * mission shows in both. Whether the node can be played depends on its own requirements and on the
 * state of its sector.
 */
#include "models/campaign/LivingWorldNodeModel.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/LivingWorldNodeState.h"
#include "data/MissionByDifficultyState.h"
#include "data/constants/GameConstants.h"
#include "models/campaign/SectorModel.h"

namespace Havrel {

// The empty state lets CurrentMissionIndex and the others read `_state` before one has been
// applied.
LivingWorldNodeModel::LivingWorldNodeModel(std::shared_ptr<const LivingWorldNodeData> data,
                                           Ref<Havrel::SectorModel> sector,
                                           Ref<LivingWorldLocationModel> location)
    : _data(std::move(data)),
      _sector(std::move(sector)),
      _location(std::move(location)),
      _state(std::make_shared<LivingWorldNodeState>()) {
    _state->NodeUid = Uid();
}

void LivingWorldNodeModel::ApplyStateData(std::shared_ptr<LivingWorldNodeState> state) {
    ThrowIfNull(state, "state");
    _state = std::move(state);
    // Matches by the uid of the MissionData. States that fit no mission are skipped, and missions
    // that aren't listed keep what they had.
    for (const auto& missionState : _state->MissionStates) {
        if (auto* mission = GetMission(missionState->MissionUid)) mission->ApplyStateData(missionState);
    }
}

LivingWorldMissionModel* LivingWorldNodeModel::GetMission(std::string_view missionDataUid) const {
    const auto found = std::ranges::find_if(
        _missions, [&](const auto& mission) { return mission->HasMissionData(missionDataUid); });
    return found == _missions.end() ? nullptr : found->get();
}

// Takes the uid of the LivingWorldMission, unlike GetMission, so the two uids can't be swapped.
// Check for -1 before using the result as an index.
int LivingWorldNodeModel::GetMissionIndex(std::string_view missionUid) const {
    const auto found = std::ranges::find_if(
        _missions, [&](const auto& mission) { return mission->Mission()->Uid == missionUid; });
    return found == _missions.end() ? -1 : static_cast<int>(found - _missions.begin());
}

int LivingWorldNodeModel::CurrentMissionIndex() const noexcept { return _state->CurrentMissionIndex; }

bool LivingWorldNodeModel::IsPlayable() const {
    const auto state = _sector->State();
    // Inactive sectors count too, so nodes can be played outside the active one. Any other sector
    // state blocks the node even when its requirements are met.
    return AreRequirementsMet && (state == SectorState::Inactive || state == SectorState::Active);
}

bool LivingWorldNodeModel::HasCompletedAnyMission(MissionDifficulty difficulty) const {
    return std::ranges::any_of(_missions,
                               [&](const auto& mission) { return mission->IsCompleted(difficulty); });
}

int LivingWorldNodeModel::GetStarsForDifficulty(MissionDifficulty difficulty) const {
    int stars = 0;
    for (const auto& mission : _missions)
        stars += mission->GetStarsForDifficulty(difficulty);
    return stars;
}

// Counts every mission for one difficulty, including those without data, whose stars can't be
// earned on Normal while they stay locked.
int LivingWorldNodeModel::GetMaxStars() const noexcept {
    return GameConstants::MaxMissionStars * static_cast<int>(_missions.size());
}

std::string LivingWorldNodeModel::GetMissionSubtitle() const {
    return "loc:" + OrEmpty(_data->LocalizationKey);
}

}  // namespace Havrel
