#pragma once

#include <chrono>
#include <thread>

#include "core/errors/Errors.h"
#include "engine/loop/FrameLoop.h"

namespace Ostrel {

/// Runs frames until something holds, which may depend on other threads. Fails only after a long real time.
template <class Condition>
void StepUntil(FrameLoop& frames, Condition holds) {
    using namespace std::chrono_literals;
    const auto limit = std::chrono::steady_clock::now() + 60s;
    while (!holds()) {
        if (std::chrono::steady_clock::now() > limit) throw TimeoutException();
        frames.Step(0.02);
        std::this_thread::sleep_for(100us);
    }
}

}  // namespace Ostrel
