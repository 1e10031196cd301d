#pragma once

#include "core/Namespaces.h"

namespace Havrel {

class BattleModel;
class BattleView;
class Context;
struct BattleEndResponse;

/// Gives the player what the server's answer has brought, shows the screen that suits it, and tells tutorial
/// and analytics.
void ApplyBattleEnd(const BattleEndResponse& response, BattleModel& battle, BattleView& view,
                    Context& context);

/// For the offers that wait for a win or a loss.
void TrackBattleOutcome(const BattleModel& battle, Context& context,
                        const BattleEndResponse* response = nullptr);

}  // namespace Havrel
