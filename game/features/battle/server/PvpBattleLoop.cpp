/*
 * Keeps a timed battle between players in step with the server. A coroutine sends a sign of life
 * at intervals, while a reconnection or a return from pause asks for the battle's state, and the
 * answer overwrites the time left in the shared BattleModel. Once the battle has ended, that time
 * is no longer touched.
 */
#include "game/features/battle/server/PvpBattleLoop.h"

#include "data/CheckPvpBattleStateRequest.h"
#include "data/CheckPvpBattleStateResponse.h"
#include "data/KeepBattleLoopAliveRequest.h"
#include "data/KeepBattleLoopAliveResponse.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "models/battle/BattleModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

PvpBattleLoop::PvpBattleLoop(Context& context, std::shared_ptr<BattleModel> battle,
                             std::string battleLoopUuid)
    : _dispatcher(context.GetBinding<ServerDispatcher>()), _battle(std::move(battle)) {
    _dispatcher->OnResponse<CheckPvpBattleStateResponse>() += Bind<&PvpBattleLoop::OnBattleState>(this);
    if (const auto login = context.TryGetBinding<LoginService>())
        login->Connected += Bind<&PvpBattleLoop::CheckPvpBattleState>(this);
    RuntimeHook::OnApplicationPaused += {this, [this](bool isPaused) {
                                             // Pausing itself asks nothing; only the return does,
                                             // when the local count may be behind.
                                             if (!isPaused) CheckPvpBattleState();
                                         }};
    RuntimeHook::StartCoroutine(KeepBattleLoopActive(std::move(battleLoopUuid)));
}

Routine PvpBattleLoop::KeepBattleLoopActive(std::string battleLoopUuid) {
    KeepBattleLoopAliveRequest request;
    request.LoopUuid = std::move(battleLoopUuid);
    // The loop has no end of its own. The next wait starts only when the reply is complete, so
    // signs never overlap: a reply that takes 2 seconds puts 32 seconds between two sends.
    for (;;) {
        co_yield WaitForRealSeconds(KeepAliveBattleLoopTime);
        for (const auto reply = _dispatcher->Send(request); !reply.IsCompleted();)
            co_yield NextFrame;
    }
}

void PvpBattleLoop::CheckPvpBattleState() {
    if (!_battle->HasBattleEnded() && _battle->TimeRemainingInSeconds > 0)
        _dispatcher->Post(CheckPvpBattleStateRequest());
}

void PvpBattleLoop::OnBattleState(const CheckPvpBattleStateResponse& response) {
    if (_battle->HasBattleEnded()) return;
    // The server counts in milliseconds, the model in seconds: 45500 becomes 45.5. A battle that
    // is no longer going on gets 0 whatever TimeLeft says.
    _battle->TimeRemainingInSeconds =
        response.IsBattleGoingOn ? static_cast<float>(response.TimeLeft) / 1000 : 0;
}

}  // namespace Havrel
