#pragma once

#include "sdk/common/time/TimeFunctions.h"

namespace Talvera {

/// For timers and time-outs: it passes as the date does, but doesn't jump when the player sets that. Only
/// differences mean something.
class SteadyTime final : public ITimeFunctions {
public:
    static const SteadyTime& Instance() {
        static const SteadyTime instance;
        return instance;
    }

    std::int64_t CurrentTimeMillis() const override {
        return std::chrono::floor<Milliseconds>(WallClock::Steady() - MonotonicTime()).count();
    }
};

}  // namespace Talvera
