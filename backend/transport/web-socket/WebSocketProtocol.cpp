#include "backend/transport/web-socket/WebSocketProtocol.h"

#include <algorithm>

#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/information/IUserAgentProvider.h"
#include "backend/transport/ConnectionManager.h"
#include "support/time/WallClock.h"

namespace OvrinNet {

namespace {

/// By which the keep-alive, which the TCP connection needs first, finds the WebSocket later.
using Forwarder = std::shared_ptr<std::weak_ptr<WebSocketConnection>>;

Url ParseAddress(std::string_view text) {
    if (text.empty()) throw ArgumentNullException("url");
    auto url = Url::TryParse(text);
    if (!url || url->Host.empty()) throw ArgumentException("Invalid URL.", "url");
    if (url->Scheme == "http") url->Scheme = "ws";
    if (url->Scheme == "https") url->Scheme = "wss";
    if (url->Scheme != "ws" && url->Scheme != "wss")
        throw ArgumentException("Unsupported URL scheme.", "url");
    return *url;
}

void CompleteHeaders(WebSocketHeaders& headers, const std::string& userAgent) {
    if (std::ranges::none_of(headers,
                             [](const auto& header) { return EqualsIgnoreCase(header.first, "User-Agent"); }))
        headers.emplace_back("User-Agent", userAgent);
    for (const auto& [name, value] : headers)
        if ((name + value).find_first_of("\r\n") != std::string::npos)
            throw ArgumentException("A header holds a line break.", "headers");
}

Task<> Secure(std::shared_ptr<IConnection> connection, std::string host, std::string trustedCertificate) {
    try {
        co_await connection->AuthenticateAsClient(host, trustedCertificate);
    } catch (...) {
        throw WebSocketProtocolException(1015, false, "TLS client authentication failed.",
                                         std::current_exception());
    }
}

Task<std::shared_ptr<WebSocketConnection>> Open(std::shared_ptr<SocketThread> thread,
                                                Task<std::shared_ptr<IConnection>> connecting, Url url,
                                                WebSocketOptions options, DebugReport report,
                                                MonotonicTime start, Forwarder forwarder) {
    co_await *thread;
    const std::shared_ptr<IConnection> connection = co_await connecting;
    try {
        const auto registration = options.Cancellation.Register(
            [connection] { std::ignore = connection->Close(CloseType::Forced); });
        if (url.Scheme == "wss") co_await Secure(connection, url.Host, options.TrustedCertificate);
        co_await ShakeHands(connection, url, options.Headers, report, start);
    } catch (...) {
        std::ignore = connection->Close(CloseType::Forced);
        if (!options.Cancellation.IsCancellationRequested()) throw;
        throw OperationCanceledException("The connection operation was canceled.");
    }
    const auto webSocket = std::make_shared<WebSocketConnection>(thread, connection, report);
    *forwarder = webSocket;
    co_return webSocket;
}

}  // namespace

Task<std::shared_ptr<WebSocketConnection>> WebSocketProtocol::ConnectAsync(std::string_view address,
                                                                           WebSocketOptions options) {
    const Url url = ParseAddress(address);
    CompleteHeaders(options.Headers, _userAgent->UserAgent());
    if (options.Cancellation.IsCancellationRequested())
        return FromCanceled<std::shared_ptr<WebSocketConnection>>();

    const MonotonicTime start = WallClock::Steady();
    const auto forwarder = std::make_shared<Forwarder::element_type>();
    ConnectOptions tcp{options.Timeout, options.Cancellation};
    if (options.KeepAlive) {
        tcp.Idle = {*options.KeepAlive, [forwarder] {
                        if (const auto webSocket = forwarder->lock()) webSocket->KeepAlive();
                    }};
    }
    const auto connecting =
        _connections->Connect(url.Host, url.Port.value_or(url.Scheme == "wss" ? 443 : 80), tcp);
    return Open(_connections->Thread(), connecting, url, std::move(options), NewReport(start), start,
                forwarder);
}

DebugReport WebSocketProtocol::NewReport(MonotonicTime start) const {
    return [main = SynchronizationContext::Current(), mediator = _debugEvents, identity = Guid::New(),
            start](DebugEvent::Kind what) {
        main->Post([=, delta = WallClock::Steady() - start, what = std::move(what)] {
            if (mediator) mediator->Post(identity, delta, what);
        });
    };
}

}  // namespace OvrinNet
