#pragma once

#include <memory>
#include <source_location>
#include <string>

#include "core/errors/Errors.h"
#include "core/routines/Routine.h"
#include "runtime-kit/hook/HookEvent.h"

namespace Brannoc {

class PromiseException : public Exception {
public:
    using Exception::Exception;
};

/// What all promises have in common. A promise ends once: fulfilled, failed or cancelled; later attempts are
/// ignored. It then calls who registered for that outcome. A routine waits for a promise by yielding it.
/// Owned by `std::shared_ptr`, main thread only.
class PromiseBase : public Trackable, public WaitObject, public std::enable_shared_from_this<PromiseBase> {
public:
    enum class State { Running = 0, Fulfilled = 1, Failed = 2, Cancelled = 3 };

    State CurrentState() const noexcept { return _state; }
    bool IsDone() const noexcept { return _isDone; }
    bool KeepWaiting() final { return !_isDone; }

    /// From 0 to 1.
    float Progress() const noexcept { return _progress; }

    /// Why it failed, and where.
    const std::string& FailReason() const noexcept { return _failReason; }
    const std::string& FailStack() const noexcept { return _failStack; }

    void Fail(std::string reason, const std::source_location& where = std::source_location::current());
    void Cancel();

protected:
    PromiseBase() = default;

    void SetProgress(float progress) noexcept { _progress = progress; }
    void Fail(std::string reason, std::string stack);

    void AddFailed(Handler<std::string> handler);
    void AddCancelled(Handler<> handler);
    void RemoveFailed(const Handler<std::string>& handler) { _onFailed -= handler; }
    void RemoveCancelled(const Handler<>& handler) { _onCancelled -= handler; }

    /// Has `Poll` called every frame until the promise is done, which lives at least that long.
    void StartPolling();
    virtual void Poll() {}

    void Complete(State state);

    /// Lets go of all that only a running promise needs.
    virtual void FinalizeProcessing();

private:
    State _state = State::Running;
    bool _isDone = false;
    bool _isPolling = false;
    float _progress = 0;
    std::string _failReason;
    std::string _failStack;
    HookEvent<std::string> _onFailed;
    HookEvent<> _onCancelled;
};

}  // namespace Brannoc
