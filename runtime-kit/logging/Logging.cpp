/*
 * Finds loggers through the installed manager, and gives null while there is none.
 */
#include "runtime-kit/logging/Logging.h"

#include "runtime-kit/logging/ILogManager.h"
#include "runtime-kit/logging/NullLogger.h"

namespace Brannoc {

ILogger* Logging::GetLogger(std::string_view channel) {
    // Read once, so that the check and the use see the same manager.
    ILogManager* manager = Manager();
    return manager ? &manager->LoggerRegistry().Get(channel) : nullptr;
}

ILogger* Logging::GetLogger(ILogger* parent, std::string_view name) {
    // Keeps the whole branch silent, even without a manager.
    if (dynamic_cast<NullLogger*>(parent)) return parent;
    ILogManager* manager = Manager();
    return manager ? &manager->LoggerRegistry().Get(parent, name) : nullptr;
}

}  // namespace Brannoc
