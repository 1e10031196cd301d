#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/events/Handler.h"
#include "models/battle-definitions/BattleDataWrapper.h"

namespace Havrel {

class IDatabaseService;
struct BattleDetailsBase;
struct PreBattlePayload;

/// The battle that a feature's payload stands for.
struct BattleOffer {
    std::shared_ptr<const BattleDetailsBase> Details;
    BattleType Type = BattleType::Campaign;
    /// The mission or boss, as analytics name it.
    std::optional<std::string> FriendlyName{};
    /// Runs when the server has let the battle start.
    Handler<> Started{};
};

/// None for a kind of payload that doesn't go through the common screen.
std::optional<BattleOffer> MakeBattleOffer(const PreBattlePayload& payload, const IDatabaseService& database);

}  // namespace Havrel
