#pragma once

#include <algorithm>
#include <cstddef>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

#include "core/events/Handler.h"

namespace Ovrin {

/// Calls its handlers in the order they were added. Raising walks the list as it stood at that moment, so
/// handlers may come and go while it is raised, from any thread.
template <class... Args>
class Event {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    void operator+=(Handler<Args...> handler) {
        if (!handler) return;
        Change([&](Handlers& handlers) { handlers.push_back(std::move(handler)); });
    }

    /// Takes off the latest equal handler.
    void operator-=(const Handler<Args...>& handler) {
        Change([&](Handlers& handlers) {
            const auto latest = std::find(handlers.rbegin(), handlers.rend(), handler);
            if (latest != handlers.rend()) handlers.erase(std::prev(latest.base()));
        });
    }

    void operator()(const Args&... args) const {
        const auto handlers = Snapshot();
        if (!handlers) return;
        for (const auto& handler : *handlers)
            handler(args...);
    }

    void Clear() {
        std::shared_ptr<const Handlers> cleared;  // freed outside the lock: a callable may own anything
        const std::lock_guard lock(_lock);
        cleared.swap(_handlers);
    }

    std::size_t Count() const {
        const auto handlers = Snapshot();
        return handlers
                   ? static_cast<std::size_t>(std::ranges::count_if(*handlers, &Handler<Args...>::CanRun))
                   : 0;
    }

private:
    using Handlers = std::vector<Handler<Args...>>;

    std::shared_ptr<const Handlers> Snapshot() const {
        const std::lock_guard lock(_lock);
        return _handlers;
    }

    template <class Edit>
    void Change(Edit edit) {
        std::shared_ptr<const Handlers> replaced;  // likewise
        const std::lock_guard lock(_lock);
        auto handlers = std::make_shared<Handlers>();
        if (_handlers)
            std::ranges::copy_if(*_handlers, std::back_inserter(*handlers), &Handler<Args...>::CanRun);
        edit(*handlers);
        replaced = std::exchange(_handlers, std::move(handlers));
    }

    mutable std::mutex _lock;
    std::shared_ptr<const Handlers> _handlers;
};

}  // namespace Ovrin
