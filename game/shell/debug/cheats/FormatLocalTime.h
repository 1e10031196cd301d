#pragma once

#include <cstdint>
#include <fmt/chrono.h>
#include <string>

namespace Havrel {

/// A moment in milliseconds, in the device's time zone: "2024-02-29 23:59:59".
inline std::string FormatLocalTime(std::int64_t ms) {
    return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::localtime(static_cast<std::time_t>(ms / 1000)));
}

}  // namespace Havrel
