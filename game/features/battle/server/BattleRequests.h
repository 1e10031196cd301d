#pragma once

#include <memory>

// What the game server is told of a battle depends on its kind.

namespace Havrel {

class BattleModel;
class Context;
struct BattleDetailsBase;
struct BattleEndRequest;
struct BattleSessionRestartRequest;

/// Of a battle that has its results. Null, and reported, for a kind that the server doesn't know.
std::shared_ptr<const BattleEndRequest> CreateBattleEndRequest(const BattleModel& battle, Context& context);
/// Null for a kind that can't be replayed.
std::shared_ptr<const BattleSessionRestartRequest> CreateBattleRestartRequest(
    const BattleDetailsBase& details);

}  // namespace Havrel
