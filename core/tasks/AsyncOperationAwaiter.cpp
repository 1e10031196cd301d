#include "core/tasks/AsyncOperationAwaiter.h"

namespace Ovrin {

Task<> WhenDone(const std::shared_ptr<AsyncOperation>& operation) {
    ThrowIfNull(operation, "operation");
    const TaskCompletionSource<> source;
    operation->Completed += [source](AsyncOperation&) { source.TrySetResult(); };
    // It may have been done before the handler was there.
    if (operation->IsDone()) source.TrySetResult();
    return source.Task();
}

}  // namespace Ovrin
