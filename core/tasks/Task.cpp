/*
 * Awaits the tasks in the order given and holds back their failures, so that none ends the wait
 * for the rest.
 */
#include "core/tasks/Task.h"

namespace Ovrin {

Task<> WhenAll(std::vector<Task<>> tasks) {
    std::vector<std::exception_ptr> failures;
    bool canceled = false;
    for (const Task<>& task : tasks) {
        try {
            co_await task;
        } catch (const OperationCanceledException&) {
            canceled = true;
        } catch (...) {
            failures.push_back(std::current_exception());
        }
    }
    // With one failed and one cancelled, the failure wins and is thrown unwrapped.
    if (failures.size() == 1) std::rethrow_exception(failures.front());
    if (!failures.empty()) throw AggregateException(std::move(failures));
    if (canceled) throw TaskCanceledException();
}

}  // namespace Ovrin
