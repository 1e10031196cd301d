#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "core/events/EventsByType.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "game/services/app-core/live-ops/ActiveEventFetcher.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ServerDispatcher;

/// The live events that the server has scheduled, from twelve weeks ago to a week ahead.
class FimbrelService final : public Trackable {
public:
    explicit FimbrelService(Ref<ServerDispatcher> dispatcher);

    /// Fetches them anew. When that fails, those that are here stay.
    Task<> GetEventsAndCache();

    /// In the server's order.
    template <std::derived_from<HvFimbrelEvent> T>
    std::vector<std::shared_ptr<const T>> GetEvents(Temporality temporality) const {
        std::vector<std::shared_ptr<const T>> found;
        for (const auto& event : _events) {
            const T* const typed = dynamic_cast<const T*>(event.get());
            if (typed && typed->IsInThe(temporality)) found.emplace_back(event, typed);
        }
        return found;
    }

    /// Raised within five minutes of an event's planned end, before it is dropped. Raids never expire. To add
    /// a listener again changes nothing, and listeners outlast a fetch.
    template <std::derived_from<HvFimbrelEvent> T>
    void RegisterEventExpireListener(std::type_identity_t<Handler<T>> callback) {
        UnregisterEventExpireListener<T>(callback);
        _listeners.Of<T>() += std::move(callback);
        _expiries.TryAdd(typeid(T), [](const EventsByType& listeners, const HvFimbrelEvent& event) {
            if (const T* const typed = dynamic_cast<const T*>(&event)) listeners.Raise(*typed);
        });
    }
    template <std::derived_from<HvFimbrelEvent> T>
    void UnregisterEventExpireListener(const std::type_identity_t<Handler<T>>& callback) {
        _listeners.Of<T>() -= callback;
    }

private:
    using Expiry = void (*)(const EventsByType& listeners, const HvFimbrelEvent& event);

    /// Takes the valid ones in place of those so far.
    void CacheEvents(const ActiveEventFetcher::Events& fetched);
    void Update();
    void DropExpired();

    const Ref<ServerDispatcher> _dispatcher;
    std::vector<std::shared_ptr<const HvFimbrelEvent>> _events;
    EventsByType _listeners;
    OrderedDictionary<std::type_index, Expiry> _expiries;
    std::optional<double> _nextExpiryCheck;
};

}  // namespace Havrel
