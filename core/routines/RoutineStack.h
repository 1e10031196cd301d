#pragma once

#include <memory>
#include <vector>

#include "core/routines/Routine.h"

namespace Ovrin {

/// Runs a routine together with the routines that it yields: each of those runs to its end, depth first,
/// before the one that yielded it goes on, and none costs a frame of its own. Asynchronous operations are
/// waited for.
class RoutineStack {
public:
    explicit RoutineStack(Routine root);
    RoutineStack(RoutineStack&&) noexcept = default;
    RoutineStack& operator=(RoutineStack&& other) noexcept;
    ~RoutineStack() { Clear(); }

    /// Steps on to the next value that is neither a routine nor an unfinished operation's. False at the end.
    bool MoveNext();

    const Yielded& Current() const noexcept;

    /// Whether the outermost routine ended because its object is gone.
    bool IsCanceled() const noexcept { return _isCanceled; }

private:
    bool Step();
    void Clear() noexcept;

    std::vector<Routine> _levels;
    std::shared_ptr<AsyncOperation> _awaited;
    bool _isCanceled = false;
};

}  // namespace Ovrin
