/*
 * Reduces a start and an end to a begin and a duration, from which the questions about the present
 * are answered against the game's clock. The stored end plays no part in them.
 */
#include "data/live-events/TimeTable.h"

#include <algorithm>
#include <limits>

#include "core/errors/Errors.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

TimeTable::TimeTable(std::int64_t start, std::int64_t end)
    : _begin(start), _end(std::min(end, MaxValidTimestamp)) {
    constexpr std::int64_t earliest = -62'135'596'800'000;  // the year 1
    constexpr std::int64_t safeToAddTo = std::numeric_limits<std::int64_t>::max() / 2;
    if (start < earliest || start > MaxValidTimestamp) throw ArgumentOutOfRangeException("start");
    if (end < earliest) throw ArgumentOutOfRangeException("end");
    // Start was checked first, so even the earliest one can't overflow this subtraction. The end
    // is capped far later here than in `_end`.
    _duration = std::min(end, safeToAddTo) - start;
}

bool TimeTable::IsActive() const {
    const auto elapsed = Elapsed();
    // The end is exclusive: from 1000 to 5000 the duration is 4000, and elapsed times 0 to 3999
    // are active. Equal start and end give 0, which stays active from the start on.
    return elapsed >= 0 && (_duration == 0 || elapsed < _duration);
}

std::int64_t TimeTable::Elapsed() const { return TimeUtil::GetElapsedMs(_begin); }

std::optional<std::int64_t> TimeTable::EndIn() const {
    if (_duration == 0) return std::nullopt;
    // Before the start the elapsed time is negative, so the wait is included: 500 ms ahead of a
    // 4000 ms event this gives 4500.
    return std::max<std::int64_t>(_duration - Elapsed(), 0);
}

}  // namespace Havrel
