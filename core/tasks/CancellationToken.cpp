/*
 * Carries a cancellation from a source to the callbacks registered on its tokens, through a state
 * that they all share. Registering stores a callback there under an id, and the registration takes
 * it off by that id when it goes. The lock guards the state but is let go while a callback runs,
 * so a callback may itself register or release.
 */
#include "core/tasks/CancellationToken.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"

namespace Ovrin {

class CancellationState {
public:
    bool IsCanceled() const {
        const std::lock_guard lock(_lock);
        return _canceled;
    }

    /// 0 when it was cancelled before: the caller then keeps the callback, and calls back itself.
    std::size_t Add(std::function<void()>& callback) {
        const std::lock_guard lock(_lock);
        if (_canceled) return 0;
        // Ids count from 1, which leaves 0 free to mean refused here and no callback running in
        // `_running`.
        _callbacks.push_back({++_lastId, std::move(callback)});
        return _lastId;
    }

    /// Once this returns, the callback neither runs nor will run, unless it is the callback itself that asks.
    void Remove(std::size_t id) {
        Callback removed;  // freed outside the lock: it may own other registrations
        std::unique_lock lock(_lock);
        if (const auto found = std::ranges::find(_callbacks, id, &Callback::Id); found != _callbacks.end()) {
            removed = std::move(*found);
            _callbacks.erase(found);
            return;
        }
        // Not in the list, so it has run or is running now. Another thread waits for the running
        // one to finish; the cancelling thread would wait for itself.
        if (_canceler != std::this_thread::get_id()) _ran.wait(lock, [&] { return _running != id; });
    }

    void Cancel() {
        std::unique_lock lock(_lock);
        // Later calls return at once, even while the first is still running callbacks.
        if (std::exchange(_canceled, true)) return;
        _canceler = std::this_thread::get_id();
        std::exception_ptr failure;
        while (!_callbacks.empty()) {
            // Taken from the back, so the latest registered runs first: ids 1, 2, 3 run as 3, 2,
            // 1.
            Callback callback = std::move(_callbacks.back());
            _callbacks.pop_back();
            _running = callback.Id;
            lock.unlock();
            try {
                callback.Call();
            } catch (...) {
                if (!failure) failure = std::current_exception();
            }
            // `_running` still holds the id, so a `Remove` on another thread also waits until the
            // captures are freed.
            callback.Call = nullptr;  // likewise
            lock.lock();
            _running = 0;
            _ran.notify_all();
        }
        lock.unlock();
        if (failure) std::rethrow_exception(failure);
    }

private:
    struct Callback {
        std::size_t Id = 0;
        std::function<void()> Call;
    };

    mutable std::mutex _lock;
    std::condition_variable _ran;
    std::vector<Callback> _callbacks;
    std::size_t _lastId = 0;
    std::size_t _running = 0;
    std::thread::id _canceler;
    bool _canceled = false;
};

CancellationRegistration& CancellationRegistration::operator=(CancellationRegistration&& other) noexcept {
    if (this != &other) {
        Release();
        _state = std::move(other._state);
        _id = other._id;
    }
    return *this;
}

CancellationRegistration::~CancellationRegistration() { Release(); }

void CancellationRegistration::Release() noexcept {
    if (_state) _state->Remove(_id);
    _state.reset();
}

bool CancellationToken::IsCancellationRequested() const noexcept { return _state && _state->IsCanceled(); }

void CancellationToken::ThrowIfCancellationRequested() const {
    if (IsCancellationRequested()) throw OperationCanceledException();
}

CancellationRegistration CancellationToken::Register(std::function<void()> callback) const {
    if (!_state) return {};
    if (const std::size_t id = _state->Add(callback)) return {_state, id};
    // `Add` moves the callback only when it takes it, so it is still whole here; what it throws
    // goes to the caller.
    callback();
    return {};
}

CancellationTokenSource::CancellationTokenSource() : _state(std::make_shared<CancellationState>()) {}

void CancellationTokenSource::Cancel() {
    const auto state = _state;  // a callback may drop the source and all others who hold it
    state->Cancel();
}

}  // namespace Ovrin
