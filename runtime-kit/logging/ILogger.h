#pragma once

#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "runtime-kit/logging/LogLevel.h"

namespace Brannoc {

class ILogHandler;

/// Something that words itself for the log, as fully as the level allows and as suits the handler.
class ILogMessage {
public:
    virtual ~ILogMessage() = default;
    virtual std::string ToString(LogLevel verbosity, const std::type_info& handlerType) const = 0;
};

/// One channel of the log. Channels form a tree, and each may have a level of its own for each handler.
class ILogger {
public:
    using HandlerLevel = std::pair<ILogHandler*, std::optional<LogLevel>>;

    virtual ~ILogger() = default;

    virtual std::optional<std::string> Channel() const = 0;
    virtual ILogger* Parent() const = 0;
    virtual std::vector<ILogger*> Children() const = 0;

    virtual std::vector<HandlerLevel> Configuration() const = 0;
    virtual std::optional<LogLevel> Level(const ILogHandler& handler) const = 0;
    virtual void SetLevel(ILogHandler& handler, std::optional<LogLevel> level) = 0;
    virtual bool Remove(ILogHandler& handler) = 0;
    virtual void ClearConfiguration() = 0;

    /// False when neither this channel nor any above it is configured for the handler.
    virtual bool TryGetEffectiveConfiguration(const ILogHandler& handler,
                                              std::optional<LogLevel>& level) const = 0;

    virtual int SkippedStackFrames() const = 0;
    virtual void SetSkippedStackFrames(int count) = 0;

    virtual void Log(LogLevel level, const std::exception_ptr& exception, std::string_view message) = 0;
    virtual void Log(LogLevel level, const std::exception_ptr& exception, const ILogMessage& message) = 0;

    // Each takes a message, or a failure and a message.
    template <class... What>
    void LogCritical(const What&... what) {
        LogWithLevel(LogLevel::Critical, what...);
    }
    template <class... What>
    void LogError(const What&... what) {
        LogWithLevel(LogLevel::Error, what...);
    }
    template <class... What>
    void LogWarning(const What&... what) {
        LogWithLevel(LogLevel::Warning, what...);
    }
    template <class... What>
    void LogInfo(const What&... what) {
        LogWithLevel(LogLevel::Info, what...);
    }
    template <class... What>
    void LogDebug(const What&... what) {
        LogWithLevel(LogLevel::Debug, what...);
    }
    template <class... What>
    void LogTrace(const What&... what) {
        LogWithLevel(LogLevel::Trace, what...);
    }
    template <class Message>
    void LogWithLevel(LogLevel level, const Message& message) {
        Log(level, nullptr, message);
    }
    template <class Message>
    void LogWithLevel(LogLevel level, const std::exception_ptr& exception, const Message& message) {
        Log(level, exception, message);
    }
};

}  // namespace Brannoc
