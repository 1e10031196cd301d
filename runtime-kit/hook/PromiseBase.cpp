/*
 * Takes a running promise to its failed or cancelled end and keeps it polled until then. Fail and
 * Cancel take their callbacks out first, then go through Complete to FinalizeProcessing, which
 * marks the promise done, clears both lists and stops the polling. Only after that do the
 * callbacks run.
 */
#include "runtime-kit/hook/PromiseBase.h"

#include <fmt/core.h>

#include "runtime-kit/hook/RuntimeHook.h"

namespace Brannoc {

void PromiseBase::Fail(std::string reason, const std::source_location& where) {
    Fail(std::move(reason), fmt::format("{}, line {}", where.function_name(), where.line()));
}

void PromiseBase::Fail(std::string reason, std::string stack) {
    if (_isDone) return;
    // Holds the promise through the callbacks, one of which may drop the last other owner while
    // _failReason is still being read.
    const auto self = shared_from_this();
    _failReason = std::move(reason);
    _failStack = std::move(stack);
    auto callbacks = std::exchange(_onFailed, {});
    Complete(State::Failed);
    callbacks.Invoke(_failReason);
}

void PromiseBase::Cancel() {
    if (_isDone) return;
    const auto self = shared_from_this();
    auto callbacks = std::exchange(_onCancelled, {});
    Complete(State::Cancelled);
    callbacks.Invoke();
}

// After a different outcome the handler is dropped without a call.
void PromiseBase::AddFailed(Handler<std::string> handler) {
    if (_state == State::Failed) {
        handler(_failReason);
    } else if (!_isDone) {
        _onFailed += std::move(handler);
    }
}

void PromiseBase::AddCancelled(Handler<> handler) {
    if (_state == State::Cancelled) {
        handler();
    } else if (!_isDone) {
        _onCancelled += std::move(handler);
    }
}

void PromiseBase::StartPolling() {
    _isPolling = true;
    RuntimeHook::OnUpdate += BindAndHold<&PromiseBase::Poll>(shared_from_this());
}

void PromiseBase::Complete(State state) {
    _state = state;
    FinalizeProcessing();
}

void PromiseBase::FinalizeProcessing() {
    _isDone = true;
    _onFailed = {};
    _onCancelled = {};
    if (std::exchange(_isPolling, false)) RuntimeHook::OnUpdate -= Bind<&PromiseBase::Poll>(this);
}

}  // namespace Brannoc
