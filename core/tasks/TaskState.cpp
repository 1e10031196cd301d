/*
 * Holds those who wait for a task in a lock-free list and wakes them once it ends. The head of the
 * list doubles as the flag: ending swaps in a marker address, after which joining fails and the
 * caller carries on without waiting. Blocked threads, awaiting coroutines and plain callbacks all
 * join as waiters and are told through `TaskEnded`, in the order they came.
 */
#include "core/tasks/TaskState.h"

#include <condition_variable>
#include <mutex>

#include "core/errors/Errors.h"
#include "core/tasks/SynchronizationContext.h"
#include "core/tasks/TaskScheduler.h"

namespace Ovrin {

TaskState::Waiter* TaskState::Ended() noexcept {
    // Any address that no waiter can have.
    static std::byte mark;
    return reinterpret_cast<Waiter*>(&mark);
}

bool TaskState::TryAddWaiter(Waiter& waiter) noexcept {
    Waiter* latest = _waiters.load(std::memory_order_acquire);
    do {
        if (latest == Ended()) return false;
        // A failed exchange reloads `latest`, so both the end check and this link are done anew.
        waiter._next = latest;
    } while (!_waiters.compare_exchange_weak(latest, &waiter, std::memory_order_acq_rel));
    return true;
}

void TaskState::Wait() {
    struct Blocked final : Waiter {
        void TaskEnded() noexcept override {
            const std::lock_guard guard(Lock);
            Done = true;
            // Notified under the lock: `blocked` lies on the waiting thread's stack and goes once
            // that thread sees `Done`.
            Changed.notify_one();
        }
        std::mutex Lock;
        std::condition_variable Changed;
        bool Done = false;
    } blocked;
    if (!TryAddWaiter(blocked)) return;
    std::unique_lock guard(blocked.Lock);
    blocked.Changed.wait(guard, [&] { return blocked.Done; });
}

void TaskState::ThrowIfFailed() const {
    if (_failure) std::rethrow_exception(_failure);
    if (_outcome == TaskStatus::Canceled) throw TaskCanceledException();
}

void TaskState::End(TaskStatus outcome, std::exception_ptr failure) noexcept {
    _outcome = outcome;
    _failure = std::move(failure);
    // Publishes the outcome and failure, so they must be written first. A task may end only once:
    // a second call would get the marker back and follow it as if it were a waiter.
    Waiter* latest = _waiters.exchange(Ended(), std::memory_order_acq_rel);

    Waiter* first = nullptr;
    // Waiters were added at the front, so C, B, A is turned into A, B, C.
    while (latest) {
        Waiter* const earlier = latest->_next;
        latest->_next = first;
        first = latest;
        latest = earlier;
    }
    while (first) {
        Waiter* const next = first->_next;  // read before the waiter goes on and its frame is gone
        first->TaskEnded();
        first = next;
    }
}

void TaskState::EndWithFailure(std::exception_ptr failure) noexcept {
    try {
        std::rethrow_exception(failure);
    } catch (const OperationCanceledException&) {
        End(TaskStatus::Canceled, std::move(failure));
    } catch (...) {
        End(TaskStatus::Faulted, std::move(failure));
    }
}

void TaskState::RemoveSource(const std::shared_ptr<TaskState>& state) noexcept {
    if (state->_claimed.load(std::memory_order_relaxed)) return;
    // `fetch_sub` gives the count before the drop: with two sources, the first to go sees 2 and
    // leaves, the second sees 1 and cancels.
    if (state->_sources.fetch_sub(1, std::memory_order_acq_rel) > 1 || !state->TryClaim()) return;
    if (!state->_waiters.load(std::memory_order_acquire)) return state->End(TaskStatus::Canceled);
    // Later: the source may belong to an object that is just going, and those who wait may still look at it.
    const auto cancel = [state] { state->End(TaskStatus::Canceled); };
    if (SynchronizationContext* const context = SynchronizationContext::Current()) {
        context->Post(cancel);
    } else {
        TaskScheduler::Default().Queue(cancel);
    }
}

TaskAwaiterBase::TaskAwaiterBase(std::shared_ptr<TaskState> state) noexcept
    : _state(std::move(state)), _context(SynchronizationContext::Current()) {}

bool TaskAwaiterBase::Suspend(Resumption caller) {
    // Stored before joining, since the task may end on another thread at once and read it.
    _caller = caller;
    if (_state->TryAddWaiter(*this)) return true;
    if (!_force) return false;
    _scheduler->Queue(caller);
    return true;
}

void TaskAwaiterBase::TaskEnded() noexcept {
    const Resumption resume = _caller;  // this awaiter goes with the coroutine's frame
    // A chosen scheduler comes before the context. Having no context on either side counts as
    // equal too, so the coroutine then goes on right here.
    if (_scheduler) {
        _scheduler->Queue(resume);
    } else if (_context == SynchronizationContext::Current()) {
        resume();
    } else if (_context) {
        _context->Post(resume);
    } else {
        // Ended on a thread that has other work to do.
        TaskScheduler::Default().Queue(resume);
    }
}

void WhenEnded(const std::shared_ptr<TaskState>& state, TaskScheduler* scheduler,
               std::function<void()> callback) {
    struct Continuation final : TaskState::Waiter {
        void TaskEnded() noexcept override {
            const std::unique_ptr<Continuation> self(this);
            if (Scheduler) {
                Scheduler->Queue(std::move(Callback));
            } else {
                Callback();
            }
        }
        TaskScheduler* Scheduler = nullptr;
        std::function<void()> Callback;
    };
    auto continuation = std::make_unique<Continuation>();
    continuation->Scheduler = scheduler;
    continuation->Callback = std::move(callback);
    if (state->TryAddWaiter(*continuation)) {
        // The list owns it now and `TaskEnded` deletes it, perhaps already; `release` touches only
        // the local pointer.
        continuation.release();
    } else {
        continuation.release()->TaskEnded();
    }
}

}  // namespace Ovrin
