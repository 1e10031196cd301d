#pragma once

#include <list>
#include <mutex>
#include <thread>

#include "sdk/futures/IExecutor.h"

namespace Talvera {

/// The base of the executors for use without the engine: each delay is waited out by a thread of its own.
class SystemExecutor : public IExecutor {
public:
    /// A delay below 1 or beyond the 32-bit range is an `ArgumentOutOfRangeException`.
    std::shared_ptr<TimerTask> CreateTimer(std::int64_t delayMs, std::function<void()> action) final;

protected:
    void StartThread(std::function<void(std::stop_token)> work);
    /// Gives up the timers and waits for all else. For the destructor of the class that has `Queue`.
    void JoinThreads();

private:
    class SystemTimerTask;

    struct Worker {
        std::atomic<bool> IsDone = false;
        std::jthread Thread;
    };

    std::mutex _lock;
    std::list<Worker> _workers;
};

/// Runs work at once, on the thread that asks for it.
class SynchronousExecutor final : public SystemExecutor {
public:
    ~SynchronousExecutor() override { JoinThreads(); }

    void Queue(std::function<void()> work) override { work(); }
};

/// Runs each piece of work on a new thread.
class ThreadExecutor final : public SystemExecutor {
public:
    ~ThreadExecutor() override { JoinThreads(); }

    void Queue(std::function<void()> work) override {
        StartThread([work = std::move(work)](std::stop_token) { work(); });
    }
};

}  // namespace Talvera
