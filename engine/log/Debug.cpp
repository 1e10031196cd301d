/*
 * Passes log entries under one lock to the current sink, which is the console until `SetSink` puts
 * another in its place. Exceptions are turned into text before the lock is taken.
 */
#include "engine/log/Debug.h"

#include <cstdio>
#include <fmt/core.h>
#include <mutex>
#include <utility>

#include "core/errors/Errors.h"

namespace Ostrel {

namespace {

class Console final : public LogSink {
public:
    void Write(LogType type, std::string_view message) override {
        fmt::print(type == LogType::Log ? stdout : stderr, "{}\n", message);
    }
};

struct Log {
    std::mutex Lock;
    Console Standard;
    LogSink* Sink = &Standard;
};

Log& TheLog() {
    // Never destroyed: other threads may log to the very end.
    static auto* const log = new Log;
    return *log;
}

void Write(LogType type, std::string_view message) {
    Log& log = TheLog();
    // Held while the sink writes, so entries never overlap; a sink must not log from its own
    // `Write`.
    const std::lock_guard lock(log.Lock);
    log.Sink->Write(type, message);
}

}  // namespace

void Debug::Log(std::string_view message) { Write(LogType::Log, message); }

void Debug::LogWarning(std::string_view message) { Write(LogType::Warning, message); }

void Debug::LogError(std::string_view message) { Write(LogType::Error, message); }

void Debug::LogException(const std::exception_ptr& failure) { Write(LogType::Exception, Describe(failure)); }

LogSink* Debug::SetSink(LogSink* sink) {
    Ostrel::Log& log = TheLog();
    const std::lock_guard lock(log.Lock);
    // The console stands for null in both directions, so the returned value can be passed back
    // later to restore the earlier sink.
    LogSink* const previous = std::exchange(log.Sink, sink ? sink : &log.Standard);
    return previous == &log.Standard ? nullptr : previous;
}

}  // namespace Ostrel
