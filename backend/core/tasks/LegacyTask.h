#pragma once

#include <exception>
#include <optional>
#include <string>
#include <typeinfo>

#include "core/routines/Routine.h"
#include "support/time/TimeSpan.h"

namespace OvrinNet {

/// A flow of several steps that advances once a frame and keeps its outcome, instead of throwing it:
///
///     co_yield task->Run();
///     if (!task->Continue()) ...
///
/// It may be run again once it has ended.
class LegacyTask : public Trackable {
public:
    /// Fails in its first step when the task runs already.
    Routine Run() { return Run(RunImpl()); }
    Routine Run(Routine body);

    /// Doesn't stop the body, which looks at `Continue` after each of its waits.
    virtual void Cancel();
    void Stop() noexcept { _isRunning = false; }

    bool IsRunning() const noexcept { return _isRunning; }
    bool IsCancelled() const noexcept { return _isCancelled; }
    bool IsError() const noexcept { return _error != nullptr; }
    bool Continue() const noexcept { return !IsError() && !IsCancelled(); }

    const std::exception_ptr& Error() const noexcept { return _error; }
    std::string ErrorString() const { return _error ? Describe(_error) : ""; }

    /// The task runs on.
    void SetError(std::exception_ptr error) noexcept { _error = std::move(error); }
    /// The task no longer counts as running, with or without an error.
    void Fail(std::exception_ptr error) noexcept;

    /// Is cancelled if the other was, else fails with its error if it has one.
    void CopyTaskState(const LegacyTask& other);

    /// For the body to heed; nothing here does.
    std::optional<TimeSpan> TimeOut;

protected:
    virtual Routine RunImpl() { co_return; }
    /// Forgets the outcome of the run before.
    virtual void Initialize();

    void MarkCancelled() noexcept { _isCancelled = true; }

private:
    std::exception_ptr _error;
    bool _isRunning = false;
    bool _isCancelled = false;
};

class TaskTimeoutException : public Exception {
public:
    explicit TaskTimeoutException(const std::type_info& taskType, std::exception_ptr inner = nullptr);

    const std::type_info* TaskType;
};

}  // namespace OvrinNet
