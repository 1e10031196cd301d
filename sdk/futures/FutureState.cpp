#include "sdk/futures/FutureState.h"

#include <condition_variable>

#include "sdk/futures/IExecutor.h"

namespace Talvera {
namespace {

bool EndsWithin(const std::shared_ptr<TaskState>& task, std::chrono::milliseconds timeout) {
    struct Signal {
        std::mutex Lock;
        std::condition_variable Changed;
        bool IsSet = false;
    };
    // Shared, as the task may end long after the wait.
    const auto signal = std::make_shared<Signal>();
    Ovrin::WhenEnded(task, nullptr, [signal] {
        const std::lock_guard lock(signal->Lock);
        signal->IsSet = true;
        signal->Changed.notify_one();
    });
    std::unique_lock lock(signal->Lock);
    return signal->Changed.wait_for(lock, timeout, [&] { return signal->IsSet; });
}

}  // namespace

std::exception_ptr FutureState::Error() const {
    const std::lock_guard lock(_lock);
    return _error;
}

void FutureState::Fail(std::exception_ptr error) {
    ThrowIfNull(error, "error");
    if (!Task->TryClaim()) return;
    RunCatchers(std::move(error));
    Task->EndWithFailure(Error());
}

void FutureState::Succeeded() {
    std::vector<ErrorHandler> unused;  // freed outside the lock
    const std::lock_guard lock(_lock);
    _hasSucceeded = true;
    unused.swap(_catchers);
}

void FutureState::AddCatcher(ErrorHandler catcher) {
    {
        const std::lock_guard lock(_lock);
        if (_hasSucceeded) return;
        if (!_error) return _catchers.push_back(std::move(catcher));
    }
    Run(catcher);
}

void FutureState::WhenEnded(bool async, ErrorHandler callback) {
    // With an error that is known there is nothing left to run on the executor.
    async = async && !Error();
    Ovrin::WhenEnded(Task, nullptr, [self = shared_from_this(), async, callback = std::move(callback)] {
        const std::exception_ptr error = self->FinalError();
        if (!async) return callback(error);
        if (!self->Executor) return callback(std::make_exception_ptr(FutureCancelledException()));
        self->Executor->Queue([callback, error] { callback(error); });
    });
}

void FutureState::Wait(int timeoutMs) {
    if (timeoutMs < -1) throw ArgumentOutOfRangeException("timeout");
    if (timeoutMs == -1) Task->Wait();
    if (!Task->HasEnded() && (timeoutMs == 0 || !EndsWithin(Task, std::chrono::milliseconds(timeoutMs))))
        throw TimeoutException();
    if (const std::exception_ptr error = Error()) std::rethrow_exception(error);
}

void FutureState::RunCatchers(std::exception_ptr error) {
    std::vector<ErrorHandler> catchers;
    {
        const std::lock_guard lock(_lock);
        _error = std::move(error);
        catchers.swap(_catchers);
    }
    for (const ErrorHandler& catcher : catchers)
        Run(catcher);
}

void FutureState::Run(const ErrorHandler& catcher) {
    try {
        catcher(Error());
    } catch (...) {
        const std::lock_guard lock(_lock);
        _error = std::current_exception();
    }
}

std::exception_ptr FutureState::FinalError() {
    // A task that nobody can end any more is cancelled behind the future's back.
    if (Task->Status() == TaskStatus::Canceled && !Error())
        RunCatchers(std::make_exception_ptr(FutureCancelledException()));
    return Error();
}

}  // namespace Talvera
