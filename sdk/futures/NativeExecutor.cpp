#include "sdk/futures/NativeExecutor.h"

#include "serialization/loose/LooseJson.h"

namespace Talvera {

NativeExecutor::Reply NativeExecutor::ExecuteAsync(std::int64_t, const Call&) {
    return _executor.CompletedFuture(std::optional<std::string>());
}

Future<LooseValue> NativeExecutor::ExecuteAsyncJson(std::int64_t timeoutMs, const Call& call) {
    return ExecuteAsync(timeoutMs, call).Then([](const std::optional<std::string>& text) {
        return text ? ParseJson(*text) : LooseValue();
    });
}

}  // namespace Talvera
