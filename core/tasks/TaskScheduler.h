#pragma once

#include <functional>

#include "core/Namespaces.h"

namespace Ovrin {

class SynchronizationContext;

/// Where the parts of a task run. A scheduler lives until all that was queued on it has run.
class TaskScheduler {
public:
    virtual ~TaskScheduler() = default;

    virtual void Queue(std::function<void()> work) = 0;

    /// Runs work on the thread pool.
    static TaskScheduler& Default();
};

/// A scheduler that can tell whether the caller is on the thread that runs its work, so that a wait which
/// would block itself can be refused.
class TaskSchedulerEx : public TaskScheduler {
public:
    virtual bool CheckAccess() const noexcept = 0;
};

/// Runs work on a synchronization context.
class ContextScheduler final : public TaskScheduler {
public:
    explicit ContextScheduler(SynchronizationContext& context) noexcept : _context(context) {}

    void Queue(std::function<void()> work) override;

private:
    SynchronizationContext& _context;
};

}  // namespace Ovrin
