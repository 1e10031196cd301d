#pragma once

#include <algorithm>
#include <atomic>
#include <cstddef>
#include <iterator>
#include <memory>
#include <mutex>
#include <span>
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
        std::shared_ptr<Handlers> replaced;  // freed outside the lock: a callable may own anything
        const std::lock_guard lock(_lock);
        if (!_handlers || _handlers->Walkers > 0 || _handlers->List.size() == _handlers->List.capacity())
            replaced = Renew();
        _handlers->List.push_back(std::move(handler));
    }

    /// Takes off the latest equal handler.
    void operator-=(const Handler<Args...>& handler) {
        std::shared_ptr<Handlers> replaced;  // likewise
        Handler<Args...> removed;
        const std::lock_guard lock(_lock);
        if (!_handlers) return;
        if (_handlers->Walkers > 0) replaced = Renew();
        auto& list = _handlers->List;
        const auto latest = std::find(list.rbegin(), list.rend(), handler);
        if (latest == list.rend()) return;
        removed = std::move(*latest);
        list.erase(std::prev(latest.base()));
    }

    void operator()(const Args&... args) const {
        const Walk walk(*this);
        for (const auto& handler : walk.List())
            handler(args...);
    }

    void Clear() {
        std::shared_ptr<Handlers> cleared;  // likewise
        const std::lock_guard lock(_lock);
        cleared.swap(_handlers);
    }

    std::size_t Count() const {
        const Walk walk(*this);
        return static_cast<std::size_t>(std::ranges::count_if(walk.List(), &Handler<Args...>::CanRun));
    }

private:
    struct Handlers {
        std::vector<Handler<Args...>> List;
        std::atomic<int> Walkers{0};  // while there are any, the list stays as it is
    };

    /// Keeps the list as it stands, even when the event itself goes.
    class Walk {
    public:
        explicit Walk(const Event& event) {
            const std::lock_guard lock(event._lock);
            _handlers = event._handlers;
            if (_handlers) ++_handlers->Walkers;
        }
        ~Walk() {
            if (_handlers) --_handlers->Walkers;
        }
        Walk(const Walk&) = delete;
        Walk& operator=(const Walk&) = delete;

        std::span<const Handler<Args...>> List() const noexcept {
            if (!_handlers) return {};
            return _handlers->List;
        }

    private:
        std::shared_ptr<Handlers> _handlers;
    };

    /// Goes on with a copy of the list, without those whose object is gone and with room for as many again.
    /// Returns the former list.
    std::shared_ptr<Handlers> Renew() {
        auto renewed = std::make_shared<Handlers>();
        if (_handlers) {
            const auto& list = _handlers->List;
            renewed->List.reserve(2 * std::ranges::count_if(list, &Handler<Args...>::CanRun) + 1);
            std::ranges::copy_if(list, std::back_inserter(renewed->List), &Handler<Args...>::CanRun);
        }
        return std::exchange(_handlers, std::move(renewed));
    }

    mutable std::mutex _lock;
    std::shared_ptr<Handlers> _handlers;
};

}  // namespace Ovrin
