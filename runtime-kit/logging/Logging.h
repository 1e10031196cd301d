#pragma once

#include <atomic>
#include <string_view>

#include "core/Namespaces.h"

namespace Brannoc {

class ILogger;
class ILogManager;

/// Where code asks for its logger. As long as no manager is installed there are no loggers, and whoever holds
/// one has to do without.
class Logging {
public:
    static ILogManager* Manager() noexcept { return _manager.load(std::memory_order_acquire); }
    static void SetManager(ILogManager* manager) noexcept {
        _manager.store(manager, std::memory_order_release);
    }

    static ILogger* GetLogger(std::string_view channel);

    /// The logger of a channel below the parent's.
    static ILogger* GetLogger(ILogger* parent, std::string_view name);

private:
    inline static std::atomic<ILogManager*> _manager{nullptr};
};

}  // namespace Brannoc
