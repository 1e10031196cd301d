#include "sdk/common/http/StatusRouting.h"

namespace Talvera {
namespace {
/// An `OnStatus` earlier in the chain has taken the response.
constexpr std::string_view StatusHandled =
    "Talvera.CommonSdk.Http.Extensions.HttpFutureExtensions.StatusHandled";
}  // namespace

ResponseFuture OnStatus(const ResponseFuture& future, std::function<bool(int)> fits,
                        Handler<HttpResponse> handler) {
    return future.Then([fits = std::move(fits), handler = std::move(handler)](HttpResponse response) {
        if (fits(response.StatusCode)) {
            response.Context.Set(StatusHandled, true);
            handler(response);
        }
        return response;
    });
}

ResponseFuture OnUnhandledStatus(const ResponseFuture& future, Handler<HttpResponse> handler) {
    return future.Then([handler = std::move(handler)](const HttpResponse& response) {
        if (!response.Context.Get<bool>(StatusHandled)) handler(response);
        return response;
    });
}

}  // namespace Talvera
