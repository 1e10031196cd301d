#include "support/time/MonotonicTime.h"

namespace Ovrin {

MonotonicTime MonotonicTime::Now() noexcept {
    const auto sinceBeginning = std::chrono::steady_clock::now().time_since_epoch();
    return MonotonicTime(
        static_cast<std::uint64_t>(std::chrono::duration_cast<TimeSpan>(sinceBeginning).count()));
}

}  // namespace Ovrin
