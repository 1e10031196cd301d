#pragma once

#include "core/life/Ref.h"
#include "core/tasks/SynchronizationContext.h"
#include "runtime-kit/injection/ITickable.h"
#include "support/time/WallClock.h"

namespace OvrinNet {

/// For a program without frames: ticks once for each pass of the calling thread's queue, for as long as it
/// exists.
class StandaloneRuntime final : public Trackable {
public:
    explicit StandaloneRuntime(Ref<ITickable> tickable) : _tickable(std::move(tickable)) {
        if (!SynchronizationContext::IsSingleThreaded(_context))
            throw NotSupportedException(
                "Auto-tick is not supported on non-single-threaded synchronization contexts.");
        PostUpdate();
    }

private:
    void PostUpdate() {
        _context->Post([self = Ref(this)] {
            if (self) self->Update();
        });
    }

    void Update() {
        const MonotonicTime before = std::exchange(_time, WallClock::Steady());
        PostUpdate();
        if (_tickable) _tickable->Tick(_time - before);
    }

    const Ref<ITickable> _tickable;
    SynchronizationContext* const _context = SynchronizationContext::Current();
    MonotonicTime _time = WallClock::Steady();
};

}  // namespace OvrinNet
