/*
 * Serves the subscribers that hear messages of all types; the header's templates serve the
 * handlers of one type and call in here.
 */
#include "game/services/app-core/events/EventBus.h"

#include <algorithm>

#include "data/logging/HvLogger.h"
#include "support/pools/ListPool.h"

namespace Havrel {

void EventBus::Subscribe(Ref<IEventBusSubscriber> subscriber) {
    // Dead refs are cleared here, as their owners needn't unsubscribe.
    std::erase_if(_subscribers, [](const auto& other) { return !other; });
    _subscribers.push_back(std::move(subscriber));
}

void EventBus::Unsubscribe(const Ref<IEventBusSubscriber>& subscriber) {
    const auto first = std::ranges::find(_subscribers, subscriber);
    // Removes one entry, so a double subscription needs two calls.
    if (first != _subscribers.end()) _subscribers.erase(first);
}

bool EventBus::IsSubscribed(const Ref<IEventBusSubscriber>& subscriber) const {
    return std::ranges::find(_subscribers, subscriber) != _subscribers.end();
}

// Must be called inside a catch block, where std::current_exception is set.
void EventBus::ReportFailedHandler() { HvLogger::LogException(std::current_exception()); }

void EventBus::TellSubscribers(const IEventBusSubscriber::Message& message) {
    // Walks a copy, so a handler may subscribe or unsubscribe during the round; the change counts
    // from the next message.
    for (const auto& subscriber : ListPool<Ref<IEventBusSubscriber>>::GetCopy(_subscribers)) {
        try {
            if (subscriber) subscriber->HandleEvent(message);
        } catch (const std::exception& error) {
            HvLogger::LogError(error.what());
        }
    }
}

}  // namespace Havrel
