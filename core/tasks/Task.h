#pragma once

#include <concepts>
#include <functional>
#include <type_traits>

#include "core/errors/Errors.h"
#include "core/tasks/TaskScheduler.h"
#include "core/tasks/TaskState.h"

namespace Ovrin {

template <class T = void>
class Task;
template <class T = void>
class TaskCompletionSource;

/// Work that is under way and ends once: done, failed or cancelled. Copies refer to the same work, and any
/// number of them may be awaited, in a coroutine that itself returns a task:
///
///     Task<Profile> LoadProfile(Id id) {
///         const Answer answer = co_await Send(id);    // goes on where it was, on the main thread for one
///         co_return Parse(answer);
///     }
///
/// A coroutine runs at once up to its first wait. A member function whose object is gone after a wait doesn't
/// go on: its task is cancelled.
///
/// The result is moved to who awaits it on the spot, as above, and copied to who awaits a task that he or
/// others can read again.
template <>
class [[nodiscard]] Task<void> {
public:
    class promise_type;

    Task() noexcept = default;
    explicit Task(std::shared_ptr<TaskState> state) noexcept : _state(std::move(state)) { Share(); }
    Task(const Task& other) noexcept : _state(other._state) { Share(); }
    Task(Task&& other) noexcept = default;
    Task& operator=(Task other) noexcept {
        _state.swap(other._state);
        return *this;
    }

    explicit operator bool() const noexcept { return _state != nullptr; }

    TaskStatus Status() const noexcept { return _state->Status(); }
    bool IsCompleted() const noexcept { return _state->HasEnded(); }
    bool IsFaulted() const noexcept { return Status() == TaskStatus::Faulted; }
    bool IsCanceled() const noexcept { return Status() == TaskStatus::Canceled; }

    /// Why the task failed; none unless it did.
    std::exception_ptr Failure() const noexcept { return IsFaulted() ? _state->Failure() : nullptr; }

    /// Blocks until the task has ended, then throws what it failed with. Never on the thread that has to end
    /// it.
    void Wait() const {
        _state->Wait();
        _state->ThrowIfFailed();
    }

    class Awaiter final : public TaskAwaiterBase {
    public:
        using TaskAwaiterBase::TaskAwaiterBase;
        void await_resume() const { _state->ThrowIfFailed(); }
    };
    Awaiter operator co_await() const noexcept { return Awaiter(_state); }

    /// `co_await task.ContinueOn(scheduler)` goes on there once the task has ended. With `force` it changes
    /// over even when the task has ended already.
    auto ContinueOn(TaskScheduler& scheduler, bool force = false) const noexcept {
        return Awaiter(_state, scheduler, force);
    }

    const std::shared_ptr<TaskState>& State() const noexcept { return _state; }

    friend bool operator==(const Task&, const Task&) noexcept = default;

protected:
    void Share() const noexcept {
        if (_state) _state->SetHasOneReader(false);
    }

    std::shared_ptr<TaskState> _state;
};

template <class T>
class [[nodiscard]] Task : public Task<void> {
public:
    class promise_type;

    Task() noexcept = default;
    explicit Task(std::shared_ptr<TypedTaskState<T>> state) noexcept : Task<void>(std::move(state)) {}

    /// Blocks like `Wait`, then reads the result.
    const T& Result() const {
        Wait();
        return *static_cast<const TypedTaskState<T>&>(*_state).Result;
    }

