#pragma once

#include <cstdint>
#include <exception>
#include <optional>

#include "core/routines/Routine.h"
#include "core/routines/RoutineStack.h"
#include "core/tasks/Task.h"

namespace Ostrel {

class Component;

/// A routine that the frame loop runs, and the handle to it. Another routine that yields it waits for its
/// end.
class Coroutine final : public WaitObject {
public:
    Coroutine(const Component& component, Routine routine);

    bool IsRunning() const noexcept { return _state == State::Running; }
    bool KeepWaiting() override { return IsRunning(); }

    /// Ends with the routine: done, failed with what it threw, or cancelled when it was stopped.
    Task<> Completion();

private:
    friend class RoutineHost;

    enum class State : std::uint8_t {
        Running,
        Stopping,  // from within, and still to come back from its step
        Ended,
        Failed,
        Stopped
    };

    void End(State state, std::exception_ptr failure = nullptr);
    void Complete() const;

    RoutineStack _stack;
    const Component* _component;
    EngineWait::Kind _until = EngineWait::Kind::Seconds;
    double _resumeTime = 0;
    std::int64_t _steppedFrame = 0;
    State _state = State::Running;
    bool _isStepping = false;
    std::exception_ptr _failure;
    std::optional<TaskCompletionSource<>> _completion;
};

}  // namespace Ostrel
