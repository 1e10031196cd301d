#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Ostrel {

/// The time of the current frame, in seconds. Game time runs at `Scale` times the speed of real time: 0 while
/// the game stands still. Both begin with the frame loop and only move from frame to frame.
class Time {
public:
    static double Now();
    static float FrameTime();

    static double RealNow();
    static float RealFrameTime();

    static float Scale();
    static void SetScale(float scale);

    /// Whether a moment has come. Frames hardly ever add up to the exact time: a tenth of a millisecond early
    /// is on time.
    static bool HasCome(double moment, double now = Now()) noexcept { return now >= moment - 1e-4; }

    static std::int64_t FrameCount();
};

}  // namespace Ostrel
