#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "core/tasks/Task.h"
#include "support/time/Stopwatch.h"

namespace Brannoc {

/// One named piece of start-up work. It runs once, and tells on the main thread how it ended.
class BootStep : public Trackable, public std::enable_shared_from_this<BootStep> {
public:
    BootStep(std::string name, float progressWeight)
        : _name(std::move(name)), _progressWeight(progressWeight) {}

    Event<BootStep&> CompletionHandler;
    /// With the failure, or none when the work was cancelled.
    Event<BootStep&, const std::exception_ptr&> FaultHandler;
    /// The last of the steps that this one waits for has completed.
    Event<BootStep&> AllDependenciesCompletedHandler;

    const std::string& Name() const noexcept { return _name; }

    /// From 0 to 1.
    virtual float Progress() const = 0;
    float ProgressWeight() const noexcept { return _progressWeight; }

    /// Times are in milliseconds since the run began.
    std::int64_t StartTimeMs() const noexcept { return _startTimeMs; }
    std::int64_t EndTimeMs() const { return _startTimeMs + ElapsedMs(); }
    std::int64_t ElapsedMs() const { return _watch.ElapsedMilliseconds(); }

    /// The group that runs this step, if one does.
    const BootStep* Parent() const noexcept { return _parent; }

    /// Before the start: the steps that have to complete first. One may be named several times.
    void SetupDependencies(std::vector<BootStep*> dependencies);
    bool HasDependencies() const noexcept { return _pendingDependencies > 0; }

    /// What this step had to wait for the longest: the last of its dependencies to end, else its group. None
    /// for a first step.
    const BootStep* PreviousOnCriticalPath() const;

    void Execute(std::int64_t startTimeMs);

    /// Any thread may call this one. The task ends once the step has.
    Task<> ExecuteAsync(std::int64_t startTimeMs);

    /// Ends once nothing of the step is running any more, whether it went well or not.
    virtual Task<> WhenEnded();

    /// Adds the step's line to a report, and where it is hierarchical, the lines of the steps inside it.
    virtual void FillReport(std::string& report, bool hierarchical, std::string_view parentName = {}) const;

protected:
    virtual void ExecuteInternal() = 0;

    // Any thread may report.
    void ReportCompletion();
    void ReportFault(std::exception_ptr exception);

    bool HasCompleted() const noexcept { return _hasCompleted; }

private:
    friend class MultiStep;

    void DependencyCompleted(BootStep& dependency);

    const std::string _name;
    const float _progressWeight;
    const BootStep* _parent = nullptr;
    std::vector<BootStep*> _dependencies;
    std::size_t _pendingDependencies = 0;
    std::int64_t _startTimeMs = 0;
    Stopwatch _watch;
    bool _hasCompleted = false;
};

}  // namespace Brannoc
