#pragma once

#include "backend/core/errors/RequestError.h"
#include "backend/http/connections/HttpConnectionDecorator.h"

namespace OvrinNet {

using HttpResult = RequestResult<HttpResponse>;

/// The head of a route's chain. It numbers the requests, and turns statuses and exceptions into errors. In a
/// development build it lets exceptions pass that stand for no reason, cancellations among them.
class HttpRequestManager final : public HttpConnectionDecorator {
public:
    /// Errors tell the name.
    HttpRequestManager(std::string name, const OvrinNet::Route& route, bool isDevelopment)
        : _name(std::move(name)), _route(route), _isDevelopment(isDevelopment) {}

    const OvrinNet::Route& Route() const noexcept { return _route; }
    const std::string& Name() const noexcept { return _name; }
    RequestError::Origin OriginOf(const HttpRequest& request) const {
        return {_name, request.Command, request.PrintedBody};
    }

    Task<HttpResult> SendRequestAsync(RequestInstruction instruction, CancellationToken token);

private:
    const std::string _name;
    const OvrinNet::Route& _route;
    const bool _isDevelopment;
    unsigned _sequence = 0;
};

}  // namespace OvrinNet
