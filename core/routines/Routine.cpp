/*
 * Advances a coroutine by one step and rethrows what it threw.
 */
#include "core/routines/Routine.h"

namespace Ovrin {

const Yielded& RoutineObject::Current() const noexcept {
    static const Yielded nothing;
    return nothing;
}

bool Routine::promise_type::MoveNext() {
    const auto handle = Handle();
    if (handle.done()) return false;
    // Emptied first, so that a canceled or ended routine shows no stale value.
    _current = {};
    if (!CanGoOn()) return false;
    handle.resume();
    if (_failure) std::rethrow_exception(std::exchange(_failure, nullptr));
    return !handle.done();
}

}  // namespace Ovrin
