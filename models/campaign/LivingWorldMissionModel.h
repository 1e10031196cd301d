#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>

#include "core/life/Trackable.h"
#include "data/LivingWorldMission.h"
#include "data/MissionDifficulty.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
struct BattleEnemyData;
struct LivingWorldConfig;
struct Mission;
struct MissionByDifficultyState;
struct MissionData;
struct MissionState;

/// How the map shows a mission. What has just happened stays until the map has played its animation.
enum class MissionNodeState { Locked, JustUnlocked, Active, JustCompleted, Inactive };

/// A mission of the map, with what the player has done in it at each difficulty.
class LivingWorldMissionModel : public Trackable {
public:
    /// `previous` is the main mission before it, or null.
    LivingWorldMissionModel(std::string_view nodeName, int missionIndex,
                            const LivingWorldMissionModel* previous,
                            std::shared_ptr<const LivingWorldMission> mission,
                            const IDatabaseService& database, bool isSideMission);

    const std::shared_ptr<const LivingWorldMission>& Mission() const noexcept { return _mission; }
    /// Null when the design lacks it. Such a mission stays locked.
    const std::shared_ptr<const Havrel::MissionData>& MissionData() const noexcept { return _data; }
    bool HasMissionData(std::string_view uid) const;
    /// Main missions and side missions each count from 0.
    int MissionIndex() const noexcept { return _index; }
    bool IsSideMission() const noexcept { return _isSideMission; }
    /// The mission from which the map draws a path to this one.
    std::optional<int> GetPreviousNodeIndex() const;

    void ApplyStateData(std::shared_ptr<MissionByDifficultyState> state);
    /// Leaves how the map shows it.
    void ApplyStateByDifficulty(MissionDifficulty difficulty, std::shared_ptr<MissionState> state);

    bool IsCompleted(MissionDifficulty difficulty) const;
    bool IsMissionUnlocked(MissionDifficulty difficulty) const;
    /// Nothing on the road keeps the player from it, so that its requirements do if it is locked.
    bool IsReached(MissionDifficulty difficulty) const {
        return !_previous || _previous->IsCompleted(difficulty);
    }
    /// For the lowest difficulty, that one itself.
    bool IsPreviousDifficultyCompleted(MissionDifficulty difficulty) const;

    MissionNodeState GetNodeState() const;
    bool IsJustCompleted() const { return GetNodeState() == MissionNodeState::JustCompleted; }
    void SetNodeStateAsActive() noexcept { _nodeState = MissionNodeState::Active; }
    void SetNodeStateAsInactive() noexcept { _nodeState = MissionNodeState::Inactive; }

    int GetStarsForDifficulty(MissionDifficulty difficulty) const;
    /// Those that the player has been shown: at first all that there are by then.
    int GetStarsSeenByDifficulty(MissionDifficulty difficulty);
    void SetStarSeenForDifficulty(MissionDifficulty difficulty, int starAmount) {
        _starsSeen.Set(difficulty, starAmount);
    }

    /// Null when it can't be played at that difficulty.
    std::shared_ptr<const Havrel::Mission> GetContentForDifficulty(MissionDifficulty difficulty) const;
    /// Fails when it can't be played at that difficulty.
    int GetEntryCost(MissionDifficulty difficulty) const;
    int GetWinsRemainingForDifficulty(MissionDifficulty difficulty, const LivingWorldConfig& config) const;
    /// 0 for never.
    std::int64_t GetPreviousWinTimestampForDifficulty(MissionDifficulty difficulty) const;

    // Of missions whose enemies follow the player's strength
    std::shared_ptr<const BattleEnemyData> GetAverageStats() const;
    double GetDifficultyMultiplier() const;

    friend bool operator==(const LivingWorldMissionModel& left, const LivingWorldMissionModel& right) {
        return left._mission->Uid == right._mission->Uid;
    }

    /// The map evaluates them.
    bool AreRequirementsMet = false;

private:
    const MissionState* StateOf(MissionDifficulty difficulty) const;

    std::shared_ptr<const LivingWorldMission> _mission;
    std::shared_ptr<const Havrel::MissionData> _data;
    const LivingWorldMissionModel* _previous;
    int _index;
    bool _isSideMission;
    std::shared_ptr<MissionByDifficultyState> _state;
    MissionNodeState _nodeState = MissionNodeState::Locked;
    OrderedDictionary<MissionDifficulty, int> _starsSeen;
};

}  // namespace Havrel
