/*
 * Carries a step from its start to its end. Execute notes the start time, starts the watch and
 * hands over to the subclass's ExecuteInternal, which leads to ReportCompletion or ReportFault.
 * Both send the news to the main thread, where the handlers run and the steps that wait for this
 * one count down.
 */
#include "runtime-kit/boot/BootStep.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "engine/loop/Guarded.h"
#include "runtime-kit/hook/OstrelAsyncBridge.h"
#include "runtime-kit/tasks/Forget.h"

namespace Brannoc {

void BootStep::SetupDependencies(std::vector<BootStep*> dependencies) {
    _dependencies = std::move(dependencies);
    // Counts entries, not distinct steps: a dependency listed twice is subscribed to twice, so it
    // also counts down twice.
    _pendingDependencies = _dependencies.size();
    for (BootStep* dependency : _dependencies)
        dependency->CompletionHandler += Bind<&BootStep::DependencyCompleted>(this);
}

const BootStep* BootStep::PreviousOnCriticalPath() const {
    // The dependency that ended last held this step up: with ends at 40 and 90, it is the second.
    if (!_dependencies.empty()) return *std::ranges::max_element(_dependencies, {}, &BootStep::EndTimeMs);
    const bool isInTopGroup = _parent && !_parent->_parent;
    return isInTopGroup ? _parent : nullptr;
}

void BootStep::DependencyCompleted(BootStep&) {
    if (--_pendingDependencies == 0) AllDependenciesCompletedHandler(*this);
}

void BootStep::Execute(std::int64_t startTimeMs) {
    const auto self = shared_from_this();  // whoever hears that the step has ended may drop it
    _startTimeMs = startTimeMs;
    _watch.Start();
    ExecuteInternal();
}

Task<> BootStep::ExecuteAsync(std::int64_t startTimeMs) {
    // Subscribes before the step is sent off, as a step that ended first would leave this task
    // waiting for ever.
    const Task<> ended = WhenEnded();
    Forget(OstrelAsyncBridge::ExecuteOnMainThread(
        [step = shared_from_this(), startTimeMs] { step->Execute(startTimeMs); }));
    return ended;
}

Task<> BootStep::WhenEnded() {
    const TaskCompletionSource<> ended;
    CompletionHandler += [ended](BootStep&) { ended.TrySetResult(); };
    FaultHandler += [ended](BootStep&, const std::exception_ptr&) { ended.TrySetResult(); };
    return ended.Task();
}

void BootStep::ReportCompletion() {
    // Taken on the reporting thread, so the wait for the main thread doesn't count as the step's
    // time.
    const auto end = Stopwatch::Clock::now();
    Forget(OstrelAsyncBridge::ExecuteOnMainThread([step = shared_from_this(), end] {
        step->_watch.Stop(end);
        // Set before the handlers run, so that they already see a finished step.
        step->_hasCompleted = true;
        // Logged here and now: the thread that sent this might look at its task only frames later.
        Guarded([&] { step->CompletionHandler(*step); });
    }));
}

void BootStep::ReportFault(std::exception_ptr exception) {
    Forget(
        OstrelAsyncBridge::ExecuteOnMainThread([step = shared_from_this(), exception = std::move(exception)] {
            Guarded([&] { step->FaultHandler(*step, exception); });
        }));
}

void BootStep::FillReport(std::string& report, bool, std::string_view parentName) const {
    if (!parentName.empty()) report += fmt::format("{}.", parentName);
    report += fmt::format("{}, {}, {}, {}, {}\n", _name, ShortTypeName(typeid(*this)), StartTimeMs(),
                          EndTimeMs(), ElapsedMs());
}

}  // namespace Brannoc
