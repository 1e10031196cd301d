#pragma once

#include "sdk/events/Envelope.h"

namespace Talvera {

template <class T>
concept EnvelopedEvent = std::derived_from<T, Events::Envelope>;

/// One that a game may send.
template <class T>
concept GameEvent = EnvelopedEvent<T> && !T::IsInternal;

/// What observers see of an event once it is stored. It lasts only for the time of their call.
struct SentEvent {
    /// The event if it is of this kind, or null.
    template <EnvelopedEvent T>
    const T* As() const noexcept {
        return &Schema == &T::Schema ? static_cast<const T*>(&Envelope) : nullptr;
    }

    const Events::RecordSchema& Schema;
    const Events::Envelope& Envelope;
    std::span<const std::byte> Bytes;
};

}  // namespace Talvera
