#pragma once

#include <functional>
#include <memory>

#include "sdk/common/logging/LogInfo.h"

namespace Talvera {

class ILogWriter {
public:
    virtual ~ILogWriter() = default;

    /// Called on the thread that logs. What it returns, if anything, is run later on the SDK's executor.
    virtual std::function<void()> Write(const LogInfo& info) = 0;
};

/// Makes a line of each entry, with the time at which it is written.
class FormattingLogWriter : public ILogWriter, public std::enable_shared_from_this<FormattingLogWriter> {
public:
    /// The arguments are the time, level, category, message, function and line.
    static constexpr std::string_view DefaultLogFormat = "{0:%Y-%m-%dT%H:%M:%SZ} {1:>6} {2}.{4}:{5} {3}";

    std::function<void()> Write(const LogInfo& info) final;

    std::string Format{DefaultLogFormat};

protected:
    virtual void WriteFormatted(LogLevel level, const std::string& text) = 0;
};

/// Warnings and errors go to the standard error stream, the rest to the standard output.
class ConsoleLoggerWriter final : public FormattingLogWriter {
    void WriteFormatted(LogLevel level, const std::string& text) override;
};

/// Writes to the engine's log.
class OstrelLoggerWriter final : public FormattingLogWriter {
    void WriteFormatted(LogLevel level, const std::string& text) override;
};

}  // namespace Talvera
