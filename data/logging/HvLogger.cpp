#include "data/logging/HvLogger.h"

#include "data/logging/CrashReporter.h"
#include "data/logging/HvException.h"

namespace Havrel {

void HvLogger::LogWarning(std::string_view message) { CrashReporter::Current().Log(message); }

void HvLogger::LogError(std::string_view message) {
    CrashReporter::Current().Log(message);
    LogException(HvException(std::string(message)));
}

void HvLogger::LogException(const std::exception_ptr& exception) {
    CrashReporter::Current().LogException(exception);
}

void HvLogger::LogException(std::string_view message, const std::exception_ptr& exception) {
    CrashReporter::Current().Log(message);
    CrashReporter::Current().LogException(
        std::make_exception_ptr(HvException(std::string(message), exception)));
}

}  // namespace Havrel
