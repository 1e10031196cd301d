#pragma once

#include <functional>
#include <memory>

#include "core/Namespaces.h"

namespace Ovrin {

class CancellationState;

/// Takes its callback off the token when it goes.
class [[nodiscard]] CancellationRegistration {
public:
    CancellationRegistration() noexcept = default;
    CancellationRegistration(std::shared_ptr<CancellationState> state, std::size_t id) noexcept
        : _state(std::move(state)), _id(id) {}
    CancellationRegistration(CancellationRegistration&& other) noexcept = default;
    CancellationRegistration& operator=(CancellationRegistration&& other) noexcept;
    ~CancellationRegistration();

private:
    void Release() noexcept;

    std::shared_ptr<CancellationState> _state;
    std::size_t _id = 0;
};

/// Tells work that it is no longer wanted. A token without a source is never cancelled.
class CancellationToken {
public:
    CancellationToken() noexcept = default;

    bool IsCancellationRequested() const noexcept;
    void ThrowIfCancellationRequested() const;

    /// Calls back once, on the thread that cancels; at once when that has happened already.
    CancellationRegistration Register(std::function<void()> callback) const;

private:
    friend class CancellationTokenSource;
    explicit CancellationToken(std::shared_ptr<CancellationState> state) noexcept
        : _state(std::move(state)) {}

    std::shared_ptr<CancellationState> _state;
};

class CancellationTokenSource {
public:
    CancellationTokenSource();

    CancellationToken Token() const noexcept { return CancellationToken(_state); }
    void Cancel();

private:
    std::shared_ptr<CancellationState> _state;
};

}  // namespace Ovrin
