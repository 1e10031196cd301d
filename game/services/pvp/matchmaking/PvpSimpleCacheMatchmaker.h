#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/tasks/Task.h"
#include "engine/math/DrawGenerator.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class PvpMatchmakingServer;
class ServerDispatcher;
struct CacheMatchmakingResponse;
struct HvNetworkError;
struct PvpPlayerProfile;

/// Asks the game server for opponents, and feeds the cache from which it takes the real ones.
class PvpSimpleCacheMatchmaker final : public Trackable {
public:
    static constexpr int NbTryServerRequest = 3;

    PvpSimpleCacheMatchmaker(Ref<Context> root, Ref<ServerDispatcher> dispatcher);
    ~PvpSimpleCacheMatchmaker() override;

    /// While the second connection is down, this only brings it up.
    void CheckToGenerateMatchmakingCache();
    /// Has the list filled up, once that connection is there. The answer is stored before others hear of it;
    /// the task never fails.
    Task<> ConnectAndFindOpponent();
    /// For a whole list.
    std::vector<std::string> MakeBotNames();

private:
    void OnCachePlayerFound(const std::shared_ptr<const PvpPlayerProfile>& profile);
    void OnCacheUpdated(const CacheMatchmakingResponse& reply);
    void OnMatchmakingServerError(const HvNetworkError& error);
    void OnMatchmakingConnectionException(const std::exception_ptr& failure);

    const Ref<Context> _root;
    const Ref<ServerDispatcher> _dispatcher;
    const std::unique_ptr<PvpMatchmakingServer> _matchmakingServer;
    Random _random = DrawGenerator();
    /// Until the cache is full or something has failed. Lists are still asked for after that.
    bool _isForwarding = true;
};

}  // namespace Havrel
