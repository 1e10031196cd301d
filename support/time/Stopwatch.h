/*
 * Adds up the finished stretches of time and the one still running. The optional beginning of the
 * current stretch also tells whether the watch runs.
 */
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>

#include "core/Namespaces.h"

namespace Ovrin {

/// Measures how long something takes, leaving out the time that it stands still.
class Stopwatch {
public:
    using Clock = std::chrono::steady_clock;

    void Start() {
        // Starting a running watch changes nothing, or the stretch so far would be lost.
        if (!_since) _since = Clock::now();
    }
    void Stop(Clock::time_point at = Clock::now()) {
        // Without a beginning, a second Stop adds nothing.
        if (_since) _elapsed += at - *_since;
        _since.reset();
    }
    void Restart() {
        _elapsed = {};
        _since = Clock::now();
    }

    bool IsRunning() const noexcept { return _since.has_value(); }
    Clock::duration Elapsed() const { return _since ? _elapsed + (Clock::now() - *_since) : _elapsed; }
    std::int64_t ElapsedMilliseconds() const {
        return std::chrono::duration_cast<std::chrono::milliseconds>(Elapsed()).count();
    }

private:
    Clock::duration _elapsed{};
    std::optional<Clock::time_point> _since;
};

}  // namespace Ovrin
