#pragma once

#include <concepts>
#include <exception>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// The log of the game's own code, for any thread. Nothing of it stays on the device: errors and exceptions
/// are reported as failures that the game survives, all else goes along with the reports after it.
class HvLogger {
public:
    /// Goes nowhere.
    static void Log(std::string_view /*message*/) noexcept {}

    static void LogWarning(std::string_view message) noexcept;
    static void LogError(std::string_view message) noexcept;

    /// Of an `AggregateException`, reports each failure by itself.
    static void LogException(const std::exception_ptr& exception) noexcept;
    template <std::derived_from<std::exception> Exception>
    static void LogException(const Exception& exception) noexcept {
        LogException(std::make_exception_ptr(exception));
    }
    /// Reports at once, from this thread and without the state of the device.
    static void LogException(std::string_view message, const std::exception_ptr& exception) noexcept;

    // What components log at their levels all weighs the same here.
    static void LogHvTrace(std::string_view message) noexcept { LogWarning(message); }
    static void LogHvDebug(std::string_view message) noexcept { LogWarning(message); }
    static void LogHvInfo(std::string_view message) noexcept { LogWarning(message); }
    static void LogHvWarning(std::string_view message) noexcept { LogWarning(message); }
    static void LogHvError(std::string_view message) noexcept { LogWarning(message); }
    static void LogHvCritical(std::string_view message) noexcept { LogWarning(message); }
};

}  // namespace Havrel
