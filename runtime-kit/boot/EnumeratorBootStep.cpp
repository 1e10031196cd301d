/*
 * Drives a step as a coroutine: ExecuteInternal creates the routine and starts this object, whose
 * MoveNext then advances the routine and reports how it ended.
 */
#include "runtime-kit/boot/EnumeratorBootStep.h"

#include <tuple>

#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Brannoc {

void EnumeratorBootStep::ExecuteInternal() {
    try {
        _internalJob = ToRecursive(_function());
    } catch (...) {
        return ReportFault(std::current_exception());
    }
    std::ignore =
        RuntimeHook::StartCoroutine(std::static_pointer_cast<EnumeratorBootStep>(shared_from_this()));
}

bool EnumeratorBootStep::MoveNext() {
    try {
        if (_internalJob.MoveNext()) {
            // Yielded values of other types leave the progress as it was.
            if (const float* progress = _internalJob.Current().GetIf<float>()) _progress = *progress;
            return true;
        }
    } catch (...) {
        ReportFault(std::current_exception());
        return false;
    }
    // A cancelled routine can end without throwing, so it is told apart here and reported without
    // an exception.
    if (_internalJob.IsCanceled()) {
        ReportFault(nullptr);
    } else {
        ReportCompletion();
    }
    return false;
}

}  // namespace Brannoc