    class Awaiter final : public TaskAwaiterBase {
    public:
        using TaskAwaiterBase::TaskAwaiterBase;
        T await_resume() const {
            _state->ThrowIfFailed();
            auto& result = *static_cast<TypedTaskState<T>&>(*_state).Result;
            if constexpr (std::copy_constructible<T>) {
                if (!_state->HasOneReader()) return result;
            }
            return std::move(result);
        }
    };
    Awaiter operator co_await() const& noexcept {
        Share();
        return Awaiter(_state);
    }
    Awaiter operator co_await() && noexcept { return Awaiter(std::move(_state)); }
    auto ContinueOn(TaskScheduler& scheduler, bool force = false) const& noexcept {
        Share();
        return Awaiter(_state, scheduler, force);
    }
    auto ContinueOn(TaskScheduler& scheduler, bool force = false) && noexcept {
        return Awaiter(std::move(_state), scheduler, force);
    }
};

/// Ends a task by hand. Only the first outcome counts; the `Try` calls tell whether theirs was it, the others
/// throw. Once the last copy has gone without an outcome, the task is cancelled: nobody else would end it.
template <>
class TaskCompletionSource<void> {
public:
    TaskCompletionSource() : TaskCompletionSource(std::make_shared<TaskState>()) {}
    TaskCompletionSource(const TaskCompletionSource& other) noexcept : _state(other._state) {
        _state->AddSource();
    }
    TaskCompletionSource& operator=(TaskCompletionSource other) noexcept {
        _state.swap(other._state);
        return *this;
    }
    ~TaskCompletionSource() { TaskState::RemoveSource(_state); }

    Ovrin::Task<> Task() const noexcept { return Ovrin::Task<>(_state); }

    bool TrySetResult() const {
        if (!_state->TryClaim()) return false;
        _state->End(TaskStatus::RanToCompletion);
        return true;
    }
    bool TrySetException(std::exception_ptr failure) const {
        if (!_state->TryClaim()) return false;
        _state->End(TaskStatus::Faulted, std::move(failure));
        return true;
    }
    bool TrySetCanceled() const {
        if (!_state->TryClaim()) return false;
        _state->End(TaskStatus::Canceled);
        return true;
    }
    /// Failed, or cancelled when that is what the failure says.
    bool TrySetFailure(std::exception_ptr failure) const {
        if (!_state->TryClaim()) return false;
        _state->EndWithFailure(std::move(failure));
        return true;
    }

    void SetResult() const { Require(TrySetResult()); }
    void SetException(std::exception_ptr failure) const { Require(TrySetException(std::move(failure))); }
    void SetCanceled() const { Require(TrySetCanceled()); }

protected:
    explicit TaskCompletionSource(std::shared_ptr<TaskState> state) noexcept : _state(std::move(state)) {}

    static void Require(bool first) {
        if (!first) throw InvalidOperationException("The task has already ended.");
    }

    std::shared_ptr<TaskState> _state;
};

template <class T>
class TaskCompletionSource : public TaskCompletionSource<void> {
public:
    TaskCompletionSource() : TaskCompletionSource<void>(std::make_shared<TypedTaskState<T>>()) {}

    Ovrin::Task<T> Task() const noexcept {
        return Ovrin::Task<T>(std::static_pointer_cast<TypedTaskState<T>>(_state));
    }

    bool TrySetResult(T result) const {
        if (!_state->TryClaim()) return false;
        static_cast<TypedTaskState<T>&>(*_state).Result.emplace(std::move(result));
        _state->End(TaskStatus::RanToCompletion);
        return true;
    }
    void SetResult(T result) const { Require(TrySetResult(std::move(result))); }
};

namespace Detail {

/// What the promises of all task coroutines share.
template <class State>
class TaskPromise : public MemberCoroutine {
public:
    using MemberCoroutine::MemberCoroutine;

    std::suspend_never initial_suspend() const noexcept { return {}; }
    void unhandled_exception() noexcept { _failure = std::current_exception(); }

    struct End {
        bool await_ready() const noexcept { return false; }

        /// The coroutine's frame goes first: whoever waited finds all that it held released.
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> self) const noexcept {
            const auto state = std::move(self.promise()._state);
            auto failure = std::move(self.promise()._failure);
            self.destroy();
            if (failure) {
                state->EndWithFailure(std::move(failure));
            } else {
                state->End(TaskStatus::RanToCompletion);
            }
        }
        void await_resume() const noexcept {}
    };
    End final_suspend() const noexcept { return {}; }

