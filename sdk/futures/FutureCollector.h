#pragma once

#include "sdk/futures/IExecutor.h"

namespace Talvera {

/// What became of several futures, in the order in which they ended.
template <class T = void>
struct FutureCollectorValue {
    /// The values, or for futures without one their number.
    std::conditional_t<std::is_void_v<T>, int, std::vector<T>> Completed{};
    std::vector<std::exception_ptr> Exceptions;
};

template <class T = void>
class FutureCollectorException : public Exception {
public:
    explicit FutureCollectorException(FutureCollectorValue<T> value)
        : Exception("One or more futures threw exceptions"), Value(std::move(value)) {}

    FutureCollectorValue<T> Value;
};

/// Joins futures into one, which ends when all of them have, and fails if any did.
template <class T = void>
class FutureCollector {
public:
    explicit FutureCollector(IExecutor& executor) : _tally(std::make_shared<Tally>(executor)) {}

    FutureCollector& Add(const Future<T>& future) {
        if (_isBuilt) throw ArgumentException("Cannot call Add() after Build().");
        _tally->Expect();
        Succeed(future).Catch([tally = _tally](const std::exception_ptr& error) {
            tally->Record([&](auto& all) { all.Exceptions.push_back(error); });
        });
        return *this;
    }

    Future<FutureCollectorValue<T>> Build() {
        if (!std::exchange(_isBuilt, true)) _tally->Record([](auto&) {});
        return _tally->Collected;
    }

private:
    class Tally {
    public:
        explicit Tally(IExecutor& executor) : Collected(&executor) {}

        void Expect() {
            const std::lock_guard lock(_lock);
            ++_awaited;
        }

        void Record(const auto& change) {
            {
                const std::lock_guard lock(_lock);
                change(_value);
                if (--_awaited > 0) return;
            }
            if (_value.Exceptions.empty()) return Collected.SetValue(std::move(_value));
            Collected.SetException(std::make_exception_ptr(FutureCollectorException<T>(std::move(_value))));
        }

        const Future<FutureCollectorValue<T>> Collected;

    private:
        std::mutex _lock;
        FutureCollectorValue<T> _value;
        int _awaited = 1;  // the call of `Build` counts as one
    };

    Future<> Succeed(const Future<T>& future) const {
        if constexpr (std::is_void_v<T>) {
            return future.Then([tally = _tally] { tally->Record([](auto& all) { ++all.Completed; }); });
        } else {
            return future.Then([tally = _tally](const T& value) {
                tally->Record([&](auto& all) { all.Completed.push_back(value); });
            });
        }
    }

    std::shared_ptr<Tally> _tally;
    bool _isBuilt = false;
};

template <class T>
Future<FutureCollectorValue<T>> AllOf(IExecutor& executor, const std::vector<Future<T>>& futures) {
    FutureCollector<T> collector(executor);
    for (const Future<T>& future : futures)
        collector.Add(future);
    return collector.Build();
}

/// Ends with `combine(first, second)` of the two values.
template <class T, class Combine>
Future<T> Fold(const Future<T>& first, const Future<T>& second, Combine combine) {
    return first.Then([second, combine](const T& left) {
        return second.Then([left, combine](const T& right) -> T { return combine(left, right); });
    });
}

}  // namespace Talvera
