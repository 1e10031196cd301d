/*
 * Runs numbered steps one after another and turns their outcome into the end of one task. Start
 * takes step 0; a step calls AwaitNext, which has the following step taken once the awaited task
 * has ended. A thread-local context ties that call to the step being taken, and failures and
 * cancellation go through Fail.
 */
#include "runtime-kit/tasks/StepTaskSource.h"

namespace Brannoc {

/// The step that this thread is taking.
struct StepSequence::Context {
    const StepSequence* Source;
    int Step;
    bool Awaited = false;
};

thread_local StepSequence::Context* StepSequence::_current = nullptr;

void StepSequence::Start(std::any parameter) {
    if (_started.exchange(true)) throw InvalidOperationException("Task execution has already started.");
    const auto self = shared_from_this();
    TakeSafely(0, [&] { return std::move(parameter); });
}

void StepSequence::AwaitNext(const Task<>& task, TaskScheduler& scheduler, std::function<std::any()> result) {
    ThrowIfNull(task, "task");
    if (!_current || _current->Source != this)
        throw InvalidOperationException("Invalid or missing dispatch context.");
    // Marked before the hook is placed, so a second await throws instead of leading to two next
    // steps.
    if (std::exchange(_current->Awaited, true))
        throw InvalidOperationException("Cannot await more than once per step.");

    const int next = _current->Step + 1;
    // The closure owns the sequence, which keeps it alive between steps.
    WhenEnded(task.State(), &scheduler, [self = shared_from_this(), task, next, result = std::move(result)] {
        if (task.Status() == TaskStatus::RanToCompletion) {
            self->TakeSafely(next, result);
        } else {
            self->Fail(task.Failure());
        }
    });
}

void StepSequence::TakeSafely(int step, const std::function<std::any()>& parameter) {
    // Checked before each step: a token cancelled during step 1 keeps step 2 from running, but
    // doesn't interrupt step 1.
    if (_cancel.IsCancellationRequested()) return Fail(nullptr);

    Context context{this, step};
    // Put back afterwards, as a step may start another sequence on the same thread.
    Context* const outer = std::exchange(_current, &context);
    std::exception_ptr failure;
    try {
        if (!Take(step, parameter()) && !context.Awaited)
            throw InvalidOperationException("Step did not await any sub-task.");
    } catch (...) {
        failure = std::current_exception();
    }
    _current = outer;
    if (failure) Fail(std::move(failure));
}

void StepSequence::Fail(std::exception_ptr failure) {
    std::exception_ptr outcome;
    try {
        outcome = Catch(failure);
    } catch (...) {
        outcome = std::current_exception();
        // When Catch itself throws, both failures are kept; after a cancellation there is just the
        // new one.
        if (failure) outcome = std::make_exception_ptr(AggregateException({failure, outcome}));
    }
    if (outcome) {
        _task.TrySetException(std::move(outcome));
    } else {
        _task.TrySetCanceled();
    }
}

}  // namespace Brannoc
