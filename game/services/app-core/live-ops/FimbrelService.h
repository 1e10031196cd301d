#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "game/services/app-core/live-ops/ActiveEventFetcher.h"

namespace Havrel {

class ServerDispatcher;

/// The live events that the server has scheduled, from twelve weeks ago to a week ahead. A game that stays
/// open fetches them anew each day.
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

    /// Builds something of the events now, and anew whenever one has begun or ended or they have been
    /// fetched.
    void Follow(Handler<> build) {
        build();
        _changed += std::move(build);
    }

private:
    /// Takes the valid ones in place of those so far.
    void CacheEvents(const ActiveEventFetcher::Events& fetched);
    void Update();

    const Ref<ServerDispatcher> _dispatcher;
    std::vector<std::shared_ptr<const HvFimbrelEvent>> _events;
    /// Those that what follows them was built of.
    std::vector<std::shared_ptr<const HvFimbrelEvent>> _present;
    Event<> _changed;
    /// None before the first time, and while they are being fetched.
    std::optional<std::int64_t> _fetchedAt;
    std::int64_t _pause = 0;
};

}  // namespace Havrel
