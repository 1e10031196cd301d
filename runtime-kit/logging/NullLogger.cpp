/*
 * Provides the one shared silent logger, which throws on settings that it has nowhere to keep.
 */
#include "runtime-kit/logging/NullLogger.h"

#include "core/errors/Errors.h"

namespace Brannoc {

NullLogger& NullLogger::Instance() {
    static NullLogger instance;
    return instance;
}

void NullLogger::SetLevel(ILogHandler&, std::optional<LogLevel>) { throw NotSupportedException(); }

bool NullLogger::TryGetEffectiveConfiguration(const ILogHandler&, std::optional<LogLevel>& level) const {
    // Leaves no earlier level behind in the caller's variable.
    level.reset();
    return false;
}

void NullLogger::SetSkippedStackFrames(int) { throw NotSupportedException(); }

}  // namespace Brannoc
