#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

enum class LoadingPriority { Low, BelowNormal, Normal, High };

/// How the game wants to be run. Whoever runs the frames heeds what it can.
struct ApplicationOptions {
    /// Frames a second; -1 leaves it to the display.
    int TargetFrameRate = -1;
    bool KeepsScreenAwake = false;
    bool IsMultiTouchEnabled = true;
    LoadingPriority BackgroundLoadingPriority = LoadingPriority::BelowNormal;

    // What the player allows an engine to report by itself. Ours reports nothing.
    bool IsAnalyticsEnabled = true;
    bool AreDeviceStatisticsEnabled = true;
    bool LimitsUserTracking = false;
    bool IsPerformanceReportingEnabled = true;
};

}  // namespace Ostrel
