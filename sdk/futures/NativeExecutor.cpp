/*
 * Both arguments go unused, and the reply is already complete when returned.
 */
#include "sdk/futures/NativeExecutor.h"

namespace Talvera {

NativeExecutor::Reply NativeExecutor::ExecuteAsync(std::int64_t, const Call&) {
    return _executor.CompletedFuture(std::optional<std::string>());
}

}  // namespace Talvera
