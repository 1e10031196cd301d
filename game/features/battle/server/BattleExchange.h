#pragma once

#include <memory>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

class BattleItemModel;
class BattleModel;
class Context;
class ServerDispatcher;
struct BattleEndRequest;
struct BattleEndResponse;
struct BattleUseBattleItemResponse;
struct HvNetworkError;

/// What one battle tells the game server once it has started: items used, its end, and a replay.
class BattleExchange final : public Trackable {
public:
    BattleExchange(Context& context, std::shared_ptr<BattleModel> battle);

    /// Once. Nothing of the answer has been applied.
    Event<const BattleEndResponse*> EndAnswered;
    /// The server doesn't know yet how the battle went.
    Event<> EndFailed;
    /// The server has settled the battle, but doesn't say any more what that has brought.
    Event<> EndMissed;

    /// It goes again with each reconnection until it is answered. A further call sends the very same, by
    /// which the server knows one that it has counted.
    void SendBattleEnd();
    void SendUseBattleItemRequest(const BattleItemModel* item);
    /// Offers energy to a player who lacks it instead.
    Task<Receipt> PayForReplay();

private:
    void SendAwaitedBattleEnd();
    void BattleEndError(const HvNetworkError& error);
    void OnBattleEnd(const BattleEndResponse& response);
    void OnBattleItemUsed(const BattleUseBattleItemResponse& response);

    const Ref<Context> _context;
    const Ref<ServerDispatcher> _dispatcher;
    const std::shared_ptr<BattleModel> _battle;
    std::shared_ptr<const BattleEndRequest> _battleEndRequest;
    bool _awaitsEnd = false;
};

}  // namespace Havrel
