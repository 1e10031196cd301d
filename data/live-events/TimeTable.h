#pragma once

#include <cstdint>
#include <optional>

#include "core/Namespaces.h"

namespace Havrel {

/// When an event runs, by the game's clock. Everything is in milliseconds.
class TimeTable {
public:
    /// The end of the year 9999.
    static constexpr std::int64_t MaxValidTimestamp = 253'402'300'799'999;

    TimeTable() = default;
    /// Refuses times that no calendar has, but for an end that is too late.
    TimeTable(std::int64_t start, std::int64_t end);

    std::int64_t UtcBeginAt() const noexcept { return _begin; }
    std::int64_t UtcEndAt() const noexcept { return _end; }
    /// 0 for an event that never ends.
    std::int64_t Duration() const noexcept { return _duration; }

    bool IsActive() const;
    /// Negative before the start.
    std::int64_t Elapsed() const;
    /// 0 while it is active, negative afterwards.
    std::int64_t BeginIn() const { return IsActive() ? 0 : -Elapsed(); }
    /// Never below 0. None for an event that never ends.
    std::optional<std::int64_t> EndIn() const;

private:
    std::int64_t _begin = 0;
    std::int64_t _end = 0;
    std::int64_t _duration = 0;
};

}  // namespace Havrel
