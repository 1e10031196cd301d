#pragma once

#include <optional>
#include <string>

#include "sdk/common/json/JsonConverter.h"
#include "sdk/futures/IExecutor.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {

class NativeExecutorException : public Exception {
public:
    using Exception::Exception;
};

/// Calls code of the platform. This one is for where there is none: it calls nothing, and answers no text.
class NativeExecutor : public Trackable {
public:
    using Reply = Future<std::optional<std::string>>;
    /// Hands the key to the platform, which names it in its reply.
    using Call = std::function<void(const std::string& key)>;

    explicit NativeExecutor(IExecutor& executor) : _executor(executor) {}

    virtual Reply ExecuteAsync(std::int64_t timeoutMs, const Call& call);
    /// The same, with the reply read as JSON. One that is no `T` fails the future.
    template <class T>
    Future<T> ExecuteAsyncJson(std::int64_t timeoutMs, const Call& call) {
        return ExecuteAsync(timeoutMs, call).Then([](const std::optional<std::string>& text) {
            return FromJsonValue<T>(text ? ParseJson(*text) : LooseValue());
        });
    }

    template <std::invocable Function>
    auto Execute(Function function) {
        return HasPlatform() ? function() : std::invoke_result_t<Function>();
    }

protected:
    virtual bool HasPlatform() const noexcept { return false; }

    IExecutor& _executor;
};

}  // namespace Talvera
