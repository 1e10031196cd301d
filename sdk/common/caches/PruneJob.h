#pragma once

#include "sdk/common/time/Milliseconds.h"
#include "sdk/futures/IExecutor.h"

namespace Talvera {

/// Prunes a cache again and again on an executor, for as long as it lives. It is the cache's last member, so
/// that it stops first.
class PruneJob {
public:
    PruneJob(IExecutor& executor, Milliseconds frequency, std::function<void()> prune);
    PruneJob(const PruneJob&) = delete;
    ~PruneJob();

private:
    struct Shared;

    static void Schedule(const std::shared_ptr<Shared>& job, std::int64_t delayMs);

    const std::shared_ptr<Shared> _job;
};

}  // namespace Talvera