    template <class Promise>
    static void GoOn(std::coroutine_handle<Promise> self) {
        if (self.promise().CanGoOn()) return self.resume();
        const auto state = std::move(self.promise()._state);
        self.destroy();
        state->End(TaskStatus::Canceled);
    }

protected:
    std::shared_ptr<State> _state = std::make_shared<State>();
    std::exception_ptr _failure;
};

}  // namespace Detail

class Task<void>::promise_type final : public Detail::TaskPromise<TaskState> {
public:
    using TaskPromise::TaskPromise;

    Task get_return_object() const noexcept { return Task(_state); }
    void return_void() const noexcept {}
};

template <class T>
class Task<T>::promise_type final : public Detail::TaskPromise<TypedTaskState<T>> {
public:
    using Detail::TaskPromise<TypedTaskState<T>>::TaskPromise;

    Task get_return_object() const noexcept {
        Task task(this->_state);
        this->_state->SetHasOneReader(true);
        return task;
    }
    template <std::convertible_to<T> U = T>
    void return_value(U&& result) {
        this->_state->Result.emplace(std::forward<U>(result));
    }
};

/// Tasks that have ended already.
inline Task<> CompletedTask() {
    const TaskCompletionSource<> source;
    source.SetResult();
    return source.Task();
}
template <class T>
Task<std::decay_t<T>> FromResult(T&& result) {
    const TaskCompletionSource<std::decay_t<T>> source;
    source.SetResult(std::forward<T>(result));
    return source.Task();
}
template <class T = void>
Task<T> FromException(std::exception_ptr failure) {
    const TaskCompletionSource<T> source;
    source.SetException(std::move(failure));
    return source.Task();
}
template <class T = void>
Task<T> FromCanceled() {
    const TaskCompletionSource<T> source;
    source.SetCanceled();
    return source.Task();
}

/// Calls the function on the scheduler. The task ends with the function, and for one that returns a task,
/// with that.
template <std::invocable Function>
auto RunOn(TaskScheduler& scheduler, Function function) {
    using Result = std::invoke_result_t<Function>;
    if constexpr (std::derived_from<Result, Task<>>) {
        return [](TaskScheduler* where, Function work) -> Result {
            co_await CompletedTask().ContinueOn(*where, true);
            Result inner = work();
            if (!inner) throw NullReferenceException();
            co_return co_await std::move(inner).ContinueOn(*where);
        }(&scheduler, std::move(function));
    } else {
        return [](TaskScheduler* where, Function work) -> Task<Result> {
            co_await CompletedTask().ContinueOn(*where, true);
            co_return work();
        }(&scheduler, std::move(function));
    }
}

template <std::invocable Function>
auto RunOnPool(Function function) {
    return RunOn(TaskScheduler::Default(), std::move(function));
}

/// Calls `function(task)` once the task has ended, whatever its outcome, on the scheduler.
template <class T, std::invocable<Task<T>> Function>
auto ContinueWith(Task<T> task, Function function, TaskScheduler& scheduler = TaskScheduler::Default()) {
    using Result = std::invoke_result_t<Function, Task<T>>;
    const TaskCompletionSource<Result> source;
    WhenEnded(task.State(), &scheduler, [source, task, function = std::move(function)]() mutable {
        try {
            if constexpr (std::is_void_v<Result>) {
                function(task);
                source.SetResult();
            } else {
                source.SetResult(function(task));
            }
        } catch (...) {
            source.TrySetFailure(std::current_exception());
        }
    });
    return source.Task();
}

/// Ends when all of them have: failed with every failure when one failed, else cancelled when one was.
Task<> WhenAll(std::vector<Task<>> tasks);

}  // namespace Ovrin

template <class T, class... Parameters>
struct std::coroutine_traits<Ovrin::Task<T>, Parameters...> : Ovrin::Detail::CoroutineCheck<Parameters...> {
    using promise_type = typename Ovrin::Task<T>::promise_type;
};
