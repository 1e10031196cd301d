#pragma once

#include <atomic>
#include <cstdint>
#include <utility>

#include "core/Namespaces.h"

namespace Ovrin {

class Trackable;

/// Knows whether one object still lives, without keeping it alive.
class LifeRef {
public:
    LifeRef() noexcept = default;
    explicit LifeRef(const Trackable& object);
    LifeRef(const LifeRef& other) noexcept;
    LifeRef(LifeRef&& other) noexcept : _token(std::exchange(other._token, nullptr)) {}
    LifeRef& operator=(LifeRef other) noexcept {
        std::swap(_token, other._token);
        return *this;
    }
    ~LifeRef();

    bool IsAlive() const noexcept;

    /// Both know of the same object, or of none.
    friend bool operator==(const LifeRef&, const LifeRef&) noexcept = default;

private:
    friend class Trackable;
    struct Token {
        std::atomic<std::uint32_t> References{1};
        std::atomic<bool> Alive{true};
    };
    static void Release(Token* token) noexcept;

    Token* _token = nullptr;
};

/// Base of every object that others refer to or hang handlers on without owning it.
class Trackable {
public:
    virtual ~Trackable();

protected:
    Trackable() noexcept = default;
    // Who referred to the original doesn't refer to its copy.
    Trackable(const Trackable&) noexcept {}
    Trackable& operator=(const Trackable&) noexcept { return *this; }

    /// From here on the object counts as gone, though its memory may live on for a while.
    void EndLife();

private:
    friend class LifeRef;
    /// The same for the object's owner, who frees it later.
    friend void EndLifeOf(Trackable& object) { object.EndLife(); }
    mutable std::atomic<LifeRef::Token*> _token{nullptr};
};

}  // namespace Ovrin
