/*
 * Sends requests to the platform and pairs each with the message that answers it. ExecuteAsync
 * files a result and its timeout under a fresh key. A reply, the timeout or an exception from the
 * call then takes that entry out, and whichever comes first settles the result; later ones find
 * nothing under the key.
 */
#include "sdk/futures/engine/OstrelNativeExecutor.h"

#include "sdk/common/logging/Logger.h"
#include "support/bytes/Guid.h"

namespace Talvera {
namespace {

constexpr Logger ExecutorLog("Talvera.CommonSdk.Executor.Ostrel.OstrelNativeExecutor");

struct Match {
    std::string_view Key;
    bool IsFailure;
    std::string_view Payload;
};

/// Takes the text up to the end of the next match of `([^:]+):([10]):(.*)`. By hand, since `std::regex` needs
/// a stack as deep as the payload is long.
std::optional<Match> TakeMatch(std::string_view& text) {
    // A colon that doesn't fit is dropped with all before it, and the search goes on behind it:
    // "a:b:1:x" gives key "b", a failure and payload "x".
    for (std::size_t colon = text.find(':'); colon != text.npos; colon = text.find(':')) {
        const std::string_view key = text.substr(0, colon);
        text.remove_prefix(colon + 1);
        if (key.empty() || !(text.starts_with("0:") || text.starts_with("1:"))) continue;
        const std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(line.size());
        return Match{key, line.front() == '1', line.substr(2)};
    }
    return std::nullopt;
}

}  // namespace

OstrelNativeExecutor::OstrelNativeExecutor(IExecutor& executor, CommonAppBehavior& app)
    : NativeExecutor(executor) {
    app.OnNativeMessage += Bind<&OstrelNativeExecutor::ReceiveNativeMessage>(this);
}

NativeExecutor::Reply OstrelNativeExecutor::ExecuteAsync(std::int64_t timeoutMs, const Call& call) {
    const std::string key = Guid::New().ToString();
    const Reply result(&_executor);
    const Future<> timeout = _executor.Execute(timeoutMs, [self = Ref(this), key] {
        self->Fail(key, std::make_exception_ptr(NativeExecutorException("The native request timed out!")));
    });
    // First, for the platform may answer before the call returns.
    _pending.Add(key, {result, timeout});
    try {
        call(key);
    } catch (...) {
        // The caller gets the exception through the future, unless a reply has already settled it.
        Fail(key, std::current_exception());
    }
    return result;
}

void OstrelNativeExecutor::ReceiveNativeMessage(const std::string& message) {
    std::string_view rest = message;
    const std::optional<Match> match = TakeMatch(rest);
    // A second match means two replies in one message, such as "k:0:a", a newline and "j:0:b".
    // Neither is delivered then.
    if (!match || TakeMatch(rest))
        return ExecutorLog.Error("Improperly formatted message from native code: {0}", message);
    const std::optional<Reply> result = Take(match->Key);
    if (!result) return ExecutorLog.Warn("Native Function Key {0} does not exist!", match->Key);
    const std::string payload(match->Payload);
    if (match->IsFailure)
        return result->SetException(std::make_exception_ptr(NativeExecutorException(payload)));
    result->SetValue(payload);
}

std::optional<NativeExecutor::Reply> OstrelNativeExecutor::Take(std::string_view key) {
    const std::optional<Request> request = _pending.TryGet(key);
    if (!request) return std::nullopt;
    // The entry goes before the timeout is cancelled, so whatever the cancelling sets off finds
    // the key gone.
    _pending.Remove(key);
    request->Timeout.Cancel();
    return request->Result;
}

void OstrelNativeExecutor::Fail(std::string_view key, std::exception_ptr error) {
    if (const std::optional<Reply> result = Take(key)) result->SetException(std::move(error));
}

}  // namespace Talvera
