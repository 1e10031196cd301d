#include "support/time/MonotonicTime.h"

#include <ctime>

namespace Ovrin {

MonotonicTime MonotonicTime::Now() noexcept {
    // What is measured goes on while the device sleeps, which not every system's steady clock does.
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t Clock = CLOCK_BOOTTIME;
#else
    constexpr clockid_t Clock = CLOCK_MONOTONIC;
#endif
    std::timespec sinceBeginning{};
    clock_gettime(Clock, &sinceBeginning);
    const TimeSpan time =
        std::chrono::seconds(sinceBeginning.tv_sec) +
        std::chrono::duration_cast<TimeSpan>(std::chrono::nanoseconds(sinceBeginning.tv_nsec));
    return MonotonicTime(static_cast<std::uint64_t>(time.count()));
}

}  // namespace Ovrin
