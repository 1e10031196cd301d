/*
 * Starts the children in one loop and completes when the last of them has.
 */
#include "runtime-kit/boot/ParallelStep.h"

namespace Brannoc {

void ParallelStep::ExecuteInternal() {
    if (Children().empty()) return ReportCompletion();
    // The full count stands before the first start: a child that ends within Execute would
    // otherwise take a partial count to zero.
    _uncompletedSteps = Children().size();
    for (const auto& child : Children()) {
        child->CompletionHandler += Bind<&ParallelStep::ChildCompleted>(this);
        child->FaultHandler += Bind<&ParallelStep::ChildFaulted>(this);
        child->Execute(StartTimeMs());
    }
}

void ParallelStep::ChildCompleted(BootStep&) {
    if (--_uncompletedSteps == 0) ReportCompletion();
}

void ParallelStep::ChildFaulted(BootStep&, const std::exception_ptr& exception) { ReportFault(exception); }

Task<> ParallelStep::WhenEnded() {
    // A fault ends the group's own task while other children may still run, so theirs are awaited
    // as well.
    std::vector<Task<>> tasks{MultiStep::WhenEnded()};
    for (const auto& child : Children())
        tasks.push_back(child->WhenEnded());
    return WhenAll(std::move(tasks));
}

}  // namespace Brannoc
