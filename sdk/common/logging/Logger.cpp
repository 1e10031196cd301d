#include "sdk/common/logging/Logger.h"

#include "sdk/common/logging/LoggerManager.h"

namespace Talvera {

bool Logger::IsLevelEnabled(LogLevel level, LogSite site) const {
    return LoggerManager::ShouldLog(_category, level, site.MethodName);
}

void Logger::Write(LogLevel level, const std::exception_ptr& error, LogSite site, std::string message) const {
    LoggerManager::Dispatch({level, std::string(_category), std::move(message), error, site});
}

}  // namespace Talvera
