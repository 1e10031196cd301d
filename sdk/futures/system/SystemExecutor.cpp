/*
 * Waits out each start of a timer on a thread, then hands the action to Queue, which the derived
 * executor defines. Start and Stop each begin a new round, and a thread whose round is over
 * returns without queuing. JoinThreads has to run while the derived part still exists, since these
 * threads call its Queue.
 */
#include "sdk/futures/system/SystemExecutor.h"

#include <condition_variable>

namespace Talvera {

class SystemExecutor::SystemTimerTask final : public TimerTask,
                                              public std::enable_shared_from_this<SystemTimerTask> {
public:
    SystemTimerTask(SystemExecutor& executor, std::chrono::milliseconds delay, std::function<void()> action)
        : _executor(executor), _delay(delay), _action(std::move(action)) {}

    void Start() override {
        // The round begins on the caller's thread, before the new one runs. If Start began round 1
        // and Stop follows at once with round 2, the thread sees the difference as soon as it
        // looks and gives up.
        _executor.StartThread([self = shared_from_this(), round = BeginRound(true)](std::stop_token stop) {
            if (self->Elapses(round, stop)) self->_executor.Queue(self->_action);
        });
    }
    void Stop() override { BeginRound(false); }
    bool Enabled() const override {
        const std::lock_guard lock(_lock);
        return _isArmed;
    }

private:
    /// Sends home the thread that waits for the round before.
    std::uint64_t BeginRound(bool isArmed) {
        const std::lock_guard lock(_lock);
        _isArmed = isArmed;
        _changed.notify_all();
        return ++_round;
    }

    bool Elapses(std::uint64_t round, const std::stop_token& stop) {
        std::unique_lock lock(_lock);
        // True means that a newer round has begun. False means that the delay is over or a stop
        // was requested, hence the second look at the token below.
        if (_changed.wait_for(lock, stop, _delay, [&] { return _round != round; })) return false;
        _isArmed = false;
        return !stop.stop_requested();
    }

    SystemExecutor& _executor;
    const std::chrono::milliseconds _delay;
    const std::function<void()> _action;
    mutable std::mutex _lock;
    std::condition_variable_any _changed;
    std::uint64_t _round = 0;
    bool _isArmed = false;
};

std::shared_ptr<TimerTask> SystemExecutor::CreateTimer(std::int64_t delayMs, std::function<void()> action) {
    if (delayMs < 1 || !std::in_range<std::int32_t>(delayMs)) throw ArgumentOutOfRangeException("delayMs");
    return std::make_shared<SystemTimerTask>(*this, std::chrono::milliseconds(delayMs), std::move(action));
}

void SystemExecutor::StartThread(std::function<void(std::stop_token)> work) {
    const std::lock_guard lock(_lock);
    // Removing a worker joins its thread. Setting IsDone is the last thing the thread's function
    // does, so the join under the lock is short.
    _workers.remove_if([](const Worker& worker) { return worker.IsDone.load(); });
    // The thread keeps this reference. List elements stay where they are when others come and go,
    // and when JoinThreads swaps the list.
    Worker& worker = _workers.emplace_back();
    worker.Thread = std::jthread([&worker, work = std::move(work)](std::stop_token stop) mutable {
        // What the work holds goes before anybody, with the lock in hand, waits for this thread.
        std::exchange(work, nullptr)(stop);
        worker.IsDone = true;
    });
}

void SystemExecutor::JoinThreads() {
    // Those that are waited for may start others.
    for (;;) {
        std::list<Worker> workers;
        {
            const std::lock_guard lock(_lock);
            workers.swap(_workers);
        }
        if (workers.empty()) return;
        // All are asked to stop before the first is joined, so their waits end together. The
        // joining happens when the local list is destroyed, with the lock released.
        for (Worker& worker : workers)
            worker.Thread.request_stop();
    }
}

}  // namespace Talvera
