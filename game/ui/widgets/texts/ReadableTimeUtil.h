#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// Spans of time as the player reads them.
class ReadableTimeUtil {
public:
    /// In the two largest units, such as "2h 5m". Under a second it is `over`, if that is given.
    static std::string ToRemainingReadable(std::chrono::milliseconds span, std::string_view over = {});
    static std::string MilisecondsToReadable(std::int64_t ms) {
        return ToRemainingReadable(std::chrono::milliseconds(ms));
    }

    /// In the largest unit, such as "2h ago".
    static std::string ToElapsedReadable(std::chrono::milliseconds span);
    static std::string ToElapsedReadable(std::chrono::system_clock::time_point since);
    static std::string MilisecondsPastToReadable(std::int64_t ms) {
        return ToElapsedReadable(std::chrono::milliseconds(ms));
    }
};

}  // namespace Havrel
