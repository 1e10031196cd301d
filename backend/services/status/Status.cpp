#include "backend/services/status/Status.h"

#include <fmt/format.h>

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/errors/RequestErrorReason.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/http/protocols/IHttpProtocol.h"
#include "backend/services/status/StatusException.h"
#include "engine/application/SystemInfo.h"
#include "runtime-kit/tasks/WaitTaskOrCancel.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "support/text/Text.h"
#include "support/text/UrlUtility.h"

namespace OvrinNet::WebServices {
namespace {

/// A look-up can't be stopped, but nobody has to wait for it.
Task<bool> CanResolve(std::string host, CancellationToken cancellation) {
    const TaskCompletionSource<bool> found;
    TaskScheduler::Default().Queue([found, host = std::move(host), resolve = SystemInfo::HostResolver()] {
        found.TrySetResult(resolve && resolve(host));
    });
    return WaitTaskOrCancel::WaitAsync(found, std::move(cancellation));
}

}  // namespace

Status::Status(Ref<IHttpProtocol> protocol, Ref<LanguageInformation> language,
               Ref<NetworkBehaviorInformation> behavior, Ref<NetworkInformation> network, Ref<SfcToken> token,
               Ref<StatusInfo> statusInfo)
    : _protocol(std::move(protocol)),
      _language(std::move(language)),
      _network(std::move(network)),
      _token(std::move(token)),
      _statusInfo(std::move(statusInfo)) {
    TimeOut = behavior->HttpTimeout();
}

std::string Status::Url() const {
    using UrlUtility::EncodeForm;
    return fmt::format("{}status/v3?lang={}&buildKey={}&platform=unused{}", _network->RootUrl,
                       EncodeForm(_language->GetLanguageTag()), EncodeForm(_network->BuildKey),
                       _token->IsValid() ? "&token=" + EncodeForm(_token->Token()) : "");
}

Routine Status::Check(std::function<void(const std::optional<StatusStruct>&)> callback) {
    co_yield Run();
    if (callback) callback(_statusInfo->Info());
}

Task<> Status::RunImplAsync(CancellationToken cancellation) {
    const std::string body = co_await Fetch(std::move(cancellation));
    const auto answer = FromJsonValue<std::optional<StatusStruct>>(ParseJson(DecodeFile(body)));
    if (!answer) throw InvalidDataException("Response data is empty.");
    Publish(*answer);
    if (!answer->Status) throw StatusOfflineException(answer->Message);
    if (answer->State == "RETIRED") throw StatusRetiredException(_network->BuildKey);
}

Task<std::string> Status::Fetch(CancellationToken cancellation) {
    std::exception_ptr failure;
    try {
        if (_network->RootUrl.empty()) throw StatusConfigurationException();
        RawHttpResponse answer = co_await _protocol->SendAsync({.Url = Url()}, cancellation, TimeOut);
        if (answer.ResponseCode >= 400 && answer.ResponseCode <= 599)
            throw StatusFailedException(answer.ResponseCode);
        co_return std::move(answer.Response);
    } catch (const OperationCanceledException&) {
        throw;
    } catch (const std::exception&) {
        failure = std::current_exception();
    }
    _statusInfo->Reset();
    if (FailureAs<TimeoutException>(failure)) throw TaskTimeoutException(typeid(Status), failure);
    if (FailureAs<NetworkException>(failure)) co_await Diagnose(failure, std::move(cancellation));
    std::rethrow_exception(failure);
}

Task<> Status::Diagnose(std::exception_ptr networkFailure, CancellationToken cancellation) {
    const std::exception_ptr inner = FailureAs<NetworkException>(networkFailure)->Inner();
    const std::string message = inner ? MessageOf(inner) : "";
    if (ContainsIgnoreCase(message, "ssl") &&
        (ContainsIgnoreCase(message, "cert") || ContainsIgnoreCase(message, "connection")))
        throw StatusSslCertificateException(message, networkFailure);

    // Each build has a host of its own: when other names are found, it is this build that nobody knows.
    if (co_await CanResolve(_network->ConnectivityCheckHost, std::move(cancellation)))
        throw StatusUnknownBuildKeyException(_network->BuildKey, networkFailure);
    throw StatusConnectivityException(networkFailure);
}

void Status::Publish(const StatusStruct& answer) {
    _statusInfo->Set(answer);
    _network->SetGameServer(AddressInformation{answer.Fqdn, answer.Port});
    _network->Plinzo = {answer.PlinzoFqdn, answer.PlinzoPort};
    _network->Matchmaking = {answer.MatchmakingFqdn, answer.MatchmakingPort};
    _network->Presence = {answer.PresenceFqdn, answer.PresencePort};
    _network->Chat = {answer.ChatFqdn, answer.ChatPort};
}

}  // namespace OvrinNet::WebServices
