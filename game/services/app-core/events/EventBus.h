#pragma once

#include <vector>

#include "core/events/EventsByType.h"
#include "core/life/Ref.h"

namespace Havrel {

/// Hears every message of the bus, after the handlers of the message's own type.
class IEventBusSubscriber {
public:
    /// A message of any type, which lasts for the call.
    class Message {
    public:
        template <class T>
        explicit Message(const T& message) noexcept : _type(typeid(T)), _address(&message) {}

        /// Null for a message of another type.
        template <class T>
        const T* As() const noexcept {
            return _type == typeid(T) ? static_cast<const T*>(_address) : nullptr;
        }

    private:
        const std::type_info& _type;
        const void* _address;
    };

    virtual ~IEventBusSubscriber() = default;
    virtual void HandleEvent(const Message& message) = 0;
};

/// Where screens and services tell each other what has happened, in messages that are plain structs.
///
///     bus->Subscribe<SectorUnlockedEvent>(Bind<&MapView::OnSectorUnlocked>(this));
///     bus->Publish(SectorUnlockedEvent{index});
///
/// All who listen are called at once. What they throw is logged and never reaches the publisher. Who is gone
/// is skipped, and needn't unsubscribe.
class EventBus final : public Trackable {
public:
    template <class T>
    void Publish(const T& message) {
        try {
            _handlers.Raise(message);
        } catch (...) {
            ReportFailedHandler();
        }
        if (!_subscribers.empty()) TellSubscribers(IEventBusSubscriber::Message(message));
    }

    template <class T>
    void Subscribe(std::type_identity_t<Handler<T>> handler) {
        _handlers.Of<T>() += std::move(handler);
    }
    template <class T>
    void Unsubscribe(const std::type_identity_t<Handler<T>>& handler) {
        _handlers.Of<T>() -= handler;
    }

    void Subscribe(Ref<IEventBusSubscriber> subscriber);
    void Unsubscribe(const Ref<IEventBusSubscriber>& subscriber);
    bool IsSubscribed(const Ref<IEventBusSubscriber>& subscriber) const;

private:
    static void ReportFailedHandler();
    void TellSubscribers(const IEventBusSubscriber::Message& message);

    EventsByType _handlers;
    std::vector<Ref<IEventBusSubscriber>> _subscribers;
};

}  // namespace Havrel
