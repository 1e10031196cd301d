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
    /// The most to draw when the whole display is covered, before it is stretched over that; a graphics card
    /// draws all pixels anyway. And by how much to scale for the display's density.
    std::optional<Resolution> RenderResolution;
    float FixedDpiFactor = 1;
    bool KeepsScreenAwake = false;
    /// A press that would close the window is one of the back key instead, as something would be lost.
    bool AsksBeforeClosing = false;
    bool IsMultiTouchEnabled = true;
    LoadingPriority BackgroundLoadingPriority = LoadingPriority::BelowNormal;

    // What the player allows an engine to report by itself. Ours reports nothing.
    bool IsAnalyticsEnabled = true;
    bool AreDeviceStatisticsEnabled = true;
    bool LimitsUserTracking = false;
    bool IsPerformanceReportingEnabled = true;
};

}  // namespace Ostrel
