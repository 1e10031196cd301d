#pragma once

#include <limits>

#include "core/tasks/Task.h"
#include "sdk/futures/FutureState.h"

namespace Talvera {

template <class T = void>
class Future;

namespace Futures {

template <class Result>
struct Unwrapped {
    using Type = Result;
};
template <class T>
struct Unwrapped<Future<T>> {
    using Type = T;
};

template <class Result>
concept IsFuture = !std::same_as<typename Unwrapped<Result>::Type, Result>;

/// The future of a function that returns this. One that returns a future ends as that future does.
template <class Result>
using Of = Future<typename Unwrapped<std::remove_cvref_t<Result>>::Type>;

}  // namespace Futures

/// The outcome of a piece of work: a value or an error, set once, by whoever is first. Copies are handles on
/// the same outcome. Once the last one has gone without it, the future is cancelled.
///
///     http.Request(request)
///         .Then([](const HttpResponse& response) { return response.StatusCode; })
///         .Catch([](const std::exception_ptr& error) { ... });
template <class T>
class Future {
public:
    /// One that is completed by hand. Continuations with `async` run on the executor.
    explicit Future(Ref<IExecutor> executor)
        : _state(std::make_shared<FutureState>(std::move(executor), _source.Task().State())) {}

    bool IsDone() const { return _state->Task->HasEnded() || Exception(); }
    std::exception_ptr Exception() const { return _state->Error(); }

    /// Blocks, without limit for -1; then gives the value, or throws the error or a `TimeoutException`.
    T Get(int timeoutMs = std::numeric_limits<int>::max()) const {
        _state->Wait(timeoutMs);
        if constexpr (!std::is_void_v<T>) return ValueOf(*_state);
    }
    auto operator co_await() const noexcept { return _source.Task().operator co_await(); }

    template <class... Value>
    void SetValue(Value&&... value) const {
        const Future self = *this;  // a continuation may destroy whatever holds this handle
        if (self._source.TrySetResult(std::forward<Value>(value)...)) self._state->Succeeded();
    }
    void SetException(std::exception_ptr error) const { std::shared_ptr(_state)->Fail(std::move(error)); }
    void Cancel() const {
        if (!IsDone()) SetException(std::make_exception_ptr(FutureCancelledException()));
    }

    /// Completes the future with what the function returns or throws. Cancelling it beforehand keeps the
    /// function from being called, unless that only begins further work and returns its future.
    template <std::invocable Function>
    void CompleteWith(Function&& function) const noexcept {
        using Result = std::remove_cvref_t<std::invoke_result_t<Function>>;
        try {
            if constexpr (Futures::IsFuture<Result>) {
                function().ForwardTo(*this);
            } else if (IsDone()) {
                return;
            } else if constexpr (std::is_void_v<Result>) {
                function();
                SetValue();
            } else {
                SetValue(function());
            }
        } catch (...) {
            SetException(std::current_exception());
        }
    }

    /// Calls the function after a success, with the value if it takes one: where the future is completed, or
    /// with `async` on the executor. An error passes it by, on to the future that is returned.
    template <class Function>
    auto Then(Function function, bool async = false) const {
        const Futures::Of<decltype(Call(function, *_state))> next(_state->Executor);
        _state->WhenEnded(async, [state = _state, next,
                                  function = std::move(function)](const std::exception_ptr& error) mutable {
            if (error) return next.SetException(error);
            next.CompleteWith([&] { return Call(function, *state); });
        });
        return next;
    }

    /// A function that returns nothing looks at the error before any continuation does, and may replace it
    /// by throwing. One that returns a value or a future recovers: the future that is returned ends with
    /// that, while this one stays failed.
    template <std::invocable<const std::exception_ptr&> Function>
    Future Catch(Function function) const {
        const Future next(_state->Executor);
        if constexpr (std::is_void_v<std::invoke_result_t<Function, const std::exception_ptr&>>) {
            _state->AddCatcher(std::move(function));
            ForwardTo(next);
        } else {
            _state->WhenEnded(false, [state = _state, next, function = std::move(function)](
                                         const std::exception_ptr& error) mutable {
                if (!error) return next.TakeValue(*state);
                next.CompleteWith([&] { return function(error); });
            });
        }
        return next;
    }

    /// Ends the other as this one ends.
    void ForwardTo(const Future& other) const {
        _state->WhenEnded(false, [state = _state, other](const std::exception_ptr& error) {
            error ? other.SetException(error) : other.TakeValue(*state);
        });
    }

    /// Something of its maker's that lives as long as the future.
    std::any& Data() const noexcept { return _state->Data; }

    friend bool operator==(const Future& left, const Future& right) noexcept {
        return left._state == right._state;
    }

private:
    static const auto& ValueOf(const FutureState& state) {
        return *static_cast<const TypedTaskState<T>&>(*state.Task).Result;
    }

    template <class Function>
    static auto Call(Function& function, const FutureState& state) {
        if constexpr (std::invocable<Function&>) {
            return function();
        } else {
            return function(ValueOf(state));
        }
    }

    void TakeValue(const FutureState& state) const {
        if constexpr (std::is_void_v<T>) {
            SetValue();
        } else {
            SetValue(ValueOf(state));
        }
    }

    TaskCompletionSource<T> _source;
    std::shared_ptr<FutureState> _state;
};

}  // namespace Talvera
