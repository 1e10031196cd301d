#pragma once

#include <optional>

#include "core/Namespaces.h"

namespace Ostrel {

enum class LoadingPriority { Low, BelowNormal, Normal, High };

struct Resolution {
    int Width = 0;
    int Height = 0;

    friend bool operator==(Resolution, Resolution) = default;
};

/// How the game wants to be run. Whoever runs the frames heeds what it can.
struct ApplicationOptions {
    /// Frames a second; -1 leaves it to the display.
    int TargetFrameRate = -1;
    /// For a display of a fixed size: what to draw and then stretch over it, and by how much to scale for its
    /// density.
    std::optional<Resolution> RenderResolution;
    float FixedDpiFactor = 1;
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
