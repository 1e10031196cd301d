/*
 * Steps routines and works out from what each one yields when it is due again. A routine takes its
 * first step inside `Start`; after that `Advance` picks it up in the phase it waits for. Ended
 * routines stay in the list until the end of `Advance`, which keeps the indices valid while
 * routines start or stop others.
 */
#include "engine/loop/RoutineHost.h"

#include "engine/log/Debug.h"
#include "engine/loop/Clock.h"
#include "engine/loop/Time.h"

namespace Ostrel {

std::shared_ptr<Coroutine> RoutineHost::Start(const Component& component, Routine routine) {
    auto coroutine = std::make_shared<Coroutine>(component, std::move(routine));
    _coroutines.push_back(coroutine);
    Step(*coroutine);
    return coroutine;
}

void RoutineHost::Stop(Coroutine& coroutine) {
    if (!coroutine.IsRunning()) return;
    if (coroutine._isStepping) {
        // Its code is still on the call stack, so its state can't be destroyed yet; `Step` ends it
        // once it comes back.
        coroutine._state = Coroutine::State::Stopping;
    } else {
        coroutine.End(Coroutine::State::Stopped);
    }
}

void RoutineHost::StopAllOf(const Component& component) {
    // The size is read anew each time, since ending a routine destroys what it held, and that may
    // start others.
    for (std::size_t i = 0; i < _coroutines.size(); ++i) {
        Coroutine& coroutine = *_coroutines[i];
        if (coroutine._component == &component) Stop(coroutine);
    }
}

void RoutineHost::Advance(Phase phase) {
    // Routines started during this pass have had their first step already and wait for a later
    // one.
    const std::size_t count = _coroutines.size();
    for (std::size_t i = 0; i < count; ++i) {
        Coroutine& coroutine = *_coroutines[i];
        if (IsDue(coroutine, phase)) Step(coroutine);
    }
    std::erase_if(_coroutines, [](const auto& coroutine) { return !coroutine->IsRunning(); });
}

bool RoutineHost::IsDue(const Coroutine& coroutine, Phase phase) const noexcept {
    if (!coroutine.IsRunning()) return false;
    switch (coroutine._until) {
        case EngineWait::Kind::FixedStep:
            return phase == Phase::FixedStep;
        case EngineWait::Kind::EndOfFrame:
            return phase == Phase::EndOfFrame;
        case EngineWait::Kind::Seconds:
        case EngineWait::Kind::RealSeconds:
            break;
    }
    // A routine that has been stepped in this frame, in whatever phase, doesn't go on before the
    // next, even after a wait of 0 seconds.
    if (phase != Phase::Frame || coroutine._steppedFrame == _clock.Frame) return false;
    return Time::HasCome(coroutine._resumeTime, TimeOf(coroutine._until));
}

void RoutineHost::Step(Coroutine& coroutine) {
    bool goesOn = false;
    std::exception_ptr failure;
    coroutine._isStepping = true;
    try {
        goesOn = coroutine._stack.MoveNext();
    } catch (...) {
        failure = std::current_exception();
        Debug::LogException(failure);
    }
    coroutine._isStepping = false;

    // Checked first: a routine that stopped itself counts as stopped even if it then threw or
    // finished.
    if (!coroutine.IsRunning()) return coroutine.End(Coroutine::State::Stopped);  // by itself
    if (failure) return coroutine.End(Coroutine::State::Failed, std::move(failure));
    if (!goesOn) {
        return coroutine.End(coroutine._stack.IsCanceled() ? Coroutine::State::Stopped
                                                           : Coroutine::State::Ended);
    }

    const auto* asked = coroutine._stack.Current().GetIf<EngineWait>();
    // Anything else that is yielded counts as a wait until the next frame.
    const EngineWait wait = asked ? *asked : WaitForSeconds(0);
    coroutine._until = wait.Until;
    coroutine._resumeTime = TimeOf(wait.Until) + wait.Seconds;
    coroutine._steppedFrame = _clock.Frame;
}

double RoutineHost::TimeOf(EngineWait::Kind wait) const noexcept {
    return wait == EngineWait::Kind::RealSeconds ? _clock.RealNow : _clock.Now;
}

}  // namespace Ostrel
