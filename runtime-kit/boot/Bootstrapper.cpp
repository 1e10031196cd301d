/*
 * Schedules steps over three lists: pending ones wait for dependencies, ready ones for a free
 * place, and running ones hold the places. Run starts the clock and the first steps; from then on
 * the steps' own events move them along and call StartSteps again. The run is over once its task
 * is, be it by the last completion, the first fault or Cleanup.
 */
#include "runtime-kit/boot/Bootstrapper.h"

#include <algorithm>

namespace Brannoc {

namespace {
constexpr const char* ReportHeader = "Step Name, Step Type, Start Time (ms), End Time (ms), Duration (ms)\n";
}

// Sorts the step in by its open dependencies, so SetupDependencies has to be called on it before.
void Bootstrapper::RegisterStep(std::shared_ptr<BootStep> step) {
    (step->HasDependencies() ? _pendingSteps : _readyToStartSteps).push_back(step.get());
    step->CompletionHandler += Bind<&Bootstrapper::StepCompleted>(this);
    step->AllDependenciesCompletedHandler += Bind<&Bootstrapper::AllDependenciesCompleted>(this);
    step->FaultHandler += Bind<&Bootstrapper::StepFaulted>(this);
    _allSteps.push_back(std::move(step));
}

void Bootstrapper::Run() {
    _totalProgress = 0;
    for (const auto& step : _allSteps)
        _totalProgress += step->ProgressWeight();
    _stopwatch.Start();
    StartSteps();
}

Task<> Bootstrapper::RunAsync() {
    const auto self = shared_from_this();
    Run();
    return _taskCompletionSource.Task();
}

void Bootstrapper::StartSteps() {
    // A step may end at once, and whoever hears of it may start others or drop this bootstrapper.
    const auto self = shared_from_this();
    while (std::ssize(_runningSteps) < _maxConcurrentSteps && !_readyToStartSteps.empty()) {
        BootStep& step = *_readyToStartSteps.front();
        _readyToStartSteps.erase(_readyToStartSteps.begin());
        // Listed before it starts: StepCompleted must find a step that ends within Execute, or the
        // run would never complete.
        _runningSteps.push_back(&step);
        step.Execute(ElapsedMs());
    }
}

void Bootstrapper::StepCompleted(BootStep& step) {
    const auto self = shared_from_this();
    OnStepCompleted(step);
    if (IsOver() || std::erase(_runningSteps, &step) == 0) return;
    if (_runningSteps.empty() && _readyToStartSteps.empty() && _pendingSteps.empty()) {
        BootflowCompleted();
    } else {
        StartSteps();
    }
}

// This may come before or after StepCompleted for the dependency that just ended. Both call
// StartSteps, so whichever comes second finds the place free and the step ready.
void Bootstrapper::AllDependenciesCompleted(BootStep& step) {
    if (IsOver()) return;
    std::erase(_pendingSteps, &step);
    _readyToStartSteps.push_back(&step);
    StartSteps();
}

// The first fault or cancellation settles the task; later ones leave it as it is but still raise
// OnFaulted.
void Bootstrapper::StepFaulted(BootStep& step, const std::exception_ptr& exception) {
    const auto self = shared_from_this();
    if (exception) {
        _taskCompletionSource.TrySetException(exception);
    } else {
        _taskCompletionSource.TrySetCanceled();
    }
    OnFaulted(step, exception);
}

void Bootstrapper::BootflowCompleted() {
    _stopwatch.Stop();
    std::ranges::stable_sort(
        _allSteps, {}, [](const auto& step) -> auto& { return step->Name(); });
    _taskCompletionSource.TrySetResult();
    OnCompleted();
}

float Bootstrapper::Progress() const {
    if (_totalProgress == 0) return 0;
    float progress = 0;
    for (const auto& step : _allSteps)
        progress += step->Progress() * step->ProgressWeight();
    // With weights 1 and 5, the first step done and the second halfway, this is 3.5 / 6, about
    // 0.58.
    return progress / _totalProgress;
}

std::string Bootstrapper::PrintReport() const {
    std::string report = ReportHeader;
    for (const auto& step : _allSteps)
        step->FillReport(report, true);
    return report;
}

std::string Bootstrapper::PrintCriticalPath() const {
    std::vector<const BootStep*> path;
    const auto last =
        std::ranges::max_element(_allSteps, {}, [](const auto& step) { return step->EndTimeMs(); });
    // Walks back from the step that ended last, hence the reversed printing below.
    for (const BootStep* step = last->get(); step; step = step->PreviousOnCriticalPath())
        path.push_back(step);

    std::string report = ReportHeader;
    for (auto step = path.rbegin(); step != path.rend(); ++step)
        (*step)->FillReport(report, false);
    return report;
}

void Bootstrapper::Cleanup() {
    OnCompleted.Clear();
    OnFaulted.Clear();
    OnStepCompleted.Clear();
    // Steps that are running go on, but with the task ended their completions start nothing more.
    _taskCompletionSource.TrySetCanceled();
}

}  // namespace Brannoc
