#pragma once

#include <memory>
#include <string>

#include "core/life/Ref.h"
#include "core/routines/Routine.h"

namespace Havrel {

class BattleModel;
class Context;
class ServerDispatcher;
struct CheckPvpBattleStateResponse;

/// The server times a battle between players. This keeps it from giving the battle up, and asks it for the
/// time left whenever the client's own count may have stood still.
class PvpBattleLoop final : public Trackable {
public:
    static constexpr float KeepAliveBattleLoopTime = 30;

    /// When the battle has started.
    PvpBattleLoop(Context& context, std::shared_ptr<BattleModel> battle, std::string battleLoopUuid);

private:
    Routine KeepBattleLoopActive(std::string battleLoopUuid);
    void CheckPvpBattleState();
    void OnBattleState(const CheckPvpBattleStateResponse& response);

    const Ref<ServerDispatcher> _dispatcher;
    const std::shared_ptr<BattleModel> _battle;
};

}  // namespace Havrel
