#pragma once

namespace Havrel {

struct BattleEnemyData;
struct Mission;
struct PreBattlePayload;

/// The mission's cost in campaign energy, and how strong its enemies are.
void TakeMissionDefaults(PreBattlePayload& payload, const Mission& mission);

/// The enemies of a choice don't have the levels of its mission. They follow the player's strength: by one
/// multiplier that the server keeps, and by the average of his characters where there is one.
void FollowPlayersStrength(PreBattlePayload& payload, const Mission& mission, double difficulty,
                           const BattleEnemyData* average = nullptr);

}  // namespace Havrel
