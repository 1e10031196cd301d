#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <string>
#include <vector>

#include "core/tasks/Task.h"
#include "runtime-kit/boot/BootStep.h"

namespace Brannoc {

/// Runs the steps of a start-up, each as soon as all that it waits for is there. Main thread only.
class Bootstrapper : public Trackable, public std::enable_shared_from_this<Bootstrapper> {
public:
    /// Declares the steps: see `BootstrapperBuilder.h`.
    template <class Id>
    class Builder;

    explicit Bootstrapper(int maxConcurrentSteps) : _maxConcurrentSteps(maxConcurrentSteps) {}

    /// Every step has completed.
    Event<> OnCompleted;
    /// A step failed, or was cancelled and has no failure. Steps that wait for others don't start any more.
    Event<BootStep&, const std::exception_ptr&> OnFaulted;
    /// Not raised for the steps inside a group.
    Event<BootStep&> OnStepCompleted;

    /// May be over when it returns, if no step takes time.
    void Run();

    /// The task ends with the run, and fails with the first step that does.
    Task<> RunAsync();

    /// From 0 to 1.
    float Progress() const;
    std::int64_t ElapsedMs() const { return _stopwatch.ElapsedMilliseconds(); }

    /// When each step ran and for how long, by name, with the steps inside the groups.
    std::string PrintReport() const;

    /// The same for the chain of steps that the run had to wait for, from the first to the last.
    std::string PrintCriticalPath() const;

    /// Ends the run, and raises no event any more.
    void Cleanup();

private:
    friend class BootGraph;

    void RegisterStep(std::shared_ptr<BootStep> step);
    void StartSteps();
    void StepCompleted(BootStep& step);
    void AllDependenciesCompleted(BootStep& step);
    void StepFaulted(BootStep& step, const std::exception_ptr& exception);
    void BootflowCompleted();
    bool IsOver() const noexcept { return _taskCompletionSource.Task().IsCompleted(); }

    const int _maxConcurrentSteps;
    std::vector<std::shared_ptr<BootStep>> _allSteps;
    std::vector<BootStep*> _readyToStartSteps;
    std::vector<BootStep*> _pendingSteps;
    std::vector<BootStep*> _runningSteps;
    Stopwatch _stopwatch;
    float _totalProgress = 0;
    const TaskCompletionSource<> _taskCompletionSource;
};

}  // namespace Brannoc
