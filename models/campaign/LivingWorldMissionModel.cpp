/*
 * Tracks one mission of the map: what the player has done in it at each difficulty, and which of
 * its five map states it shows. Results live in a shared state object that can be replaced whole
 * or for one difficulty, and every query reads it on demand. The map state is derived from those
 * results plus the remembered `_nodeState`, so an announcement lasts until the map confirms it
 * through SetNodeStateAsActive or SetNodeStateAsInactive. AreRequirementsMet and the completion of
 * `_previous` feed the unlocking of Normal.
 */
#include "models/campaign/LivingWorldMissionModel.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/LivingWorldConfig.h"
#include "data/Mission.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionData.h"
#include "data/MissionState.h"
#include "data/NodeRequirement.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"

namespace Havrel {

// `_data` is looked up through `_mission`, so `_mission` must stay declared before it. The mission
// starts with an empty state rather than none, which lets the queries use `_state` unchecked
// before any has been applied.
LivingWorldMissionModel::LivingWorldMissionModel(std::string_view nodeName, int missionIndex,
                                                 const LivingWorldMissionModel* previous,
                                                 std::shared_ptr<const LivingWorldMission> mission,
                                                 const IDatabaseService& database, bool isSideMission)
    : _mission(std::move(mission)),
      _data(GetData<Havrel::MissionData>(_mission->Data, database)),
      _previous(previous),
      _index(missionIndex),
      _isSideMission(isSideMission),
      _state(std::make_shared<MissionByDifficultyState>()) {
    _state->MissionUid = _mission->Data.Uid;
    if (!_data)
        HvLogger::LogWarning(
            fmt::format("{}-Mission-{} has no corresponding MissionData.", nodeName, missionIndex));
}

// Compares with the uid of the MissionData, not of the LivingWorldMission. Without data it matches
// nothing, so a state looked up this way never reaches such a mission.
bool LivingWorldMissionModel::HasMissionData(std::string_view uid) const {
    return _data && _data->Uid == uid;
}

// Main mission 2 gives 1. Main mission 0 and side missions take the first node requirement that
// names a mission, and without one no path is drawn.
std::optional<int> LivingWorldMissionModel::GetPreviousNodeIndex() const {
    if (!_isSideMission && _index > 0) return _index - 1;
    for (const auto& requirement : OrEmpty(_mission->Requirements)) {
        const auto* node = RecordCast<NodeRequirement>(requirement.get());
        if (node && node->MissionIndex) return node->MissionIndex;
    }
    return std::nullopt;
}

void LivingWorldMissionModel::ApplyStateData(std::shared_ptr<MissionByDifficultyState> state) {
    ThrowIfNull(state, "state");
    _state = std::move(state);
    // Must follow the replacement of `_state`: the old `_nodeState` is weighed against the new
    // results, which is how a change since the last state gets noticed.
    _nodeState = GetNodeState();
}

void LivingWorldMissionModel::ApplyStateByDifficulty(MissionDifficulty difficulty,
                                                     std::shared_ptr<MissionState> state) {
    // Writes into the object given to ApplyStateData, so its other holders see the change too.
    // `_nodeState` stays as it was, but the next GetNodeState already counts the new result.
    _state->StateByDifficulty.Set(difficulty, std::move(state));
}

const MissionState* LivingWorldMissionModel::StateOf(MissionDifficulty difficulty) const {
    return _state->StateByDifficulty.FindObject(difficulty);
}

bool LivingWorldMissionModel::IsCompleted(MissionDifficulty difficulty) const {
    const auto* state = StateOf(difficulty);
    return state && state->IsCompleted;
}

// A completed difficulty stays open whatever the requirements say now. Above Normal only the
// difficulty below counts, while Normal needs data, met requirements and a completed predecessor.
bool LivingWorldMissionModel::IsMissionUnlocked(MissionDifficulty difficulty) const {
    if (IsCompleted(difficulty)) return true;
    if (difficulty != MissionDifficulty::Normal) return IsPreviousDifficultyCompleted(difficulty);
    return _data && AreRequirementsMet && IsReached(difficulty);
}

bool LivingWorldMissionModel::IsPreviousDifficultyCompleted(MissionDifficulty difficulty) const {
    // Steps one enum value down, so the values must follow each other in order of difficulty. 2
    // looks at 1, and 0 is held at 0.
    return IsCompleted(static_cast<MissionDifficulty>(std::max(static_cast<int>(difficulty) - 1, 0)));
}

// The order of the checks matters, as the two "just" states outrank what the results alone would
// give. A locked mission whose requirements become met reads JustUnlocked, then Active once the
// map confirms it, then JustCompleted after a win, then Inactive. One that is already won while
// still remembered as Locked goes straight to Inactive, without an announcement.
MissionNodeState LivingWorldMissionModel::GetNodeState() const {
    using enum MissionNodeState;
    if (_nodeState == JustCompleted) return JustCompleted;
    // It may have been won elsewhere before the map has shown that it is open.
    if (IsCompleted(MissionDifficulty::Normal))
        return _nodeState == Active || _nodeState == JustUnlocked ? JustCompleted : Inactive;
    if (_nodeState == JustUnlocked) return JustUnlocked;
    if (!IsMissionUnlocked(MissionDifficulty::Normal)) return Locked;
    return _nodeState == Locked ? JustUnlocked : Active;
}

int LivingWorldMissionModel::GetStarsForDifficulty(MissionDifficulty difficulty) const {
    const auto* state = StateOf(difficulty);
    return state ? state->StarsEarned : 0;
}

int LivingWorldMissionModel::GetStarsSeenByDifficulty(MissionDifficulty difficulty) {
    // Adds only when nothing is recorded yet. If the first call finds 1 star and the player later
    // earns 3, this still returns 1 until SetStarSeenForDifficulty is called, which lets the map
    // show the gain.
    _starsSeen.TryAdd(difficulty, GetStarsForDifficulty(difficulty));
    return _starsSeen[difficulty];
}

std::shared_ptr<const Mission> LivingWorldMissionModel::GetContentForDifficulty(
    MissionDifficulty difficulty) const {
    return _data ? GetValueOrDefault(_data->ContentByDifficulty, difficulty) : nullptr;
}

int LivingWorldMissionModel::GetEntryCost(MissionDifficulty difficulty) const {
    if (const auto content = GetContentForDifficulty(difficulty)) return content->BattleCost;
    throw KeyNotFoundException(
        fmt::format("The mission '{}' has no difficulty {}.", _mission->Data.Uid, ToString(difficulty)));
}

int LivingWorldMissionModel::GetWinsRemainingForDifficulty(MissionDifficulty difficulty,
                                                           const LivingWorldConfig& config) const {
    const auto content = GetContentForDifficulty(difficulty);
    // The limit of the mission's content wins over the general one: with MaxWins 3 and an override
    // of 5 it is 5.
    const int limit = content ? content->WinLimitOverride.value_or(config.MaxWins) : config.MaxWins;
    const auto* state = StateOf(difficulty);
    if (!state) return limit;

    const auto lastWin = state->LastWinTimestampSinceRefresh;
    // The stored count is outdated once the refresh time has fully passed since the last win, so
    // the whole limit is available again without a new state. With no recorded win the stored
    // count holds, or the limit if there is none.
    const bool isRefreshed =
        lastWin && TimeUtil::GetElapsedMs(*lastWin) >= config.WinRefreshMinutes * TimeUtil::MinutesToMsLong;
    return isRefreshed ? limit : state->RemainingWins.value_or(limit);
}

std::int64_t LivingWorldMissionModel::GetPreviousWinTimestampForDifficulty(
    MissionDifficulty difficulty) const {
    const auto* state = StateOf(difficulty);
    return state ? state->LastWinTimestampSinceRefresh.value_or(0) : 0;
}

std::shared_ptr<const BattleEnemyData> LivingWorldMissionModel::GetAverageStats() const {
    const auto* state = StateOf(MissionDifficulty::Normal);
    return state ? state->AverageStats : nullptr;
}

// Taken from Normal whichever difficulty is played. 1 leaves values unscaled while there is no
// state.
double LivingWorldMissionModel::GetDifficultyMultiplier() const {
    const auto* state = StateOf(MissionDifficulty::Normal);
    return state ? state->DifficultyMultiplier : 1;
}

}  // namespace Havrel
