#pragma once

#include "backend/login/handoff/GtssMessages.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "runtime-kit/injection/ITickable.h"

namespace OvrinNet {

class AccountInformation;
class HostObject;
class IBootstrap;
class IGameServer;
class NetworkBehaviorInformation;

struct GtssErrorArgs {
    enum class ErrorCode {
        Decline = 'D',
        Failed = 'F',
        ServerError = 'I',
        ResponseError = 'R',
        StatusError = 'S',
        TimeOut = 'T',
        Offline = 'U'
    };

    ErrorCode Error;
    std::vector<std::int64_t> DeclineIds{};
};

struct GtssSuccessArgs {
    std::string Id;
    /// The one who asked is the last.
    std::vector<std::int64_t> Participants;
};

/// Brings some players onto one game server. One asks, the others agree if the request's state is among their
/// `ValidStates`, and unless anybody declines all of them log in anew.
class GoToSameServer final : public Trackable, public ITickable {
public:
    static constexpr std::size_t LongestState = 6;

    GoToSameServer(Ref<IBootstrap> bootstrap, Ref<HostObject> host, Ref<IGameServer> gameServer,
                   Ref<AccountInformation> account, Ref<NetworkBehaviorInformation> behavior);

    /// Both call back with no response when the request has got none.
    void Request(std::vector<std::int64_t> toAccountIds, std::string state,
                 Handler<std::shared_ptr<GtssRequestIn>> callback);
    void CancelLastRequest(Handler<std::shared_ptr<GtssCancelResponse>> callback);
    void Reset();
    void Tick(TimeSpan elapsed) override;

    /// Whether something that this client has said is still unanswered.
    bool IsGtssProgress() const noexcept { return _isGtssProgress; }
    TimeSpan TimeLeft() const noexcept { return _timeLeft; }

    /// Emptied whenever the client takes part in a handoff.
    std::vector<std::string> ValidStates;

    Event<GtssErrorArgs> OnErrorEvent;
    Event<GtssSuccessArgs> OnSuccessEvent;

private:
    void OnRequestForward(const GtssRequestForward& asked);
    Routine OnResponseForward(GtssResponseForward outcome);
    void AwaitServer();
    void Fail(const GtssErrorArgs& error);

    const Ref<IBootstrap> _bootstrap;
    const Ref<IGameServer> _gameServer;
    const Ref<AccountInformation> _account;
    const Ref<NetworkBehaviorInformation> _behavior;
    std::string _uuid;
    std::int64_t _requestMaker = 0;
    std::vector<std::int64_t> _destinationIds;
    TimeSpan _timeLeft{};
    bool _isGtssProgress = false;
};

}  // namespace OvrinNet
