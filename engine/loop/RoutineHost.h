#pragma once

#include <memory>
#include <vector>

#include "engine/loop/Coroutine.h"

namespace Ostrel {

struct Clock;

/// Advances the routines of all components, in the order in which they were started.
class RoutineHost {
public:
    enum class Phase { FixedStep, Frame, EndOfFrame };

    explicit RoutineHost(const Clock& clock) noexcept : _clock(clock) {}

    std::shared_ptr<Coroutine> Start(const Component& component, Routine routine);
    void Stop(Coroutine& coroutine);
    void StopAllOf(const Component& component);

    /// Advances the routines that waited for this point of the frame.
    void Advance(Phase phase);

private:
    bool IsDue(const Coroutine& coroutine, Phase phase) const noexcept;
    void Step(Coroutine& coroutine);
    double TimeOf(EngineWait::Kind wait) const noexcept;

    const Clock& _clock;
    std::vector<std::shared_ptr<Coroutine>> _coroutines;
};

}  // namespace Ostrel
