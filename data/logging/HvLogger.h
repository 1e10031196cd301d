#pragma once

#include <concepts>
#include <exception>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// The log of the game's own code. It keeps nothing on the device: warnings and what weighs less become lines
/// of the next crash report, errors and exceptions are reported themselves.
class HvLogger {
public:
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);

    /// Reports every failure of an AggregateException by itself.
    static void LogException(const std::exception_ptr& exception);
    /// Reports at once, without the state of the device.
    static void LogException(std::string_view message, const std::exception_ptr& exception);

    template <std::derived_from<std::exception> Exception>
    static void LogException(const Exception& exception) {
        LogException(std::make_exception_ptr(exception));
    }
};

}  // namespace Havrel
