#include "runtime-kit/hook/OstrelAsyncBridge.h"

namespace Brannoc {

namespace {
SynchronizationContext* mainContext = nullptr;
}  // namespace

void OstrelAsyncBridge::Touch() { mainContext = SynchronizationContext::Current(); }

bool OstrelAsyncBridge::IsMainThread() noexcept {
    return mainContext && SynchronizationContext::Current() == mainContext;
}

SynchronizationContext& OstrelAsyncBridge::MainThreadSynchronizationContext() {
    if (!mainContext) throw InvalidOperationException("The main thread isn't known yet.");
    return *mainContext;
}

TaskScheduler& OstrelAsyncBridge::MainThreadScheduler() {
    static ContextScheduler scheduler(MainThreadSynchronizationContext());
    return scheduler;
}

}  // namespace Brannoc
