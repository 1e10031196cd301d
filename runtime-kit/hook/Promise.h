#pragma once

#include <type_traits>
#include <utility>
#include <variant>

#include "runtime-kit/hook/PromiseBase.h"

namespace Brannoc {

/// The result of work that goes on while frames pass, on the main thread:
///
///     LoadScene(name)->AddFulfilled(Bind<&Lobby::Open>(this))->AddFailed(Bind<&Lobby::Report>(this));
///
/// A callback for an outcome that has come about already runs at once. It may drop the promise: what the
/// calls return keeps it for the next one.
template <class TPayload = void>
class Promise : public PromiseBase {
    static constexpr bool HasPayload = !std::is_void_v<TPayload>;

public:
    using PayloadType = std::conditional_t<HasPayload, TPayload, std::monostate>;
    using FulfilledHandler = std::conditional_t<HasPayload, Handler<TPayload>, Handler<>>;

    /// Empty unless fulfilled, and sometimes then as well.
    const PayloadType& Payload() const noexcept { return _payload; }

    void Fulfill(PayloadType payload = {}) {
        if (IsDone()) return;
        const auto self = shared_from_this();
        _payload = std::move(payload);
        SetProgress(1);
        auto callbacks = std::exchange(_onFulfilled, {});
        Complete(State::Fulfilled);
        if constexpr (HasPayload) {
            callbacks.Invoke(_payload);
        } else {
            callbacks.Invoke();
        }
    }

    std::shared_ptr<Promise> AddFulfilled(FulfilledHandler handler) {
        auto self = Self();
        if (CurrentState() != State::Fulfilled) {
            if (!IsDone()) _onFulfilled += std::move(handler);
        } else if constexpr (HasPayload) {
            handler(_payload);
        } else {
            handler();
        }
        return self;
    }
    std::shared_ptr<Promise> AddFailed(Handler<std::string> handler) {
        auto self = Self();
        PromiseBase::AddFailed(std::move(handler));
        return self;
    }
    std::shared_ptr<Promise> AddCancelled(Handler<> handler) {
        auto self = Self();
        PromiseBase::AddCancelled(std::move(handler));
        return self;
    }

    std::shared_ptr<Promise> RemoveFulfilled(const FulfilledHandler& handler) {
        auto self = Self();
        _onFulfilled -= handler;
        return self;
    }
    std::shared_ptr<Promise> RemoveFailed(const Handler<std::string>& handler) {
        auto self = Self();
        PromiseBase::RemoveFailed(handler);
        return self;
    }
    std::shared_ptr<Promise> RemoveCancelled(const Handler<>& handler) {
        auto self = Self();
        PromiseBase::RemoveCancelled(handler);
        return self;
    }

protected:
    void FinalizeProcessing() override {
        _onFulfilled = {};
        PromiseBase::FinalizeProcessing();
    }

private:
    std::shared_ptr<Promise> Self() { return std::static_pointer_cast<Promise>(shared_from_this()); }

    PayloadType _payload{};
    std::conditional_t<HasPayload, HookEvent<TPayload>, HookEvent<>> _onFulfilled;
};

}  // namespace Brannoc
