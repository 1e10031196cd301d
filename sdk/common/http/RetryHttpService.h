#pragma once

#include "sdk/common/http/IHttpService.h"
#include "sdk/common/time/Milliseconds.h"

namespace Talvera {

/// Tries again after a status of 500 or above, or none at all.
class RetryHttpService final : public IHttpService {
public:
    struct Policy {
        /// The attempts in all; one is always made.
        int MaxRetries;
        /// After each attempt that fails, the last one too.
        Milliseconds RetryDelay;
        /// The last failure is handed on as it is, not as the cause of another.
        bool ThrowLastException = false;
    };

    RetryHttpService(IHttpService& service, IExecutor& executor, Policy policy)
        : _service(service), _executor(executor), _policy(policy) {}

    ResponseFuture Request(HttpRequest request) override;

private:
    Task<HttpResponse> Attempt(HttpRequest request);
    Future<> Pause() const;

    IHttpService& _service;
    IExecutor& _executor;
    const Policy _policy;
};

}  // namespace Talvera
