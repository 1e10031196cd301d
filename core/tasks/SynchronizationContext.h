#pragma once

#include <condition_variable>
#include <exception>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

#include "core/life/MemberCoroutine.h"

namespace Ovrin {

/// Somewhere that work can be sent to: the main thread, for one. Contexts live as long as the program, or at
/// least until everything that was awaited on them has gone on. `co_await context` continues there.
class SynchronizationContext {
public:
    virtual ~SynchronizationContext() = default;

    /// Queues the call and returns at once.
    virtual void Post(std::function<void()> callback) = 0;

    /// Runs the call there and returns when it has run. Its failure reaches the caller.
    virtual void Send(const std::function<void()>& callback) = 0;

    /// Whether everything sent here runs on one thread.
    virtual bool IsSingleThreaded() const noexcept { return false; }

    /// The context that the calling thread works for, or none.
    static SynchronizationContext* Current() noexcept;
    static void SetCurrent(SynchronizationContext* context) noexcept;

    static bool IsSingleThreaded(const SynchronizationContext* context) noexcept {
        return context && context->IsSingleThreaded();
    }
};

struct ContextAwaiter {
    explicit ContextAwaiter(SynchronizationContext& context) noexcept : Context(context) {}

    bool await_ready() const noexcept { return SynchronizationContext::Current() == &Context; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> caller) const {
        Context.Post(Resumption(caller));
    }
    void await_resume() const noexcept {}

    SynchronizationContext& Context;
};

inline ContextAwaiter operator co_await(SynchronizationContext& context) noexcept {
    return ContextAwaiter(context);
}

/// Keeps what it is sent until the thread that owns it calls `Execute`.
class QueuedSynchronizationContext : public SynchronizationContext {
public:
    explicit QueuedSynchronizationContext(std::thread::id owner = std::this_thread::get_id()) noexcept
        : _thread(owner) {}

    void Post(std::function<void()> callback) override;
    void Send(const std::function<void()>& callback) override;
    bool IsSingleThreaded() const noexcept override { return true; }

    /// Runs the calls that were queued before now, and tells whether there were any. Calls queued meanwhile
    /// wait for the next time.
    bool Execute();

protected:
    /// Told of each posted call that failed. Senders get their failure themselves.
    virtual void OnFailure(std::exception_ptr) noexcept {}

private:
    const std::thread::id _thread;
    std::mutex _lock;
    std::vector<std::function<void()>> _queue;
    std::vector<std::function<void()>> _buffer;
};

}  // namespace Ovrin
