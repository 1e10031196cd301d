#include "core/tasks/ForEachInParallel.h"

#include <algorithm>
#include <atomic>
#include <exception>
#include <memory>
#include <mutex>
#include <thread>

#include "core/tasks/TaskScheduler.h"

namespace Ovrin {

namespace {

/// Outlives the call: a thread of the pool may come to it when all is done.
struct Share {
    void Take() {
        for (std::size_t i = Next++; i < Count; i = Next++) {
            try {
                Work(i);
            } catch (...) {
                const std::lock_guard lock(FailureLock);
                Failure = std::current_exception();
            }
            ++Done;
            Done.notify_all();
        }
    }

    const std::size_t Count;
    /// Belongs to the caller, who stays until all is done.
    const std::function<void(std::size_t)>& Work;
    std::atomic<std::size_t> Next = 0;
    std::atomic<std::size_t> Done = 0;
    std::mutex FailureLock;
    std::exception_ptr Failure;
};

}  // namespace

void ForEachInParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    const auto share = std::make_shared<Share>(count, work);
    const std::size_t threads = std::min<std::size_t>(count, std::thread::hardware_concurrency());
    for (std::size_t helper = 1; helper < threads; ++helper)
        TaskScheduler::Default().Queue([share] { share->Take(); });
    share->Take();
    for (std::size_t done = share->Done; done < count; done = share->Done)
        share->Done.wait(done);
    if (share->Failure) std::rethrow_exception(share->Failure);
}

}  // namespace Ovrin
