#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Ostrel {

struct Clock {
    static constexpr double FixedStep = 0.02;

    void BeginFrame(double seconds) noexcept {
        ++Frame;
        RealFrameTime = seconds;
        RealNow += seconds;
        FrameTime = seconds * Scale;
        Now += FrameTime;
        _sinceFixedStep += FrameTime;
    }

    /// Whether game time has another fixed step due in this frame.
    bool TakeFixedStep() noexcept {
        // Five steps of 0.02 are a little more than 0.1.
        if (_sinceFixedStep < FixedStep - 1e-9) return false;
        _sinceFixedStep -= FixedStep;
        return true;
    }

    std::int64_t Frame = 0;
    double Now = 0;
    double FrameTime = 0;
    double RealNow = 0;
    double RealFrameTime = 0;
    double Scale = 1;

private:
    double _sinceFixedStep = 0;
};

}  // namespace Ostrel
