/*
 * Runs a chain in which the completion of one child starts the next, until none is left and the
 * group completes.
 */
#include "runtime-kit/boot/SequentialStep.h"

namespace Brannoc {

void SequentialStep::StartNextChild() {
    if (_nextIndex == Children().size()) return ReportCompletion();
    // The index moves on before Execute, since a child that ends at once re-enters this method.
    const auto child = Children()[_nextIndex++];
    child->CompletionHandler += Bind<&SequentialStep::ChildCompleted>(this);
    child->FaultHandler += Bind<&SequentialStep::ChildFaulted>(this);
    // A group started at 100 with 40 ms gone starts its child at 140.
    child->Execute(EndTimeMs());
}

void SequentialStep::ChildCompleted(BootStep&) { StartNextChild(); }

void SequentialStep::ChildFaulted(BootStep&, const std::exception_ptr& exception) { ReportFault(exception); }

}  // namespace Brannoc
