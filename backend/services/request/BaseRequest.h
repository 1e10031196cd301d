#pragma once

#include "backend/core/requests/SendingState.h"
#include "backend/core/services/Provider.h"
#include "backend/http/dispatch/RequestDispatcher.h"
#include "backend/services/request/CommandMethodPair.h"
#include "core/routines/Routine.h"

namespace OvrinNet::WebServices {

/// One sending of a web command, whatever its types. What comes of it is kept, not thrown.
class BaseRequest : public Trackable {
public:
    BaseRequest(const BaseRequest&) = delete;

    /// Both end once the outcome can be read. Keep the request until then.
    Task<> SendAsync();
    Routine Send();
    /// Stops it wherever it waits.
    void Cancel() { _cancellation.Cancel(); }

    bool IsRunning() const noexcept { return _isRunning; }
    bool IsCancelled() const noexcept { return _isCancelled; }
    bool IsError() const noexcept { return _error != nullptr; }
    bool Continue() const noexcept { return !IsError() && !IsCancelled(); }
    /// An `HttpResponseException` when the server has refused, else mostly a `WebServicesRequestException`.
    const std::exception_ptr& Error() const noexcept { return _error; }
    std::string ErrorString() const { return _error ? Describe(_error) : ""; }
    const std::shared_ptr<const OvrinNet::RequestError>& RequestError() const noexcept {
        return _requestError;
    }
    OvrinNet::SendingState SendingState() const noexcept { return _sendingState; }

    ServiceType Service() const noexcept { return _key.Server; }
    const CommandMethodPair& GetKey() const noexcept { return _key; }

    /// The backend that sends it: the running one, unless a program has several.
    Ref<IServiceProvider> Services = Provider::Current();
    HttpHeaders Header;
    /// Only `CancelInsteadOfQueue` and `Critical` are for web commands.
    RequestFlags Flags = RequestFlags::None;
    /// The configured ones unless given.
    std::optional<TimeSpan> TimeOut;
    std::optional<TimeSpan> TimeToLive;

    /// With how long the command is held back.
    Event<TimeSpan> OnRateLimitedEvent;
    /// With how many of the same command are ahead of it.
    Event<int> OnQueuedEvent;

protected:
    BaseRequest(const Route& route, HttpMethod method, std::string command);

    virtual HttpRequest ToHttpRequest(const Route& route) const = 0;
    virtual void SetPayload(std::optional<Payload<LooseValue>> payload) = 0;

    virtual void OnSending() {}
    /// Only after a success.
    virtual void OnResponseReceived() {}

private:
    HttpRequest Prepare();
    void OnRateLimited(const RequestInformation& information);
    void Record(const Task<HttpResult>& sending, const OvrinNet::RequestError::Origin& origin);
    void RecordError(std::shared_ptr<const OvrinNet::RequestError> error);

    const Route& _route;
    const CommandMethodPair _key;
    CancellationTokenSource _cancellation;
    OvrinNet::SendingState _sendingState = OvrinNet::SendingState::Undefined;
    std::exception_ptr _error;
    std::shared_ptr<const OvrinNet::RequestError> _requestError;
    bool _isRunning = false;
    bool _isCancelled = false;
};

}  // namespace OvrinNet::WebServices
