#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

/// Receives what is logged, one entry at a time, from any thread.
class LogSink {
public:
    virtual ~LogSink() = default;
    virtual void Write(LogType type, std::string_view message) = 0;
};

/// The engine's log. Without a sink of its own it goes to the console: errors, warnings and failures to the
/// standard error stream, the rest to the standard output.
class Debug {
public:
    static void Log(std::string_view message);
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);
    static void LogException(const std::exception_ptr& failure);

    /// Sends the entries from now on to the sink, which outlives its use; to the console for none. Returns
    /// the sink so far.
    static LogSink* SetSink(LogSink* sink);
};

}  // namespace Ostrel
