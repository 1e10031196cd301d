/*
 * Keeps all waits in one list sorted by due time, and Tick calls those whose time has come. The
 * list refers to callbacks weakly, so a wait lives only as long as somebody holds its timer: the
 * caller of After, or the wait itself for Delay and CancelAfter.
 */
#include "backend/core/time/BackendClock.h"

#include <algorithm>

namespace OvrinNet {

BackendClock::Timer BackendClock::After(TimeSpan delay, std::function<void()> callback) {
    const auto timer = std::make_shared<std::function<void()>>(std::move(callback));
    Add({Now() + delay, timer});
    return timer;
}

Task<> BackendClock::Delay(TimeSpan delay, CancellationToken cancellation) {
    const TaskCompletionSource<> done;
    const auto registration =
        std::make_shared<CancellationRegistration>(cancellation.Register([done] { done.TrySetCanceled(); }));
    const auto timer = std::make_shared<std::function<void()>>([done, registration] { done.TrySetResult(); });
    // Passed twice, once for the weak reference and once as the owner that keeps it alive.
    Add({Now() + delay, timer, timer});
    return done.Task();
}

void BackendClock::CancelAfter(CancellationTokenSource source, TimeSpan delay) {
    const auto timer = std::make_shared<std::function<void()>>([source]() mutable { source.Cancel(); });
    Add({Now() + delay, timer, timer});
}

void BackendClock::Add(Wait wait) {
    std::erase_if(_waits, [](const Wait& other) { return other.Callback.expired(); });
    // Places a wait behind those due at the same time, so equal ones run in the order of adding.
    const auto place = std::ranges::upper_bound(_waits, wait.Due, {}, &Wait::Due);
    _waits.insert(place, std::move(wait));
}

void BackendClock::Tick(TimeSpan) {
    // Taken out first: callbacks add waits, and those belong to a later frame.
    const auto later = std::ranges::upper_bound(_waits, Now(), {}, &Wait::Due);
    const std::vector<Wait> due(std::make_move_iterator(_waits.begin()), std::make_move_iterator(later));
    _waits.erase(_waits.begin(), later);
    // Locked one by one, since a callback may drop the timer of a later one.
    for (const Wait& wait : due)
        if (const auto callback = wait.Callback.lock()) (*callback)();
}

}  // namespace OvrinNet
