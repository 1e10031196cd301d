#pragma once

#include <cstdint>
#include <limits>

#include "core/Namespaces.h"
#include "core/life/Trackable.h"

namespace Havrel {

struct FramerateStats {
    bool Success = false;
    float AvgFps = 0;
    float MinFps = 0;
    float MaxFps = 0;
};

/// Tells whether frames come on time. A short run of slow ones is a spike; those of a longer run are invalid.
class FramerateAnalyzer final : public Trackable {
public:
    struct Limits {
        int TargetFrameRate = 60;
        /// The longest run that is a spike.
        int MaxSpike = 0;
        /// The largest shares of each that pass.
        float SpikeRatio = 0;
        float InvalidRatio = 0;
        /// A result needs more than these.
        int MinimumFrames = 1;
        bool IsLogged = false;
    };

    struct Counts {
        int Elapsed = 0;
        int Valid = 0;
        int Invalid = 0;
        int Spike = 0;
    };

    /// Forgets what it has measured.
    void Init(const Limits& limits);
    void Start();
    void Stop();
    bool IsStarted() const noexcept { return _started; }

    const Counts& Frames() const noexcept { return _frames; }
    /// All zero when too little has been measured.
    FramerateStats AnalyzeResult() const;

private:
    void Update();
    bool Passes() const;

    Limits _limits;
    Counts _frames;
    int _currentSpikeCount = 0;
    std::int64_t _elapsedTime = 0;
    int _longestFrameElapsed = 0;
    int _shortestFrameElapsed = std::numeric_limits<int>::max();
    bool _started = false;
};

}  // namespace Havrel
