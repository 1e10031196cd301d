#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

#include "core/events/Event.h"

namespace Ovrin {

/// An event for each type of message, made when it is first asked for. For one thread.
class EventsByType {
public:
    template <class Message>
    Event<Message>& Of() {
        auto& event = _events[typeid(Message)];
        if (!event) event = std::make_shared<Event<Message>>();
        return *static_cast<Event<Message>*>(event.get());
    }

    /// Tells the handlers of exactly this type.
    template <class Message>
    void Raise(const Message& message) const {
        const auto found = _events.find(typeid(Message));
        if (found != _events.end()) (*static_cast<const Event<Message>*>(found->second.get()))(message);
    }

private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> _events;
};

}  // namespace Ovrin
