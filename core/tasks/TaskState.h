#pragma once

#include <atomic>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

#include "core/life/MemberCoroutine.h"

namespace Ovrin {

class SynchronizationContext;
class TaskScheduler;

enum class TaskStatus { Running, RanToCompletion, Faulted, Canceled };

/// What a task, its copies and whoever completes it share. It ends once; what waits for it then runs in the
/// order in which it began to wait.
class TaskState {
public:
    /// Something that waits. It lives in the frame of the waiting coroutine, so that waiting allocates
    /// nothing.
    class Waiter {
    public:
        virtual void TaskEnded() noexcept = 0;

    protected:
        ~Waiter() = default;

    private:
        friend class TaskState;
        Waiter* _next = nullptr;
    };

    TaskState() noexcept = default;
    TaskState(const TaskState&) = delete;
    TaskState& operator=(const TaskState&) = delete;
    virtual ~TaskState() = default;

    /// Running until the outcome can be read.
    TaskStatus Status() const noexcept { return HasEnded() ? _outcome : TaskStatus::Running; }
    bool HasEnded() const noexcept { return _waiters.load(std::memory_order_acquire) == Ended(); }
    const std::exception_ptr& Failure() const noexcept { return _failure; }

    /// False when the task has ended already; the waiter is then not called.
    bool TryAddWaiter(Waiter& waiter) noexcept;

    /// Whether a single task refers to this state. Who awaits that one may take the result with him.
    bool HasOneReader() const noexcept { return _hasOneReader.load(std::memory_order_relaxed); }
    void SetHasOneReader(bool hasOne) noexcept { _hasOneReader.store(hasOne, std::memory_order_relaxed); }

    /// Blocks the calling thread until the task has ended.
    void Wait();

    /// Throws the task's failure, or that it was cancelled.
    void ThrowIfFailed() const;

    /// Whoever claims the task is the one to end it, with `End`.
    bool TryClaim() noexcept { return !_claimed.exchange(true, std::memory_order_acq_rel); }
    void End(TaskStatus outcome, std::exception_ptr failure = nullptr) noexcept;

    /// Ends the task as failed, or as cancelled when that is what the failure says.
    void EndWithFailure(std::exception_ptr failure) noexcept;

    /// Counts who may end the task by hand, from one on. When the last one goes, the task is cancelled.
    void AddSource() noexcept { _sources.fetch_add(1, std::memory_order_relaxed); }
    static void RemoveSource(const std::shared_ptr<TaskState>& state) noexcept;

private:
    static Waiter* Ended() noexcept;

    std::atomic<Waiter*> _waiters{nullptr};
    std::atomic<std::uint32_t> _sources{1};
    std::atomic<bool> _claimed{false};
    std::atomic<bool> _hasOneReader{false};
    TaskStatus _outcome = TaskStatus::Running;
    std::exception_ptr _failure;
};

template <class T>
class TypedTaskState final : public TaskState {
public:
    std::optional<T> Result;
};

/// Resumes a coroutine when a task has ended: where it was awaited, or on a chosen scheduler.
class TaskAwaiterBase : public TaskState::Waiter {
public:
    explicit TaskAwaiterBase(std::shared_ptr<TaskState> state) noexcept;
    TaskAwaiterBase(std::shared_ptr<TaskState> state, TaskScheduler& scheduler, bool force) noexcept
        : _state(std::move(state)), _scheduler(&scheduler), _force(force) {}

    bool await_ready() const noexcept { return !_force && _state->HasEnded(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise> caller) {
        return Suspend(Resumption(caller));
    }

protected:
    const std::shared_ptr<TaskState> _state;

private:
    bool Suspend(Resumption caller);
    void TaskEnded() noexcept final;

    SynchronizationContext* _context = nullptr;
    TaskScheduler* _scheduler = nullptr;
    bool _force = false;
    Resumption _caller;
};

/// Calls back once the task has ended: on the scheduler, or without one on the thread that ends it.
void WhenEnded(const std::shared_ptr<TaskState>& state, TaskScheduler* scheduler,
               std::function<void()> callback);

}  // namespace Ovrin
