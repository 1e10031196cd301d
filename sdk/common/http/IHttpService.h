#pragma once

#include "sdk/common/http/HttpResponse.h"
#include "sdk/common/http/HttpServiceException.h"
#include "sdk/futures/IExecutor.h"

namespace Talvera {

using ResponseFuture = Future<HttpResponse>;

/// Sends requests: a transport, or a layer over one. For the main thread.
class IHttpService : public Trackable {
public:
    /// Fails with an `HttpServiceException` when no status comes.
    virtual ResponseFuture Request(HttpRequest request) = 0;
};

}  // namespace Talvera
