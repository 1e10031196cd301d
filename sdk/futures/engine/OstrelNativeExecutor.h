/*
 * Declares an executor that keeps each request in a dictionary under its key until a reply, a
 * timeout or a failed call takes it out.
 */
#pragma once

#include "sdk/futures/CommonAppBehavior.h"
#include "sdk/futures/NativeExecutor.h"
#include "support/collections/OrderedDictionary.h"

namespace Talvera {

/// Matches the platform's replies to their requests. A reply reads "key:0:result" or "key:1:error".
class OstrelNativeExecutor final : public NativeExecutor {
public:
    OstrelNativeExecutor(IExecutor& executor, CommonAppBehavior& app);

    Reply ExecuteAsync(std::int64_t timeoutMs, const Call& call) override;

private:
    struct Request {
        Reply Result;
        Future<> Timeout;
    };

    // Makes the inherited Execute run its function instead of returning a default-constructed
    // result.
    bool HasPlatform() const noexcept override { return true; }
    void ReceiveNativeMessage(const std::string& message);
    std::optional<Reply> Take(std::string_view key);
    void Fail(std::string_view key, std::exception_ptr error);

    OrderedDictionary<std::string, Request> _pending;
};

}  // namespace Talvera
