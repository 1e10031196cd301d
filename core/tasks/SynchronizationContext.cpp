/*
 * Keeps the current context of each thread, and lets other threads hand calls to the one that owns
 * a queue. `Post` appends under the lock, `Execute` takes the whole batch on the owning thread and
 * runs it in order, and `Send` posts and blocks until its call has run.
 */
#include "core/tasks/SynchronizationContext.h"

#include "core/errors/Errors.h"

namespace Ovrin {

namespace {
thread_local SynchronizationContext* current = nullptr;
}

SynchronizationContext* SynchronizationContext::Current() noexcept { return current; }

void SynchronizationContext::SetCurrent(SynchronizationContext* context) noexcept { current = context; }

void QueuedSynchronizationContext::Post(std::function<void()> callback) {
    ThrowIfNull(callback, "callback");
    const std::lock_guard lock(_lock);
    _queue.push_back(std::move(callback));
}

void QueuedSynchronizationContext::Send(const std::function<void()>& callback) {
    ThrowIfNull(callback, "callback");
    // Queued from its own thread, the call would wait for an `Execute` that can't come while this
    // thread blocks.
    if (std::this_thread::get_id() == _thread) return callback();

    std::mutex lock;
    std::condition_variable ran;
    bool done = false;
    std::exception_ptr failure;
    Post([&] {
        try {
            callback();
        } catch (...) {
            failure = std::current_exception();
        }
        // Notified under the lock: the sender's frame, and `ran` with it, goes as soon as it sees `done`.
        const std::lock_guard guard(lock);
        done = true;
        ran.notify_one();
    });
    std::unique_lock guard(lock);
    ran.wait(guard, [&] { return done; });
    if (failure) std::rethrow_exception(failure);
}

bool QueuedSynchronizationContext::Execute() {
    if (std::this_thread::get_id() != _thread) {
        throw InvalidOperationException("Can only be called from the main thread.");
    }
    {
        const std::lock_guard lock(_lock);
        // `_buffer` was cleared after the last run, so the queue starts over empty; the callbacks
        // run without the lock and may post again.
        std::swap(_queue, _buffer);
    }
    const bool hadCalls = !_buffer.empty();
    for (auto& callback : _buffer) {
        try {
            callback();
        } catch (...) {
            OnFailure(std::current_exception());
        }
    }
    _buffer.clear();
    return hadCalls;
}

}  // namespace Ovrin
