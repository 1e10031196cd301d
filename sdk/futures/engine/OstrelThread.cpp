/*
 * Runs queued actions and timers from the app's update event. On a frame that is due, Update runs
 * the actions first and the timers second, so a timer started by an action is already listed when
 * RunTimers begins. The lock guards the queue of pending actions only; the timer list has none,
 * which is why timers must be started on the main thread.
 */
#include "sdk/futures/engine/OstrelThread.h"

#include "core/life/Ref.h"
#include "sdk/common/logging/Logger.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {
constexpr Logger ThreadLog("Talvera.CommonSdk.Executor.Ostrel.OstrelThread");
}

class OstrelThread::OstrelTimerTask final : public TimerTask,
                                            public std::enable_shared_from_this<OstrelTimerTask> {
public:
    OstrelTimerTask(OstrelThread& thread, std::int64_t delayMs, std::function<void()> action)
        : _thread(&thread), _delayMs(delayMs), _action(std::move(action)) {}

    void Start() override {
        _started = WallClock::Steady();
        _isArmed = true;
        // Starting twice must not list the timer twice. One that was stopped and started again
        // between two checks is still listed, and only gets a new start time.
        if (!std::exchange(_isPolled, true)) _thread->_timers.push_back(shared_from_this());
    }
    void Stop() override { _isArmed = false; }
    bool Enabled() const override { return _isArmed; }

    void Run(MonotonicTime now) {
        using std::chrono::milliseconds;
        // More than the delay must have passed, in whole milliseconds: with a delay of 100, 100.9
        // ms is floored to 100 and waits, while 101 ms fires.
        if (std::chrono::floor<milliseconds>(now - _started).count() <= _delayMs) return;
        // Disarmed in one step before the action runs, so a Stop from another thread either
        // prevents the run or comes too late, and the action itself may start the timer again.
        if (!_isArmed.exchange(false)) return;
        try {
            _action();
        } catch (...) {
            // An action that started its timer again and then threw is not run again.
            _isArmed = false;
            const std::exception_ptr failure = std::current_exception();
            ThreadLog.Error(failure, "Error executing a OstrelTimerTask: {0}", MessageOf(failure));
        }
    }

    /// Whether the pump has to go on looking at it.
    bool StaysPolled() noexcept { return _isPolled = _isArmed; }

private:
    const Ref<OstrelThread> _thread;
    const std::int64_t _delayMs;
    const std::function<void()> _action;
    MonotonicTime _started;
    std::atomic<bool> _isArmed = false;  // any thread may cancel a future
    bool _isPolled = false;
};

OstrelThread::OstrelThread(CommonAppBehavior& app, int framesPerCheck)
    : _framesPerCheck(std::max(framesPerCheck, 1)) {
    app.OnUpdate += Bind<&OstrelThread::Update>(this);
}

void OstrelThread::ExecuteInUpdate(std::function<void()> action) {
    if (!action) return;
    const std::lock_guard lock(_lock);
    _pendingActions.push_back(std::move(action));
}

std::shared_ptr<TimerTask> OstrelThread::CreateTimer(std::int64_t delayMs, std::function<void()> action) {
    return std::make_shared<OstrelTimerTask>(*this, delayMs, std::move(action));
}

void OstrelThread::Update() {
    // With 3 frames per check the counter goes 1, 2, 0, and each third update does the work. The
    // constructor keeps the divisor at 1 or more.
    _frameCounter = (_frameCounter + 1) % _framesPerCheck;
    if (_frameCounter != 0) return;
    RunActions();
    RunTimers();
}

void OstrelThread::RunActions() {
    {
        const std::lock_guard lock(_lock);
        // Swapped under the lock but run without it, so that an action may queue another without a
        // deadlock. That one waits for the next check.
        _runningActions.swap(_pendingActions);
    }
    for (const auto& action : _runningActions) {
        try {
            action();
        } catch (...) {
            const std::exception_ptr failure = std::current_exception();
            ThreadLog.Error(failure, "Error executing an asynchronous action: {0}", MessageOf(failure));
        }
    }
    _runningActions.clear();
}

void OstrelThread::RunTimers() {
    if (_timers.empty()) return;
    const MonotonicTime now = WallClock::Steady();
    // By position: timers that are started meanwhile join at the end, and wait for the next check.
    for (std::size_t index = 0, count = _timers.size(); index < count; ++index)
        _timers[index]->Run(now);
    // StaysPolled also records that a timer is dropped, so a later Start lists it again.
    std::erase_if(_timers, [](const auto& timer) { return !timer->StaysPolled(); });
}

}  // namespace Talvera
