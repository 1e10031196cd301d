#pragma once

#include "core/events/Handler.h"
#include "sdk/common/http/IHttpService.h"

// Each link of a chain takes the future of the one before it. Every handler that fits runs; a failure passes
// all of them by.

namespace Talvera {

ResponseFuture OnStatus(const ResponseFuture& future, std::function<bool(int status)> fits,
                        Handler<HttpResponse> handler);

inline ResponseFuture OnStatus(const ResponseFuture& future, int status, Handler<HttpResponse> handler) {
    return OnStatus(
        future, [status](int actual) { return actual == status; }, std::move(handler));
}

/// From the first up to, but without, the second.
inline ResponseFuture OnStatus(const ResponseFuture& future, int minStatus, int maxStatus,
                               Handler<HttpResponse> handler) {
    return OnStatus(
        future, [=](int actual) { return minStatus <= actual && actual < maxStatus; }, std::move(handler));
}

/// For a status that no link before it took.
ResponseFuture OnUnhandledStatus(const ResponseFuture& future, Handler<HttpResponse> handler);

}  // namespace Talvera
