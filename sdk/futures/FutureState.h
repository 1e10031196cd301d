#pragma once

#include <any>
#include <functional>
#include <mutex>
#include <vector>

#include "core/errors/Errors.h"
#include "core/life/Ref.h"
#include "core/tasks/TaskState.h"

namespace Talvera {

class IExecutor;

class FutureCancelledException : public OperationCanceledException {
public:
    using OperationCanceledException::OperationCanceledException;
};

/// What a future has beyond its task, whatever its value: the catchers, and an error that they may replace.
class FutureState : public std::enable_shared_from_this<FutureState> {
public:
    using ErrorHandler = std::function<void(const std::exception_ptr&)>;

    FutureState(Ref<IExecutor> executor, std::shared_ptr<TaskState> task)
        : Executor(std::move(executor)), Task(std::move(task)) {}

    std::exception_ptr Error() const;

    /// Nothing happens to a future that has an outcome.
    void Fail(std::exception_ptr error);
    /// Lets go of the catchers and of all that they hold.
    void Succeeded();

    /// Runs before every continuation when the future fails; at once if it has.
    void AddCatcher(ErrorHandler catcher);
    /// Calls back with the final error, or none. The callback must not throw.
    void WhenEnded(bool async, ErrorHandler callback);
    /// Blocks, then throws the error or that the time is up.
    void Wait(int timeoutMs);

    const Ref<IExecutor> Executor;
    const std::shared_ptr<TaskState> Task;
    std::any Data;

private:
    void RunCatchers(std::exception_ptr error);
    void Run(const ErrorHandler& catcher);
    std::exception_ptr FinalError();

    mutable std::mutex _lock;
    std::exception_ptr _error;
    std::vector<ErrorHandler> _catchers;
    bool _hasSucceeded = false;
};

}  // namespace Talvera
