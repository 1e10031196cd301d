#pragma once

#include <memory>

#include "backend/http/connections/HttpConnection.h"

namespace OvrinNet {

/// A link that sees to one thing and leaves the rest to the next, which it owns. A chain is written from the
/// outside in: `manager.Extend<CookieHandler>().Extend<ProtocolHandler>(protocol)`.
class HttpConnectionDecorator : public HttpConnection {
public:
    template <std::derived_from<HttpConnection> Next, class... Arguments>
    Next& Extend(Arguments&&... arguments) {
        _inner = std::make_unique<Next>(std::forward<Arguments>(arguments)...);
        return static_cast<Next&>(*_inner);
    }

    Task<> InitializeAsync() override { return _inner ? _inner->InitializeAsync() : CompletedTask(); }
    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

protected:
    /// The same by another name, for the coroutines that override `SendAsync`.
    Task<ResponseInstruction> SendOn(RequestInstruction instruction, CancellationToken token) {
        return HttpConnectionDecorator::SendAsync(std::move(instruction), std::move(token));
    }

private:
    std::unique_ptr<HttpConnection> _inner;
};

}  // namespace OvrinNet
