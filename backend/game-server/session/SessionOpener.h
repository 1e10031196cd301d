#pragma once

#include "backend/core/information/AddressInformation.h"
#include "backend/sfc/messages/SfcRequest.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

class AccountInformation;
class NetworkTimeManager;
class SessionInformation;
class SfcCriticalRetry;
class SfcEndpoint;

/// Makes a session of the main endpoint, for the first login and for one that gets a lost session back.
class SessionOpener final : public Trackable {
public:
    SessionOpener(Ref<AccountInformation> account, Ref<NetworkTimeManager> time,
                  Ref<SessionInformation> session, Ref<SfcCriticalRetry> criticalRetry,
                  Ref<SfcEndpoint> endpoint)
        : _account(std::move(account)),
          _time(std::move(time)),
          _session(std::move(session)),
          _criticalRetry(std::move(criticalRetry)),
          _endpoint(std::move(endpoint)) {}

    /// Connects, logs in with the `BaseLoginRequest` and sends the stored critical requests. A login that is
    /// refused, for whatever reason, changes nothing of account and session.
    Task<> ConnectAsync(SfcRequestPtr login, AddressInformation address);

private:
    Task<> OpenAsync(SfcRequestPtr login);

    const Ref<AccountInformation> _account;
    const Ref<NetworkTimeManager> _time;
    const Ref<SessionInformation> _session;
    const Ref<SfcCriticalRetry> _criticalRetry;
    const Ref<SfcEndpoint> _endpoint;
};

}  // namespace OvrinNet
