#pragma once

#include "backend/http/protocols/IHttpProtocol.h"
#include "core/life/Ref.h"
#include "engine/web/WebRequest.h"
#include "runtime-kit/injection/ITickable.h"

namespace OvrinNet {

class BackendClock;
class Configuration;
class DebugEventMediator;
class IUserAgentProvider;

/// What the engine has said of a request without an answer. It lies within the `NetworkException`.
class OstrelHttpException : public Exception {
public:
    OstrelHttpException(const std::string& message, WebResult result) : Exception(message), Result(result) {}

    WebResult Result;
};

/// Sends with the engine's web requests, and looks after them once a frame. It follows no redirection, which
/// would carry tokens to wherever it leads. A server's certificate has to be one that the system trusts, or
/// that of the setting "TrustedCertificate".
class OstrelHttpProtocol final : public Trackable, public IHttpProtocol, public ITickable {
public:
    static constexpr std::uint64_t MostBodyBytes = 64 << 20;

    OstrelHttpProtocol(Ref<IUserAgentProvider> userAgent, Ref<Configuration> configuration,
                       Ref<BackendClock> clock, Ref<DebugEventMediator> debugEvents);
    ~OstrelHttpProtocol() override;

    /// From any thread.
    Task<RawHttpResponse> SendAsync(RawHttpRequest request, CancellationToken token,
                                    std::optional<TimeSpan> timeout) override;
    void Tick(TimeSpan elapsed) override;

    /// Whether any request waits for its server.
    bool IsBusy() const noexcept { return !_exchanges.empty(); }

private:
    struct Exchange;

    Task<RawHttpResponse> Start(RawHttpRequest request, CancellationToken token,
                                std::optional<TimeSpan> timeout);
    void Watch(Exchange& exchange) const;
    void Complete(const Exchange& exchange) const;

    const std::string _userAgent;
    const std::string _trustedCertificate;
    const Ref<BackendClock> _clock;
    const Ref<DebugEventMediator> _debugEvents;
    SynchronizationContext* const _mainContext;
    std::vector<std::unique_ptr<Exchange>> _exchanges;
};

}  // namespace OvrinNet
