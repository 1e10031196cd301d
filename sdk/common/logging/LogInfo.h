#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Talvera {

/// As a threshold, `None` silences everything.
enum class LogLevel { Trace, Debug, Info, Warn, Error, None };

/// Where in the code something is logged. Made as a default argument, it names the caller.
struct LogSite {
    constexpr LogSite(const char* methodName = __builtin_FUNCTION(), int lineNumber = __builtin_LINE(),
                      const char* path = __builtin_FILE()) noexcept
        : MethodName(methodName), LineNumber(lineNumber), Path(path) {}

    std::string_view MethodName;
    int LineNumber;
    std::string_view Path;
};

/// One entry of the log.
struct LogInfo {
    LogLevel Level;
    std::string Category;
    std::string Message;
    std::exception_ptr Exception;
    LogSite Site;
};

}  // namespace Talvera
