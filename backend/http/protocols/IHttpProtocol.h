#pragma once

#include "backend/http/messages/HttpHeaders.h"
#include "backend/http/messages/HttpMethod.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"
#include "support/bytes/Guid.h"
#include "support/time/MonotonicTime.h"

namespace OvrinNet {

struct RawHttpRequest {
    HttpMethod Method = HttpMethod::Get;
    std::string Url{};
    HttpHeaders Headers{};
    std::string Body{};
    /// For the debug events: when the request came into being, and what it is known by.
    std::optional<MonotonicTime> Epoch{};
    std::optional<Guid> Identity{};
};

struct RawHttpResponse {
    std::int64_t ResponseCode = 0;
    HttpHeaders Headers{};
    std::string Response{};
    MonotonicTime HeadersTime{};
    MonotonicTime ResponseTime{};
};

/// Carries out single exchanges. Any status is an answer; without one the task fails with a
/// `NetworkException`, or with a `TimeoutException` when nothing has arrived for the length of the time-out.
class IHttpProtocol {
public:
    virtual ~IHttpProtocol() = default;
    virtual Task<RawHttpResponse> SendAsync(RawHttpRequest request, CancellationToken token,
                                            std::optional<TimeSpan> timeout) = 0;
};

}  // namespace OvrinNet
