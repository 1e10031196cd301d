#include "engine/loop/Coroutine.h"

#include <utility>

namespace Ostrel {

Coroutine::Coroutine(const Component& component, Routine routine)
    : _stack(std::move(routine)), _component(&component) {}

Task<> Coroutine::Completion() {
    if (!_completion) {
        _completion.emplace();
        Complete();
    }
    return _completion->Task();
}

void Coroutine::End(State state, std::exception_ptr failure) {
    // What the routine held goes before others hear of its end, and may itself look at this handle.
    _state = state;
    _failure = std::move(failure);
    _stack = RoutineStack(nullptr);
    if (_completion) Complete();
}

void Coroutine::Complete() const {
    switch (_state) {
        case State::Running:
        case State::Stopping:
            break;
        case State::Ended:
            _completion->SetResult();
            break;
        case State::Failed:
            _completion->SetException(_failure);
            break;
        case State::Stopped:
            _completion->SetCanceled();
            break;
    }
}

}  // namespace Ostrel
