/*
 * Only the top of the stack takes steps. A routine it yields is pushed and an ended one popped,
 * within the same call. An unfinished operation holds up all levels until it is done.
 */
#include "core/routines/RoutineStack.h"

namespace Ovrin {

RoutineStack::RoutineStack(Routine root) {
    if (root) _levels.push_back(std::move(root));
}

RoutineStack& RoutineStack::operator=(RoutineStack&& other) noexcept {
    // The vector's own assignment doesn't promise to destroy the inner routines first.
    Clear();
    _levels = std::move(other._levels);
    _awaited = std::move(other._awaited);
    _isCanceled = other._isCanceled;
    return *this;
}

void RoutineStack::Clear() noexcept {
    // From the inside out, as in a call: a nested routine may use what belongs to the one around it.
    while (!_levels.empty())
        _levels.pop_back();
}

bool RoutineStack::MoveNext() {
    if (_awaited) {
        if (!_awaited->IsDone()) return true;
        _awaited.reset();
    }
    try {
        return Step();
    } catch (...) {
        // Leaves the stack empty, so the next call returns false.
        Clear();
        throw;
    }
}

bool RoutineStack::Step() {
    while (!_levels.empty()) {
        Routine& top = _levels.back();
        if (!top.MoveNext()) {
            // Each level that ends overwrites this; the outermost ends last, so its answer stays.
            _isCanceled = top.IsCanceled();
            _levels.pop_back();
            continue;
        }
        const Yielded& current = top.Current();
        if (const auto* nested = current.GetIf<Routine>()) {
            // This may move the levels in memory, so the loop fetches top anew.
            _levels.push_back(*nested);
        } else if (const auto* operation = current.GetIf<std::shared_ptr<AsyncOperation>>()) {
            if ((*operation)->IsDone()) continue;
            _awaited = *operation;
            return true;
        } else {
            return true;
        }
    }
    return false;
}

const Yielded& RoutineStack::Current() const noexcept {
    static const Yielded nothing;
    return _awaited || _levels.empty() ? nothing : _levels.back().Current();
}

}  // namespace Ovrin
