/*
 * Measures free space and averages download speeds. AddData writes into a ring of ten speeds,
 * where each new one replaces the oldest, and GetBandwidth reads that ring.
 */
#include "backend/core/platform/HardwareProfiler.h"

#include <algorithm>
#include <climits>
#include <numeric>

#include "core/errors/Errors.h"
#include "engine/application/Application.h"
#include "support/system/DiskUtilities.h"
#include "support/text/Numbers.h"

namespace OvrinNet {

int HardwareProfiler::GetAvailableDiskSpace() {
    try {
        const std::int64_t bytes = DiskUtilities::GetAvailableSpace(Application::PersistentDataPath());
        // The shift by 20 makes MiB of bytes. The limit is applied before the cast, as larger
        // counts wouldn't fit an int.
        return static_cast<int>(std::min<std::int64_t>(bytes >> 20, INT_MAX));
    } catch (const IOException&) {
        return INT_MAX;  // it can't be told, and writing will show
    }
}

void HardwareProfiler::AddData(std::int64_t bytes, std::chrono::duration<double, std::milli> time) {
    const double seconds = std::chrono::duration<double>(time).count();
    // A transfer without measurable time is stored as 0, which GetBandwidth leaves out of the
    // mean.
    _sampling[_next] = seconds > 0 ? SaturatingCast<int>(static_cast<double>(bytes) / seconds) : 0;
    _next = (_next + 1) % _sampling.size();
}

int HardwareProfiler::GetBandwidth() const {
    const auto count = std::ssize(_sampling) - std::ranges::count(_sampling, 0);
    if (count == 0) return 0;
    // With 1000, 3000 and eight zeros this is 4000 / 2 = 2000. The sum has 64 bits because ten
    // large speeds can exceed an int.
    return static_cast<int>(std::accumulate(_sampling.begin(), _sampling.end(), std::int64_t{0}) / count);
}

}  // namespace OvrinNet
