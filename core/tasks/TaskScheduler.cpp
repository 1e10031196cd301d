#include "core/tasks/TaskScheduler.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "core/tasks/SynchronizationContext.h"
#include "core/tasks/Task.h"

namespace Ovrin {

namespace {

/// Also the context of its threads: what was awaited on one of them goes on on one of them.
class ThreadPool final : public TaskScheduler, public SynchronizationContext {
public:
    ThreadPool() {
        // At least a few, so that work that blocks on a small machine leaves room for work that ends the
        // wait.
        const unsigned count = std::max(4u, std::thread::hardware_concurrency());
        for (unsigned i = 0; i < count; ++i)
            std::thread([this] { Work(); }).detach();
    }

    void Queue(std::function<void()> work) override {
        {
            const std::lock_guard lock(_lock);
            _queue.push_back(std::move(work));
        }
        _filled.notify_one();
    }

    void Post(std::function<void()> callback) override { Queue(std::move(callback)); }
    void Send(const std::function<void()>& callback) override {
        if (Current() == this) return callback();
        RunOnPool(callback).Wait();
    }

private:
    [[noreturn]] void Work() {
        SetCurrent(this);
        while (true) {
            std::unique_lock lock(_lock);
            _filled.wait(lock, [this] { return !_queue.empty(); });
            const auto work = std::move(_queue.front());
            _queue.pop_front();
            lock.unlock();
            work();
        }
    }

    std::mutex _lock;
    std::condition_variable _filled;
    std::deque<std::function<void()>> _queue;
};

}  // namespace

TaskScheduler& TaskScheduler::Default() {
    // Never destroyed: its threads may still be at work when the program ends.
    static auto* const pool = new ThreadPool;
    return *pool;
}

void ContextScheduler::Queue(std::function<void()> work) { _context.Post(std::move(work)); }

}  // namespace Ovrin
