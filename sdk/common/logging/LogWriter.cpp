#include "sdk/common/logging/LogWriter.h"

#include <fmt/chrono.h>

#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"
#include "engine/log/Debug.h"
#include "support/text/LetterCase.h"
#include "support/time/WallClock.h"

namespace Talvera {

std::function<void()> FormattingLogWriter::Write(const LogInfo& info) {
    return [self = shared_from_this(), info] {
        const std::time_t now = WallClock::NowMs() / 1000;
        std::string text =
            fmt::format(fmt::runtime(self->Format), fmt::gmtime(now), ToUpper(EnumName(info.Level)),
                        info.Category, info.Message, info.Site.MethodName, info.Site.LineNumber);
        if (info.Exception) text += "\n" + Describe(info.Exception);
        self->WriteFormatted(info.Level, text);
    };
}

void ConsoleLoggerWriter::WriteFormatted(LogLevel level, const std::string& text) {
    fmt::print(level >= LogLevel::Warn ? stderr : stdout, "{}\n", text);
}

void OstrelLoggerWriter::WriteFormatted(LogLevel level, const std::string& text) {
    if (level == LogLevel::Error) return Debug::LogError(text);
    if (level == LogLevel::Warn) return Debug::LogWarning(text);
    Debug::Log(text);
}

}  // namespace Talvera
