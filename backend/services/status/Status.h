#pragma once

#include "backend/core/tasks/AsyncTask.h"
#include "backend/services/status/StatusInfo.h"

namespace OvrinNet {
class IHttpProtocol;
class LanguageInformation;
class NetworkBehaviorInformation;
class NetworkInformation;
class SfcToken;
}  // namespace OvrinNet

namespace OvrinNet::WebServices {

/// Asks whether the backend serves this build, and where. An answer goes to `StatusInfo` and
/// `NetworkInformation` even when it says no; the task then fails with a `StatusException`.
class Status final : public AsyncTask {
public:
    Status(Ref<IHttpProtocol> protocol, Ref<LanguageInformation> language,
           Ref<NetworkBehaviorInformation> behavior, Ref<NetworkInformation> network, Ref<SfcToken> token,
           Ref<StatusInfo> statusInfo);

    /// May hold the session's token.
    std::string Url() const;

    /// Runs the task, then tells what `StatusInfo` holds.
    Routine Check(std::function<void(const std::optional<StatusStruct>&)> callback = {});

private:
    Task<> RunImplAsync(CancellationToken cancellation) override;
    Task<std::string> Fetch(CancellationToken cancellation);
    /// Throws what the failure of the request most likely means.
    Task<> Diagnose(std::exception_ptr networkFailure, CancellationToken cancellation);
    void Publish(const StatusStruct& answer);

    const Ref<IHttpProtocol> _protocol;
    const Ref<LanguageInformation> _language;
    const Ref<NetworkInformation> _network;
    const Ref<SfcToken> _token;
    const Ref<StatusInfo> _statusInfo;
};

}  // namespace OvrinNet::WebServices
