#pragma once

#include "backend/http/connections/HttpConnection.h"
#include "backend/http/protocols/IHttpProtocol.h"
#include "backend/services/chain/RequestHelper.h"
#include "core/life/Ref.h"

namespace OvrinNet {
class AccountInformation;
class SfcToken;
class TirroTime;
}  // namespace OvrinNet

namespace OvrinNet::WebServices {

/// The end of a chain: makes a signed exchange of a command, and an envelope of its answer.
class OutsideServicesProtocolHandler : public HttpConnection {
public:
    /// What a call needs to be believed.
    struct Caller {
        std::string RootUrl;
        std::string HashWord;
        Ref<AccountInformation> Account;
        Ref<SfcToken> Token;
        Ref<TirroTime> Time;
    };

    OutsideServicesProtocolHandler(Ref<IHttpProtocol> protocol, Caller caller)
        : _caller(std::move(caller)), _protocol(std::move(protocol)) {}

    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) final;

protected:
    /// A command as the hash sees it.
    struct Call {
        HttpMethod Method;
        std::string Command;
        RequestHelper::Parameters Query{};
        LooseValue Body{};
    };

    virtual std::string MakeUrl(std::string_view path, std::string_view command) const;
    virtual void AddHeaders(HttpHeaders& headers, const Call& call) const;

    const Caller _caller;

private:
    RawHttpRequest MakeRequest(HttpRequest request) const;

    const Ref<IHttpProtocol> _protocol;
};

/// The status service has its addresses the other way round, and takes the token for a signature.
class StatusProtocolHandler final : public OutsideServicesProtocolHandler {
public:
    using OutsideServicesProtocolHandler::OutsideServicesProtocolHandler;

private:
    std::string MakeUrl(std::string_view path, std::string_view command) const override;
    void AddHeaders(HttpHeaders& headers, const Call& call) const override;
};

}  // namespace OvrinNet::WebServices
