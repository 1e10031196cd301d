#include "backend/login/proofs/LoginCookieHelper.h"

#include <fmt/format.h>

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/errors/RequestErrorReason.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/http/messages/Payload.h"
#include "backend/http/protocols/IHttpProtocol.h"
#include "backend/services/request/Routes.h"
#include "support/text/Text.h"

namespace OvrinNet {

Task<std::optional<std::string>> LoginCookieHelper::GetCookieAsync(std::string credentialId,
                                                                   std::string credentialToken,
                                                                   CancellationToken cancellation) {
    cancellation.ThrowIfCancellationRequested();
    if (!_security->Enabled()) co_return std::nullopt;

    RawHttpRequest request{.Method = HttpMethod::Post,
                           .Url = fmt::format("{}{}/command/socialNetworkData", _network->RootUrl,
                                              *WebServices::Routes::OutsideServices.FullPath()),
                           .Body = ToJson(ToJsonValue(SocialNetworkDataRequest{std::move(credentialId),
                                                                               std::move(credentialToken)}))};
    const RawHttpResponse answer =
        co_await _protocol->SendAsync(std::move(request), cancellation, _behavior->HttpTimeout());
    if (answer.ResponseCode != 200)
        throw NetworkException(fmt::format("Unexpected response code {}.", answer.ResponseCode));

    const auto payload =
        FromJsonValue<Payload<SocialNetworkDataResponse>>(ParseJson(DecodeFile(answer.Response)));
    if (!payload.data || payload.data->Uuid.empty())
        throw ResponseParsingException("Expected data in response, but received null.");
    co_return payload.data->Uuid;
}

}  // namespace OvrinNet
