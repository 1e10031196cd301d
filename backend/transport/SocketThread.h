#pragma once

#include <memory>
#include <mutex>
#include <thread>

#include "core/events/Event.h"
#include "core/tasks/SynchronizationContext.h"

namespace asio {
class io_context;
}

namespace OvrinNet {

/// The thread that waits on all sockets. A coroutine moves there with `co_await *thread`, and stays. Whoever
/// may still post to it holds it, so it can outlast its `ConnectionManager`.
class SocketThread final : public SynchronizationContext {
public:
    SocketThread();
    ~SocketThread() override;

    /// Once the thread has stopped, calls run on the thread that posts them, one at a time.
    void Post(std::function<void()> callback) override;
    void Send(const std::function<void()>& callback) override;
    bool IsSingleThreaded() const noexcept override { return true; }

    /// Has all sockets closed, and waits for the thread.
    void Stop();

    // For the thread itself.
    asio::io_context& Io() const noexcept { return *_io; }
    bool IsStopping() const noexcept { return _isStopping; }
    Event<> Stopping;

private:
    void RunHere(const std::function<void()>& work);

    const std::unique_ptr<asio::io_context> _io;
    std::shared_ptr<void> _keepRunning;
    bool _isStopping = false;
    std::recursive_mutex _lock;
    bool _hasStopped = false;
    std::thread _thread;
};

}  // namespace OvrinNet
