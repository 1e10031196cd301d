#pragma once

#include <atomic>

#include "core/events/Event.h"

namespace Ovrin {

/// Work that the engine does beside the game, such as loading a scene or a web request. Routines yield it to
/// wait for it, tasks await it (`core/tasks/AsyncOperationAwaiter.h`). `Completed` is raised once, on the
/// main thread.
class AsyncOperation : public Trackable {
public:
    bool IsDone() const noexcept { return _isDone.load(std::memory_order_acquire); }
    float Progress() const noexcept { return _progress.load(std::memory_order_relaxed); }

    Event<AsyncOperation&> Completed;

protected:
    void SetProgress(float progress) noexcept { _progress.store(progress, std::memory_order_relaxed); }

    /// Any thread may say that the work is done, so that who blocks on it sees that. `Complete` must follow.
    void SetDone() noexcept {
        SetProgress(1);
        _isDone.store(true, std::memory_order_release);
    }

    void Complete() {
        SetDone();
        Completed(*this);
    }

private:
    std::atomic<bool> _isDone{false};
    std::atomic<float> _progress{0};
};

}  // namespace Ovrin
