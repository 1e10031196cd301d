#pragma once

#include "sdk/futures/IExecutor.h"
#include "sdk/futures/engine/OstrelThread.h"

namespace Talvera {

/// Runs everything on the main thread, at the pump's next check. Never wait there for one of its futures.
class OstrelExecutor final : public IExecutor {
public:
    explicit OstrelExecutor(OstrelThread& thread) : _thread(thread) {}

    void Queue(std::function<void()> work) override { _thread.ExecuteInUpdate(std::move(work)); }
    std::shared_ptr<TimerTask> CreateTimer(std::int64_t delayMs, std::function<void()> action) override {
        return _thread.CreateTimer(delayMs, std::move(action));
    }

private:
    OstrelThread& _thread;
};

}  // namespace Talvera
