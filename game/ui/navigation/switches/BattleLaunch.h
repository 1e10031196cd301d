#pragma once

#include <memory>
#include <vector>

#include "models/battle/characters/BattleCharacterBuild.h"
#include "models/resources/BattleItemModel.h"

namespace Havrel {

class BattleModel;
class IBattleDataWrapper;
struct BattleDetailsBase;

/// What a battle is opened with. It holds nothing that the battle wears out, so it serves a replay as well.
struct BattleLaunch {
    std::shared_ptr<const BattleDetailsBase> Details;
    std::shared_ptr<const IBattleDataWrapper> Data;
    /// See `GetPlayerBattleCharacterBuilds`.
    std::vector<BattleCharacterBuild> Heroes;
    std::vector<BattleItemBattleViewPayload> BattleItems{};
    /// In a replay, the win after which it was asked for. What that has brought still waits for the way home.
    std::shared_ptr<const BattleModel> Won{};
    /// Whether the mission had been won before that.
    bool IsStoryTold = false;
};

}  // namespace Havrel
