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
/// handlers may come and go while it is raised, from any thread. They get references, so a member that one of
/// them may change is handed over as a copy: `Picked(int(_index))`.
template <class... Args>
class Event {
public:
    Event() = default;
    ~Event() {
        if (_handlers) Clear();  // what they own may take others off on the way
    }
    /// Who listens to one doesn't listen to its copy.
    Event(const Event&) : Event() {}
    Event& operator=(const Event&) = delete;

    void operator+=(Handler<Args...> handler) {
        if (!handler) return;
        Held replaced;  // freed outside the lock: a callable may own anything
        const std::lock_guard lock(_lock);
        if (!_handlers || IsWalked() || _handlers->List.size() == _handlers->List.capacity())
            replaced = Renew();
        _handlers->List.push_back(std::move(handler));
    }

    /// Takes off the latest equal handler.
    void operator-=(const Handler<Args...>& handler) {
        Held replaced;  // likewise
        Handler<Args...> removed;
        const std::lock_guard lock(_lock);
        if (!_handlers) return;
        if (IsWalked()) replaced = Renew();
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
        Held cleared;  // likewise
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
        std::atomic<int> Holders{1};  // the event and those who walk the list, for whom it stays as it is
    };
    struct LetGo {
        void operator()(Handlers* handlers) const noexcept {
            if (--handlers->Holders == 0) delete handlers;
        }
    };
    using Held = std::unique_ptr<Handlers, LetGo>;

    /// Keeps the list as it stands, even when the event itself goes.
    class Walk {
    public:
        explicit Walk(const Event& event) {
            const std::lock_guard lock(event._lock);
            if (event._handlers) ++event._handlers->Holders;
            _handlers.reset(event._handlers.get());
        }

        std::span<const Handler<Args...>> List() const noexcept {
            if (!_handlers) return {};
            return _handlers->List;
        }

    private:
        Held _handlers;
    };

    bool IsWalked() const noexcept { return _handlers->Holders > 1; }

    /// Goes on with a copy of the list, without those whose object is gone and with room for as many again.
    /// Returns the former list.
    Held Renew() {
        Held renewed(new Handlers);
        if (_handlers) {
            const auto& list = _handlers->List;
            renewed->List.reserve(2 * std::ranges::count_if(list, &Handler<Args...>::CanRun) + 1);
            std::ranges::copy_if(list, std::back_inserter(renewed->List), &Handler<Args...>::CanRun);
        }
        return std::exchange(_handlers, std::move(renewed));
    }

    mutable std::mutex _lock;
    Held _handlers;
};

}  // namespace Ovrin
