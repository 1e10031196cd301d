#include "runtime-kit/hook/OstrelAsyncBridge.h"

#include "engine/loop/MainThread.h"

namespace Brannoc {

bool OstrelAsyncBridge::IsMainThread() noexcept { return SynchronizationContext::Current() == &MainThread(); }

SynchronizationContext& OstrelAsyncBridge::MainThreadSynchronizationContext() noexcept {
    return MainThread();
}

TaskScheduler& OstrelAsyncBridge::MainThreadScheduler() noexcept {
    // Never destroyed: work on other threads may come back at any time.
    static auto* const scheduler = new ContextScheduler(MainThread());
    return *scheduler;
}

}  // namespace Brannoc
