#include "sdk/common/http/StatusRouting.h"

namespace Talvera {

ResponseFuture OnStatus(const ResponseFuture& future, std::function<bool(int)> fits,
                        Handler<HttpResponse> handler) {
    return future.Then([fits = std::move(fits), handler = std::move(handler)](HttpResponse response) {
        if (fits(response.StatusCode)) {
            response.StatusHandled = true;
            handler(response);
        }
        return response;
    });
}

ResponseFuture OnUnhandledStatus(const ResponseFuture& future, Handler<HttpResponse> handler) {
    return future.Then([handler = std::move(handler)](const HttpResponse& response) {
        if (!response.StatusHandled) handler(response);
        return response;
    });
}

}  // namespace Talvera
