/*
 * Calls the action inside a profiling scope and reports completion, or the exception that the
 * action threw.
 */
#include "runtime-kit/boot/DelegateBootStep.h"

#include "runtime-kit/diagnostics/Profiling.h"

namespace Brannoc {

void DelegateBootStep::ExecuteInternal() {
    try {
        const Profiling::Scope scope("BootStep - " + Name());
        _action();
    } catch (...) {
        return ReportFault(std::current_exception());
    }
    ReportCompletion();
}

}  // namespace Brannoc
