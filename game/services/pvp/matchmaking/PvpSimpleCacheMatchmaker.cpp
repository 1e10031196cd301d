/*
 * Fills the server's cache with real opponents in a loop, and separately asks for lists of
 * opponents. Profiles found by PvpMatchmakingServer are posted to the game server, and each answer
 * to that triggers the next check until the cache is full. _isForwarding steers the loop: it
 * starts as true and is not raised again once the cache is full, a list request has failed or the
 * connection has been given up. ConnectAndFindOpponent works regardless of it.
 */
#include "game/services/pvp/matchmaking/PvpSimpleCacheMatchmaker.h"

#include "data/CacheMatchmakingRequest.h"
#include "data/CacheMatchmakingResponse.h"
#include "data/CachedMatchmakingState.h"
#include "data/CheckToGenerateMatchmakingRequest.h"
#include "data/CheckToGenerateMatchmakingResponse.h"
#include "data/MatchmakingRequest.h"
#include "data/MatchmakingResponse.h"
#include "data/MatchmakingState.h"
#include "data/PvpConfig.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/matchmaking/PvpMatchmakingServer.h"
#include "game/services/social/gamer-id/GamerIdUtil.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

using Self = PvpSimpleCacheMatchmaker;

PvpSimpleCacheMatchmaker::PvpSimpleCacheMatchmaker(Ref<Context> root, Ref<ServerDispatcher> dispatcher)
    : _root(std::move(root)),
      _dispatcher(std::move(dispatcher)),
      _matchmakingServer(std::make_unique<PvpMatchmakingServer>(*_root)) {
    _matchmakingServer->PlayerFound += Bind<&Self::OnCachePlayerFound>(this);
    _matchmakingServer->ConnectionException += Bind<&Self::OnMatchmakingConnectionException>(this);
    _dispatcher->OnResponse<CacheMatchmakingResponse>() += Bind<&Self::OnCacheUpdated>(this);
    _dispatcher->OnResponse<MatchmakingResponse>() +=
        {this, [this](const MatchmakingResponse& reply) {
             _root->GetBinding<PlayerStateService>()->Set(reply.MatchmakingState);
         }};
}

// Defined here because unique_ptr needs the full type of PvpMatchmakingServer to delete it, and
// the header only declares that class.
PvpSimpleCacheMatchmaker::~PvpSimpleCacheMatchmaker() = default;

void PvpSimpleCacheMatchmaker::CheckToGenerateMatchmakingCache() {
    // Read before connecting, since ConnectMatchmaker may change it; the check is posted only if
    // the connection was up beforehand.
    const bool wasConnected = _matchmakingServer->IsConnected();
    Forget(_matchmakingServer->ConnectMatchmaker());
    if (wasConnected) _dispatcher->Post(CheckToGenerateMatchmakingRequest());
}

Task<> PvpSimpleCacheMatchmaker::ConnectAndFindOpponent() {
    co_await _matchmakingServer->ConnectMatchmaker();
    // ConnectMatchmaker also ends normally after giving up, so only the flag tells whether to go
    // on.
    if (!_matchmakingServer->IsConnected()) co_return;
    MatchmakingRequest request;
    request.PotentialBotNames = MakeBotNames();
    try {
        // The reply is not used here: the MatchmakingResponse handler set up in the constructor
        // stores its state.
        co_await _dispatcher->Send(request,
                                   {NbTryServerRequest, Bind<&Self::OnMatchmakingServerError>(this)});
    } catch (const Exception&) {
        // It has been reported.
    }
}

std::vector<std::string> PvpSimpleCacheMatchmaker::MakeBotNames() {
    const auto config = _root->GetBinding<IDatabaseService>()->GetConfig<PvpConfig>();
    return GamerIdUtil::GenerateRandomGamerIds(config->OpponentMatchmakingAmount, _random);
}

void PvpSimpleCacheMatchmaker::OnCachePlayerFound(const std::shared_ptr<const PvpPlayerProfile>& profile) {
    // Profiles may still arrive after forwarding has stopped, and are then dropped.
    if (!_isForwarding) return;
    CacheMatchmakingRequest request;
    request.Profile = profile;
    request.PotentialBotName = GamerIdUtil::GenerateRandomGamerId(_random);
    _dispatcher->Post(request);
}

void PvpSimpleCacheMatchmaker::OnCacheUpdated(const CacheMatchmakingResponse& reply) {
    const auto config = _root->GetBinding<IDatabaseService>()->GetConfig<PvpConfig>();
    // With OpponentCacheSize at 10, an answer with 9 profiles asks for more, and one with 10 ends
    // the loop.
    if (std::ssize(reply.CachedMatchmakingState->CachedProfiles) >= config->OpponentCacheSize)
        _isForwarding = false;
    if (_isForwarding) CheckToGenerateMatchmakingCache();
}

void PvpSimpleCacheMatchmaker::OnMatchmakingServerError(const HvNetworkError& error) {
    HvLogger::LogError("Matchmaking request failed: " + error.Message);
    if (!error.HvError.empty())
        HvLogger::LogError("Error during match making in bootstrap: " + error.HvError);
    _isForwarding = false;
}

void PvpSimpleCacheMatchmaker::OnMatchmakingConnectionException(const std::exception_ptr& failure) {
    // The flag is read and cleared in one step, so a failure is logged here only if forwarding was
    // still on; later ones add no further entry.
    if (std::exchange(_isForwarding, false)) HvLogger::LogException(failure);
}

}  // namespace Havrel
