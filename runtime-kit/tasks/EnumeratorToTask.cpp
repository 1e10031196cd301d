/*
 * Lets a task follow a routine. A wrapper passes each step on to the routine, and when that ends,
 * completes the task as failed, cancelled or done.
 */
#include "runtime-kit/tasks/EnumeratorToTask.h"

#include "core/routines/RoutineStack.h"

namespace Brannoc {

namespace {

class ResultWrapper final : public RoutineObject {
public:
    ResultWrapper(Routine real, std::shared_ptr<TaskResult<>> result)
        : _real(std::move(real)), _result(std::move(result)) {}

    Task<> EndTask() const noexcept { return _source.Task(); }

    // True while the routine goes on; the task is completed in the step that ends it.
    bool MoveNext() override {
        std::exception_ptr failure;
        try {
            if (_real.MoveNext()) return true;
        } catch (...) {
            failure = std::current_exception();
        }
        if (failure) {
            // The task learns of the failure first, then whoever steps the wrapper gets it too.
            _source.TrySetFailure(failure);
            std::rethrow_exception(failure);
        }
        // Cancellation is checked before the result's error, so it wins when both are present.
        if (_real.IsCanceled()) {
            _source.TrySetCanceled();
        } else if (_result && _result->Error) {
            _source.TrySetFailure(_result->Error);
        } else {
            _source.TrySetResult();
        }
        return false;
    }

    const Yielded& Current() const noexcept override { return _real.Current(); }

private:
    RoutineStack _real;
    const std::shared_ptr<TaskResult<>> _result;
    const TaskCompletionSource<> _source;
};

}  // namespace

Task<> EnumeratorToTask::Start(const Starter& starter, Routine enumerator,
                               std::shared_ptr<TaskResult<>> result) {
    ThrowIfNull(starter, "starter");
    ThrowIfNull(enumerator, "enumerator");
    // A routine that merely waits for a task with this same result needs no wrapper: its task is
    // returned and the starter isn't called.
    if (const auto waiting = enumerator.As<TaskEnumerator<>>(); waiting && waiting->Result() == result)
        return waiting->Task();

    auto wrapper = std::make_shared<ResultWrapper>(std::move(enumerator), std::move(result));
    // Taken before the wrapper is moved away, which leaves the pointer empty.
    const Task<> task = wrapper->EndTask();
    starter(std::move(wrapper));
    return task;
}

}  // namespace Brannoc
