#include "game/features/campaign/missions/MissionStart.h"

#include "data/BattleEnemyData.h"
#include "data/LivingWorldMission.h"
#include "data/battles/PreBattlePayload.h"
#include "models/battle-definitions/TakeMissionDefaults.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

void FollowPlayersStrength(PreBattlePayload& payload, const LivingWorldMissionModel* mission,
                           const Mission& content, bool usesDifficultyMultiplier) {
    const double difficulty = mission && usesDifficultyMultiplier ? mission->GetDifficultyMultiplier() : 1;
    const auto stored = mission && !usesDifficultyMultiplier ? mission->GetAverageStats() : nullptr;
    const BattleEnemyData average = stored ? *stored : BattleEnemyData();
    // Below 1 it would be cut to a level of 0.
    const int factor = content.EnemyStatMultiplier
                           ? std::max(SaturatingCast<int>(difficulty * *content.EnemyStatMultiplier), 1)
                           : 1;
    const auto scaled = [&](std::optional<int> value) {
        return SaturatingCast<int>(static_cast<double>(value.value_or(1)) * factor);
    };

    payload.DefaultEnemyLevel = scaled(average.Level);
    payload.DefaultEnemyGearTier = scaled(average.GearTier);
    payload.DefaultEnemyPowerMoveAbilityLevel = scaled(average.PowerMoveAbilityLevel);
    payload.DefaultEnemyPassiveAbilitylevel = scaled(average.PassiveAbilityLevel);
    payload.DefaultEnemyAttackModifier *= difficulty;
    payload.DefaultEnemyHpModifier *= difficulty;
    payload.DefaultEnemyDefenseModifier *= difficulty;
}

}  // namespace

LivingWorldPreBattlePayload MakePreBattlePayload(const MissionStart& start, const Mission& content,
                                                 bool usesDifficultyMultiplier) {
    const LivingWorldLocationModel& location = *start.Node->Location();
    LivingWorldPreBattlePayload payload;
    TakeMissionDefaults(payload, content);
    payload.LivingWorldLocationUid = location.Uid();
    payload.LocationUid = location.Data()->Location.Uid;
    payload.Node = start.Node;
    payload.MissionUid = start.Mission->Data.Uid;
    payload.BattleUid = content.BattleId.Uid;
    payload.FactionUid = start.FactionUid;
    payload.MissionIndex = start.Index;
    payload.Difficulty = start.Difficulty;
    payload.IsFromLocator = start.IsFromLocator;
    if (start.Node.As<ChoiceNodeModel>())
        FollowPlayersStrength(payload, start.Node->GetMission(payload.MissionUid), content,
                              usesDifficultyMultiplier);
    return payload;
}

}  // namespace Havrel
