#include "sdk/common/caches/PruneJob.h"

namespace Talvera {

struct PruneJob::Shared {
    Ref<IExecutor> Executor;
    Milliseconds Frequency;
    /// Held while pruning, so that the cache can't go meanwhile.
    std::mutex Lock;
    std::function<void()> Prune;
    std::shared_ptr<TimerTask> Timer;
};

PruneJob::PruneJob(IExecutor& executor, Milliseconds frequency, std::function<void()> prune)
    : _job(std::make_shared<Shared>(&executor, frequency)) {
    // Without the lock: the cache holds its own now, which pruning takes second.
    _job->Prune = std::move(prune);
    Schedule(_job, 1);
}

PruneJob::~PruneJob() {
    const std::lock_guard lock(_job->Lock);
    _job->Prune = nullptr;
    _job->Timer->Stop();
}

void PruneJob::Schedule(const std::shared_ptr<Shared>& job, std::int64_t delayMs) {
    // A copy, since a timer that has started may put the next in its place at once.
    const auto timer = job->Timer = job->Executor->CreateTimer(delayMs, [weak = std::weak_ptr(job)] {
        const std::shared_ptr<Shared> alive = weak.lock();
        if (!alive) return;
        const std::lock_guard lock(alive->Lock);
        if (!alive->Prune) return;
        Schedule(alive, std::max(1, ToTimeoutMs(alive->Frequency)));
        // As with all work of an executor, a failure ends in a future.
        alive->Executor->CreateSettableFuture().CompleteWith(alive->Prune);
    });
    timer->Start();
}

}  // namespace Talvera
