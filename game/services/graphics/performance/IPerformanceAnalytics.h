/*
 * Describes one finished loading and the interface that receives it, which
 * PerformanceTrackingController calls from MarkAsLoaded.
 */
#pragma once

#include <string>

#include "game/services/graphics/performance/DrawcallsStats.h"
#include "game/services/graphics/performance/FramerateAnalyzer.h"

namespace Havrel {

/// How one loading has gone.
struct PerformanceTrackingMarker {
    // The tag recorded last before this loading was created, or a fixed starting name if there was
    // none.
    std::string FromLocation;
    /// The loading's tag.
    std::string ToLocation;
    std::int64_t LoadTimeMs = 0;
    // Read when the loading is marked as loaded, so it is no peak.
    float MemoryMegabytes = 0;
    FramerateStats Framerate;
    DrawcallsStats Drawcalls;
};

class IPerformanceAnalytics {
public:
    virtual ~IPerformanceAnalytics() = default;
    virtual void SendPerformanceData(const PerformanceTrackingMarker& marker, bool fromBootstrap) = 0;
};

}  // namespace Havrel
