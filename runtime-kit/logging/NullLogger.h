/*
 * Stands in for a logger where nothing is to be logged. Queries give empty answers and messages
 * are dropped, while setting a level or a stack frame count throws.
 */
#pragma once

#include "runtime-kit/logging/ILogger.h"

namespace Brannoc {

/// Logs nothing, and neither do the channels below it.
class NullLogger final : public ILogger {
public:
    // The same object on each call, made at the first.
    static NullLogger& Instance();

    std::optional<std::string> Channel() const override { return std::nullopt; }
    ILogger* Parent() const override { return nullptr; }
    std::vector<ILogger*> Children() const override { return {}; }

    std::vector<HandlerLevel> Configuration() const override { return {}; }
    std::optional<LogLevel> Level(const ILogHandler&) const override { return std::nullopt; }
    void SetLevel(ILogHandler& handler, std::optional<LogLevel> level) override;
    bool Remove(ILogHandler&) override { return false; }
    // Does nothing rather than throw, as there is no configuration to clear.
    void ClearConfiguration() override {}
    bool TryGetEffectiveConfiguration(const ILogHandler& handler,
                                      std::optional<LogLevel>& level) const override;

    int SkippedStackFrames() const override { return 0; }
    void SetSkippedStackFrames(int count) override;

    void Log(LogLevel, const std::exception_ptr&, std::string_view) override {}
    // The message's ToString isn't called, so a dropped message costs no wording.
    void Log(LogLevel, const std::exception_ptr&, const ILogMessage&) override {}

private:
    // Private, so that others have to go through Instance.
    NullLogger() = default;
};

}  // namespace Brannoc
