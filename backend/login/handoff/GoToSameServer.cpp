/*
 * Brings a group of accounts to one game server. A round starts here with `Request`, or elsewhere
 * and arrives in `OnRequestForward`, where it is agreed to only if its state is among
 * `ValidStates`. Both ways keep the round's uuid, and `OnResponseForward` uses it to recognise the
 * outcome, then moves the session if there is a token. While a reply is awaited, `Tick` counts
 * down the time left. A round ends with one event, for success or for an error, and its fields are
 * cleared before that.
 */
#include "backend/login/handoff/GoToSameServer.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/runtime/HostObject.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/game-server/IGameServer.h"
#include "backend/login/flow/IBootstrap.h"
#include "support/text/Text.h"

namespace OvrinNet {
namespace {

using ErrorCode = GtssErrorArgs::ErrorCode;

/// However many the server announces.
TimeSpan FromMilliseconds(std::int64_t milliseconds) {
    return FromUnixTimestamp(milliseconds).time_since_epoch();
}

}  // namespace

GoToSameServer::GoToSameServer(Ref<IBootstrap> bootstrap, Ref<HostObject> host, Ref<IGameServer> gameServer,
                               Ref<AccountInformation> account, Ref<NetworkBehaviorInformation> behavior)
    : _bootstrap(std::move(bootstrap)),
      _gameServer(std::move(gameServer)),
      _account(std::move(account)),
      _behavior(std::move(behavior)) {
    _gameServer->RegisterEventCallback<GtssRequestForward>(Bind<&GoToSameServer::OnRequestForward>(this));
    // The outcome may need a reconnect that takes many frames, so the host runs it as a routine.
    _gameServer->RegisterEventCallback<GtssResponseForward>(
        {this, [this, host](const GtssResponseForward& outcome) {
             host->StartRoutine(OnResponseForward(outcome));
         }});
    _gameServer->RegisterEventCallback<GtssError>([](const GtssError&) {});
}

void GoToSameServer::Request(std::vector<std::int64_t> toAccountIds, std::string state,
                             Handler<std::shared_ptr<GtssRequestIn>> callback) {
    // Refused without sending anything: the callback gets a default response, not a null one. The
    // length is in UTF-16 units, so an emoji outside the basic plane counts as two.
    if (Utf16Length(state) > LongestState || std::ranges::count(toAccountIds, _requestMaker) > 0)
        return callback(std::make_shared<GtssRequestIn>());

    const auto request = std::make_shared<GtssRequestOut>();
    // The ids are moved into `_destinationIds` first and copied from there into the request, so
    // both hold them.
    request->AccountIds = _destinationIds = std::move(toAccountIds);
    request->State = std::move(state);
    _requestMaker = _account->AccountId();
    ValidStates.clear();
    // The clock starts before the message is sent, so that a reply, however early, is what stops
    // it.
    AwaitServer();
    _gameServer->Send(request, {this, [this, callback](const std::shared_ptr<GtssRequestIn>& response) {
                                    if (response) {
                                        _timeLeft = FromMilliseconds(response->TimeOut);
                                        _uuid = response->Uuid;
                                    }
                                    _isGtssProgress = false;
                                    callback(response);
                                }});
}

void GoToSameServer::CancelLastRequest(Handler<std::shared_ptr<GtssCancelResponse>> callback) {
    // Stops the clock at once, so that no timeout is reported while the cancellation is under way.
    // The uuid stays until the server has replied.
    _isGtssProgress = false;
    if (_uuid.empty()) return callback(std::make_shared<GtssCancelResponse>());

    const auto request = std::make_shared<GtssCancel>();
    request->Uuid = _uuid;
    _gameServer->Send(request, {this, [this, callback](const std::shared_ptr<GtssCancelResponse>& response) {
                                    Reset();
                                    callback(response);
                                }});
}

void GoToSameServer::Reset() {
    _uuid.clear();
    _requestMaker = 0;
    _destinationIds.clear();
    _isGtssProgress = false;
}

void GoToSameServer::Tick(TimeSpan elapsed) {
    // Time is taken off only while a reply is awaited. With 100 ms left, two ticks of 60 leave 40
    // and then -20, which fails the round; `Fail` also stops the clock, so the timeout is reported
    // once.
    if (_isGtssProgress && (_timeLeft -= elapsed) <= TimeSpan::zero()) Fail({ErrorCode::TimeOut});
}

void GoToSameServer::OnRequestForward(const GtssRequestForward& asked) {
    // Worked out before the states are cleared below. Agreeing uses up all of them, so a second
    // request with the same state is answered "N" until they are filled again.
    const bool agrees = std::ranges::count(ValidStates, asked.State) > 0;
    AwaitServer();
    if (agrees) {
        _requestMaker = asked.RequestMaker;
        _timeLeft = FromMilliseconds(asked.TimeOut);
        _uuid = asked.Uuid;
        _destinationIds = asked.DestinationIds;
        ValidStates.clear();
    }

    const auto answer = std::make_shared<GtssResponseOut>();
    answer->RequestMaker = asked.RequestMaker;
    answer->Answer = agrees ? "Y" : "N";
    answer->State = asked.State;
    answer->Uuid = asked.Uuid;
    _gameServer->Send(answer, {this, [this](const std::shared_ptr<GtssResponseIn>& response) {
                                   _isGtssProgress = false;
                                   if (!response || !response->Ok) Fail({ErrorCode::ResponseError});
                               }});
}

// Takes the outcome by value, because the routine can outlast the message that it was started
// with.
Routine GoToSameServer::OnResponseForward(GtssResponseForward outcome) {
    _isGtssProgress = false;
    if (_uuid.empty() || outcome.Uuid != _uuid) co_return;

    GtssErrorArgs declined{ErrorCode::Decline};
    for (const GtssAnswer& answer : outcome.Answers) {
        if (answer.Answer == "N") declined.DeclineIds.push_back(answer.AccountId);
    }
    // One refusal is enough to end the round: answers of Y, N and N give an error with two ids.
    if (!declined.DeclineIds.empty()) co_return Fail(declined);

    // Taken now: leaving the server fails this client's own answer, should that still be out.
    GtssSuccessArgs success{_uuid, _destinationIds};
    success.Participants.push_back(_requestMaker);
    // Without a token there is no reconnect, and success is reported straight away.
    if (!outcome.Token.empty()) {
        const auto result = std::make_shared<TaskResult<>>();
        co_yield _bootstrap->ReconnectWithToken(outcome.Token, result);
        if (result->Error) co_return Fail({ErrorCode::StatusError});
    }
    // Cleared before the event, so that a handler can start a new request without having it wiped
    // afterwards.
    Reset();
    OnSuccessEvent(success);
}

void GoToSameServer::AwaitServer() {
    _isGtssProgress = true;
    // With no timeout configured the wait is practically endless.
    _timeLeft = _behavior->SfcTimeout().value_or(TimeSpan::max());
}

void GoToSameServer::Fail(const GtssErrorArgs& error) {
    Reset();
    OnErrorEvent(error);
}

}  // namespace OvrinNet
