#pragma once

#include <cstdint>
#include <memory>

#include "engine/animation/AnimationClip.h"

namespace Ostrel {

/// How far one play of a clip has come, and which of its events are still to come. No clip plays like one
/// without length.
class ClipRun {
public:
    ClipRun() = default;
    explicit ClipRun(std::shared_ptr<const AnimationClip> clip, double from = 0);

    const std::shared_ptr<const AnimationClip>& Clip() const noexcept { return _clip; }

    void Advance(double seconds) noexcept;
    /// The next event that has been reached, each once for each round; none when there is no more.
    const AnimationEvent* TakeDueEvent() noexcept;

    /// Within the clip, in seconds.
    float ClipTime() const noexcept;
    /// 1 for each full play; it counts on past the end.
    float NormalizedTime() const noexcept;
    bool HasPlayedOnce() const noexcept { return NormalizedTime() >= 1; }
    /// Never for a clip that loops.
    bool IsOver() const noexcept { return !Loops() && HasPlayedOnce(); }

private:
    double Length() const noexcept { return _clip ? _clip->Length : 0; }
    bool Loops() const noexcept { return Length() > 0 && _clip->Loops; }

    std::shared_ptr<const AnimationClip> _clip;
    double _played = 0;
    std::int64_t _round = 0;  // of the next event
    std::size_t _nextEvent = 0;
    bool _hasAdvanced = false;
};

/// Calls the event's receiver. Its failure is logged: the clip's other events are still to fire.
void Fire(const AnimationEvent& event, GameObject& player) noexcept;

}  // namespace Ostrel
