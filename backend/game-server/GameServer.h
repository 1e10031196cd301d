/*
 * Presents the game with one server object that does no sending of its own. Requests, aborts and
 * the event of repeated requests are all forwarded to _criticalRetry, so a request takes that path
 * whatever its critical level. The collaborators are shared and fixed at construction; what
 * changes here is only the connectivity state last heard and a count of changes.
 */
#pragma once

#include "backend/game-server/IGameServer.h"
#include "backend/sfc/requests/SfcConnectivity.h"

namespace OvrinNet {

class ConnectivityController;
class ISfcConnectionService;
class NetworkBehaviorInformation;
class SessionOpener;

/// Adds to the main endpoint the login, the store of critical requests and, where the settings ask for it,
/// one attempt to get a lost session back.
class GameServer final : public Trackable, public IGameServer {
public:
    GameServer(Ref<ConnectivityController> connectivity, Ref<NetworkBehaviorInformation> behavior,
               Ref<ISfcConnectionService> reconnection, Ref<SessionOpener> opener,
               Ref<SfcCriticalRetry> criticalRetry, Ref<SfcEndpoint> endpoint);

    Event<SfcCriticalRetryArgs>& CriticalRetriesSent() override {
        return _criticalRetry->CriticalRetriesSent;
    }
    bool IsConnected() const override;
    Task<> ConnectAsync(SfcRequestPtr login, AddressInformation address) override;
    void Disconnect(std::exception_ptr exception = nullptr) override;
    void Abort(const SfcRequestPtr& request) override { _criticalRetry->Abort(request); }
    ServerEvents& Events() override;

private:
    // Both arguments are moved on, so nothing may use them here after the call.
    Task<SfcResponsePtr> SendRequestAsync(SfcRequestPtr request, CancellationToken cancellation) override {
        return _criticalRetry->SendAsync(std::move(request), std::move(cancellation));
    }

    void OnConnectivityChanged(const SfcConnectivityStateArgs& change);
    bool MayReconnectAfter(const std::exception_ptr& exception) const;
    Task<> Reconnect(std::exception_ptr cause);
    void ReportDisconnection(std::exception_ptr exception);

    const Ref<ConnectivityController> _connectivity;
    const Ref<NetworkBehaviorInformation> _behavior;
    // GameServerServices declares this dependency as optional, so code that uses it has to allow
    // for its absence.
    const Ref<ISfcConnectionService> _reconnection;
    const Ref<SessionOpener> _opener;
    const Ref<SfcCriticalRetry> _criticalRetry;
    const Ref<SfcEndpoint> _endpoint;

    SfcConnectivityState _heardState = SfcConnectivityState::Disconnected;
    int _changesHeard = 0;
};

}  // namespace OvrinNet
