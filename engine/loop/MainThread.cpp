#include "engine/loop/MainThread.h"

#include "engine/log/Debug.h"

namespace Ostrel {

namespace {

class MainThreadContext final : public QueuedSynchronizationContext {
    void OnFailure(std::exception_ptr failure) noexcept override { Debug::LogException(failure); }
};

}  // namespace

QueuedSynchronizationContext& MainThread() {
    // Never destroyed: work on other threads may come back at any time.
    static auto* const context = new MainThreadContext;
    return *context;
}

}  // namespace Ostrel
