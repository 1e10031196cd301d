#include "backend/services/chain/CookieHandler.h"

namespace OvrinNet::WebServices {

Task<> CookieHandler::InitializeAsync() {
    _cookie.clear();
    return HttpConnectionDecorator::InitializeAsync();
}

Task<ResponseInstruction> CookieHandler::SendAsync(RequestInstruction instruction, CancellationToken token) {
    if (!_cookie.empty()) instruction.Request.Headers.Set("Cookie", _cookie);
    ResponseInstruction response = co_await SendOn(std::move(instruction), std::move(token));
    if (const std::string* cookie = response.Response.Headers.Find("Set-Cookie"); cookie && !cookie->empty())
        _cookie = *cookie;
    co_return response;
}

}  // namespace OvrinNet::WebServices
