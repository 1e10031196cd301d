#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "sdk/futures/CommonAppBehavior.h"
#include "sdk/futures/TimerTask.h"

namespace Talvera {

/// The frame pump. Every so many frames it runs what was queued since the last check, then the timers that
/// have come due. Any thread may queue; timers belong to the main thread.
class OstrelThread final : public Trackable {
public:
    OstrelThread(CommonAppBehavior& app, int framesPerCheck);

    void ExecuteInUpdate(std::function<void()> action);
    /// Fires at the first check after its due time.
    std::shared_ptr<TimerTask> CreateTimer(std::int64_t delayMs, std::function<void()> action);

private:
    class OstrelTimerTask;

    void Update();
    void RunActions();
    void RunTimers();

    const int _framesPerCheck;
    int _frameCounter = 0;
    std::mutex _lock;
    std::vector<std::function<void()>> _pendingActions;
    std::vector<std::function<void()>> _runningActions;
    std::vector<std::shared_ptr<OstrelTimerTask>> _timers;
};

}  // namespace Talvera
