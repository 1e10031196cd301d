#pragma once

#include <list>

#include "engine/web/WebRequest.h"
#include "sdk/common/http/IHttpService.h"
#include "sdk/common/platform/NetworkState.h"

namespace Talvera {

/// The innermost service: one web request for each request, unless the network counts as offline. It tells
/// the network state of those that get no answer, and gives up those under way when it goes.
class HttpTransport : public IHttpService {
public:
    HttpTransport(IExecutor& executor, const HttpGlobals& globals, INetworkState& networkState)
        : _executor(executor), _networkState(networkState), _globals(globals) {}
    ~HttpTransport() override;

    ResponseFuture Request(HttpRequest request) final;

protected:
    struct Exchange {
        std::shared_ptr<const HttpRequest> Request;
        ResponseFuture Response;
        std::shared_ptr<WebOperation> Operation;
        std::optional<Future<>> Timer;
    };
    using Place = std::list<Exchange>::iterator;

    virtual void Send(Exchange exchange, WebRequest request) = 0;
    virtual void Finish(const Exchange& exchange) = 0;

    Place Begin(Exchange exchange, WebRequest request);
    /// Nothing more is heard of it.
    Exchange End(Place place);
    /// None when no answer came, or only part of one.
    static std::optional<HttpResponse> ResponseOf(const Exchange& exchange);

    IExecutor& _executor;
    INetworkState& _networkState;

private:
    const HttpGlobals& _globals;
    std::list<Exchange> _running;
};

/// The game's transport. Its time-out is a timer of the executor, which stands still while the frames do.
class OstrelWebRequestHttpService final : public HttpTransport {
public:
    using HttpTransport::HttpTransport;

private:
    void Send(Exchange exchange, WebRequest request) override;
    void Finish(const Exchange& exchange) override;
};

/// For use without the pump. It leaves the time-out to the web request, counts every lost answer as one, and
/// keeps only the bodies of successes.
class WebClientHttpService final : public HttpTransport {
public:
    using HttpTransport::HttpTransport;

private:
    void Send(Exchange exchange, WebRequest request) override;
    void Finish(const Exchange& exchange) override;
};

}  // namespace Talvera
