/*
 * Times frames while started and judges them against the limits. Update runs from the hook and
 * sorts frames into valid, spike and invalid ones; AnalyzeResult turns the totals into rates and
 * asks Passes for the verdict. Init clears the figures but leaves the hook alone, so it can begin
 * a new measurement while running.
 */
#include "game/services/graphics/performance/FramerateAnalyzer.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/text/Numbers.h"

namespace Havrel {

void FramerateAnalyzer::Init(const Limits& limits) {
    _limits = limits;
    _frames = {};
    _currentSpikeCount = 0;
    _elapsedTime = 0;
    _longestFrameElapsed = 0;
    // The largest value lets the first frame replace it.
    _shortestFrameElapsed = std::numeric_limits<int>::max();
}

void FramerateAnalyzer::Start() {
    // The exchange hooks Update just once, however often this is called.
    if (!std::exchange(_started, true)) RuntimeHook::OnUpdate += Bind<&FramerateAnalyzer::Update>(this);
}

void FramerateAnalyzer::Stop() {
    if (std::exchange(_started, false)) RuntimeHook::OnUpdate -= Bind<&FramerateAnalyzer::Update>(this);
}

void FramerateAnalyzer::Update() {
    // Whole milliseconds, of which a frame has at least one: rates are divided by them.
    const int frameMs = std::max(SaturatingCast<int>(Time::RealFrameTime() * 1000 + 0.001), 1);
    _elapsedTime += frameMs;
    ++_frames.Elapsed;
    _shortestFrameElapsed = std::min(frameMs, _shortestFrameElapsed);
    _longestFrameElapsed = std::max(frameMs, _longestFrameElapsed);

    // Judged before this frame is added. With a MaxSpike of 2, a run of two slow frames ends as 2
    // spikes. In a run of five, three wait in _currentSpikeCount, two go straight to Invalid, and
    // the next frame on time adds the three, making 5.
    const bool isRunTooLong = _currentSpikeCount > _limits.MaxSpike;
    // At 60 frames a second the bound is 16.67 ms, so 16 is on time and 17 is slow.
    if (static_cast<float>(frameMs) > 1000.f / static_cast<float>(_limits.TargetFrameRate)) {
        ++(isRunTooLong ? _frames.Invalid : _currentSpikeCount);
    } else {
        ++_frames.Valid;
        (isRunTooLong ? _frames.Invalid : _frames.Spike) += std::exchange(_currentSpikeCount, 0);
    }
}

FramerateStats FramerateAnalyzer::AnalyzeResult() const {
    // This also keeps the divisions below from a zero.
    if (_frames.Elapsed <= _limits.MinimumFrames || _elapsedTime <= 0) return {};
    // 100 frames in 2000 ms take 20 ms each, which is 50 a second. The longest frame gives the
    // lowest rate.
    return {.Success = Passes(),
            .AvgFps = 1000 / (static_cast<float>(_elapsedTime) / static_cast<float>(_frames.Elapsed)),
            .MinFps = 1000 / static_cast<float>(_longestFrameElapsed),
            .MaxFps = 1000 / static_cast<float>(_shortestFrameElapsed)};
}

bool FramerateAnalyzer::Passes() const {
    const auto share = [](int part, int whole) {
        return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0.f;
    };
    const auto verdict = [this](bool passes, const std::string& reason) {
        if (_limits.IsLogged) HvLogger::LogHvInfo(reason);
        return passes;
    };
    // A share equal to its limit still passes. Spikes are measured against all frames, but invalid
    // ones only against valid and invalid together.
    if (const float spikes = share(_frames.Spike, _frames.Elapsed); spikes > _limits.SpikeRatio) {
        return verdict(false, fmt::format("Analysis failed because spike frames {} was higher than {}.",
                                          spikes, _limits.SpikeRatio));
    }
    if (const float invalid = share(_frames.Invalid, _frames.Valid + _frames.Invalid);
        invalid > _limits.InvalidRatio) {
        return verdict(false, fmt::format("Analysis failed because invalid frames {} was higher than {}.",
                                          invalid, _limits.InvalidRatio));
    }
    return verdict(true, fmt::format("Analysis returned with success flag True after {}ms and {} frames.",
                                     _elapsedTime, _frames.Elapsed));
}

}  // namespace Havrel
