#pragma once

#include "serialization/records/RecordCast.h"
#include "stand-in/world/Commands.h"

namespace StandIn {

/// What the caller's latest battle was started with. Null before the first.
std::shared_ptr<const BattleStartRequest> LastBattleStart(Call& call);

/// For the end of a battle: refuses one that was started as another kind.
template <class Request>
std::shared_ptr<const Request> OpenedWith(Call& call) {
    auto start = RecordCast<Request>(LastBattleStart(call));
    Require(start != nullptr, "UnsupportedBattleType");
    return start;
}

/// Start, end, restart and items, as far as all kinds of battle share them. A player has one open battle, and
/// a new one replaces it: nobody tells of fleeing.
void AddBattleCommands(Commands& commands);

}  // namespace StandIn
