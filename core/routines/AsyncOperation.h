#pragma once

#include <atomic>

#include "core/events/Event.h"

namespace Ovrin {

/// Work that the engine does beside the game, such as loading a scene or a web request. Routines and tasks
/// wait for it. `Completed` is raised once, on the main thread.
class AsyncOperation : public Trackable {
public:
    bool IsDone() const noexcept { return _isDone.load(std::memory_order_acquire); }
    float Progress() const noexcept { return _progress.load(std::memory_order_relaxed); }

    Event<AsyncOperation&> Completed;

protected:
    void SetProgress(float progress) noexcept { _progress.store(progress, std::memory_order_relaxed); }

    void Complete() {
        SetProgress(1);
        if (!_isDone.exchange(true, std::memory_order_acq_rel)) Completed(*this);
    }

private:
    std::atomic<bool> _isDone{false};
    std::atomic<float> _progress{0};
};

}  // namespace Ovrin
