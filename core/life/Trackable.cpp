#include "core/life/Trackable.h"

namespace Ovrin {

LifeRef::LifeRef(const Trackable& object) {
    Token* token = object._token.load(std::memory_order_acquire);
    if (!token) {
        // Most objects are never referred to: the token is made for the first who asks.
        auto* created = new Token;
        if (object._token.compare_exchange_strong(token, created, std::memory_order_acq_rel)) {
            token = created;
        } else {
            delete created;
        }
    }
    token->References.fetch_add(1, std::memory_order_relaxed);
    _token = token;
}

LifeRef::LifeRef(const LifeRef& other) noexcept : _token(other._token) {
    if (_token) _token->References.fetch_add(1, std::memory_order_relaxed);
}

LifeRef::~LifeRef() { Release(_token); }

bool LifeRef::IsAlive() const noexcept { return _token && _token->Alive.load(std::memory_order_acquire); }

void LifeRef::Release(Token* token) noexcept {
    if (token && token->References.fetch_sub(1, std::memory_order_acq_rel) == 1) delete token;
}

Trackable::~Trackable() {
    LifeRef::Token* token = _token.load(std::memory_order_acquire);
    if (token) token->Alive.store(false, std::memory_order_release);
    LifeRef::Release(token);
}

void Trackable::EndLife() {
    // Makes the token if there is none: whoever refers to the object from now on must find it gone as well.
    const LifeRef self(*this);
    self._token->Alive.store(false, std::memory_order_release);
}

}  // namespace Ovrin
