/*
 * Runs an asio loop on a thread of its own and hands it callbacks from elsewhere. `Post` queues
 * them, `Send` also waits for the result, and `Stop` raises `Stopping`, joins the thread and runs
 * the leftovers.
 */
#include "backend/transport/SocketThread.h"

#include <asio/executor_work_guard.hpp>
#include <asio/io_context.hpp>
#include <asio/post.hpp>
#include <future>
#include <pthread.h>

namespace OvrinNet {

SocketThread::SocketThread()
    : _io(std::make_unique<asio::io_context>()),
      _keepRunning(
          std::make_shared<asio::executor_work_guard<asio::io_context::executor_type>>(_io->get_executor())),
      _thread([this] {
          pthread_setname_np(pthread_self(), "SocketManager");
          RunHere([this] { _io->run(); });
      }) {}

SocketThread::~SocketThread() { Stop(); }

void SocketThread::Post(std::function<void()> callback) {
    const std::lock_guard lock(_lock);
    // A callback run here may post again while `_lock` is held, so the lock has to be recursive.
    if (_hasStopped) return RunHere(callback);
    asio::post(*_io, std::move(callback));
}

void SocketThread::Send(const std::function<void()>& callback) {
    // Waiting for its own thread would never end.
    if (Current() == this) return callback();
    const auto call = std::make_shared<std::packaged_task<void()>>(callback);
    auto done = call->get_future();
    Post([call] { (*call)(); });
    done.get();
}

void SocketThread::Stop() {
    if (!_thread.joinable()) return;
    Post([this] {
        _isStopping = true;
        Stopping();
        // Without this guard `run()` returns once the handlers still pending are done.
        _keepRunning.reset();
    });
    _thread.join();

    // What was posted while the thread was ending.
    const std::lock_guard lock(_lock);
    _hasStopped = true;
    // Having run out of work, the context would refuse to poll without this.
    _io->restart();
    RunHere([this] { _io->poll(); });
}

void SocketThread::RunHere(const std::function<void()>& work) {
    SynchronizationContext* const before = Current();
    SetCurrent(this);
    work();
    SetCurrent(before);
}

}  // namespace OvrinNet
