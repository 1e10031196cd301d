#pragma once

#include <concepts>
#include <memory>
#include <string>

#include "backend/sfc/messages/SfcRequest.h"
#include "core/events/EventsByType.h"
#include "core/tasks/Task.h"
#include "data/BaseResponse.h"
#include "data/BattleEndRequest.h"
#include "data/BattleSessionRestartRequest.h"
#include "data/BattleStartRequest.h"
#include "data/Commands.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/services/app-core/server/DataResponse.h"
#include "game/services/app-core/server/HvNetworkError.h"
#include "game/services/app-core/server/PushedEvents.h"
#include "game/services/app-core/server/SlowCalls.h"
#include "serialization/interop/TirroSerializerInterop.h"

namespace OvrinNet {
class IGameServer;
}

namespace Havrel {

struct DataRequest;

/// How often the commands that may be repeated are, as a rule.
inline constexpr int RequestRetryCount = 2;

struct SendOptions {
    /// How often to send it again when no answer comes: only for what may be carried out twice. One that the
    /// server refuses is never repeated.
    int RetryCount = 0;
    /// Called before the task ends, whichever way it has failed.
    Handler<HvNetworkError> OnError;
    /// The player waits for it: when it takes long, a popup covers the screen.
    bool IsAwaited = false;
};

/// The request that has the command: each kind of battle has a class of its own below one of three.
template <class Request>
using CommandRequest = std::conditional_t<
    std::derived_from<Request, BattleStartRequest>, BattleStartRequest,
    std::conditional_t<std::derived_from<Request, BattleEndRequest>, BattleEndRequest,
                       std::conditional_t<std::derived_from<Request, BattleSessionRestartRequest>,
                                          BattleSessionRestartRequest, Request>>>;
template <class Request>
using ResponseTo = typename CommandOf<CommandRequest<Request>>::Response;

/// The one road to the game server.
///
///     const auto answer = co_await _dispatcher->Send(request);    // throws when no answer comes
///     if (!answer.HasError()) Apply(*answer.Data);
///
/// A command waits while the connection is down. Failures are logged here, and those who listen for a type of
/// response hear of it before its sender goes on. The dispatcher itself applies nothing to the models.
class ServerDispatcher final : public Trackable, public IDisposable {
public:
    ServerDispatcher(Ref<Context> root, Ref<OvrinNet::IGameServer> gameServer);

    bool IsConnected() const;

    /// The headers of both records have to be included.
    template <class Request>
    Task<DataResponse<ResponseTo<Request>>> Send(const Request& request, SendOptions options = {}) {
        using Declared = CommandRequest<Request>;
        using Response = ResponseTo<Request>;
        static constexpr Command command{CommandOf<Declared>::Name, typeid(Declared), typeid(Response),
                                         &Read<Response>, &Tell<Response>};
        // Through a pointer, so that a battle's request names its class.
        const std::shared_ptr<const Declared> pointer(std::shared_ptr<void>(), &request);
        return Typed<Response>(Exchange(command, request, ValueTypeOf<std::shared_ptr<const Declared>>,
                                        &pointer, std::move(options)));
    }
    /// For a command that nobody waits for.
    template <class Request>
    void Post(const Request& request, SendOptions options = {}) {
        static_cast<void>(Send(request, std::move(options)));
    }

    /// Raised for every answer of that type that is no error, whoever has asked; for battles under the three
    /// base classes. `BaseResponse` follows for all that are one.
    template <class Response>
    Event<Response>& OnResponse() {
        return _responseHandlers.Of<Response>();
    }
    PushedEvents& Events() noexcept { return _events; }

    /// Sends one of the backend's own requests as soon as there is a connection. Throws when it fails.
    template <class Request>
    Task<std::shared_ptr<typename Request::ResponseType>> SendSfc(std::shared_ptr<Request> request) {
        co_await SendWhenConnected(request);
        co_return request->Response();
    }

    SlowCalls& Delays() noexcept { return _slowCalls; }

    /// For the login service: what commands wait for while the connection is down. When it fails, they do.
    void SetPendingReconnection(Task<> reconnection) { _pendingReconnection = std::move(reconnection); }
    Task<> AwaitPendingReconnection() const {
        return _pendingReconnection ? _pendingReconnection : CompletedTask();
    }
    Task<> WhenConnected();

    void Dispose() override;

private:
    struct Command {
        std::string_view Name;
        const std::type_info& Request;
        const std::type_info& Response;
        std::shared_ptr<const Record> (*Read)(std::string_view json);
        void (*Tell)(const EventsByType& listeners, const Record& response);
    };
    /// A request as it goes out, however often.
    struct Outgoing {
        const Command& Kind;
        std::string Json;
        std::optional<std::string> LoopUuid;
        SendOptions Options;
    };
    using Answer = DataResponse<Record>;

    template <class Response>
    static std::shared_ptr<const Record> Read(std::string_view json) {
        return TirroSerializerInterop::ReadJson<std::shared_ptr<const Response>>(json);
    }
    template <class Response>
    static void Tell(const EventsByType& listeners, const Record& response) {
        listeners.Raise(static_cast<const Response&>(response));
        if constexpr (std::derived_from<Response, BaseResponse>)
            listeners.Raise(static_cast<const BaseResponse&>(response));
    }
    template <class Response>
    static Task<DataResponse<Response>> Typed(Task<Answer> exchange) {
        Answer answer = co_await std::move(exchange);
        co_return DataResponse<Response>{std::static_pointer_cast<const Response>(std::move(answer.Data)),
                                         std::move(answer.Error)};
    }

    Task<Answer> Exchange(const Command& command, const Record& request, const ValueType& type,
                          const void* pointer, SendOptions options);
    Task<Answer> SendAndTell(Outgoing outgoing);
    Task<Answer> SendWithRetries(const Outgoing* sent);
    /// Connected, and not behind the server.
    Task<> WhenInStep();
    std::shared_ptr<DataRequest> MakeRequest(const Outgoing& outgoing);
    /// Within a `catch`.
    static void ReportFailure(const Command& command);
    void TellListeners(const Command& command, const Answer& answer);
    Task<> SendWhenConnected(OvrinNet::SfcRequestPtr request);
    void ShowRebootPopup();

    const Ref<Context> _root;
    const Ref<OvrinNet::IGameServer> _gameServer;
    EventsByType _responseHandlers;
    PushedEvents _events;
    SlowCalls _slowCalls;
    Task<> _pendingReconnection;
    Task<> _uniqueCommand;
    bool _isDisposed = false;
};

}  // namespace Havrel
