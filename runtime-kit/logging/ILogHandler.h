/*
 * Carries log entries to their handlers through Emit. A handler that is also an
 * IFormattableLogHandler can be given another ILogFormatter, which turns an entry into text.
 */
#pragma once

#include <chrono>
#include <exception>
#include <optional>
#include <string>

#include "runtime-kit/logging/LogLevel.h"

namespace Brannoc {

struct LogEntry {
    std::chrono::system_clock::time_point Timestamp;
    LogLevel Level;
    std::string Channel;
    std::string Message;
    // Null for an entry without a failure, so test it before rethrowing.
    std::exception_ptr Exception;
    // No value means no trace, which differs from an empty one.
    std::optional<std::string> StackTrace;
};

/// Where log entries end up.
class ILogHandler {
public:
    virtual ~ILogHandler() = default;
    virtual bool IsEnabled() const = 0;
    virtual void SetEnabled(bool enabled) = 0;
    virtual void Emit(const LogEntry& entry) = 0;
};

class ILogFormatter {
public:
    virtual ~ILogFormatter() = default;
    virtual std::string Format(const LogEntry& entry) const = 0;
};

class IFormattableLogHandler : public ILogHandler {
public:
    virtual ILogFormatter* Formatter() const = 0;
    virtual void SetFormatter(ILogFormatter* formatter) = 0;
};

}  // namespace Brannoc
