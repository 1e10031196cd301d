#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <utility>
#include <vector>

#include "core/events/Handler.h"

namespace Brannoc {

/// The event for what happens every frame. Invoking it copies and allocates nothing: handlers that are added
/// or removed meanwhile come and go once the invocation has ended, whether it ended well or with a failure.
/// One thread only.
template <class... Args>
class HookEvent {
public:
    HookEvent() = default;
    ~HookEvent() {
        if (!_handlers.empty()) Clear();  // what they own may take others off on the way
    }
    HookEvent(HookEvent&&) = default;
    HookEvent& operator=(HookEvent&&) = default;

    void operator+=(Handler<Args...> handler) {
        if (handler) Request({Change::Kind::Add, std::move(handler)});
    }

    /// Takes off the first equal handler.
    void operator-=(const Handler<Args...>& handler) {
        if (handler) Request({Change::Kind::Remove, handler});
    }

    void Clear() { Request({Change::Kind::Clear, {}}); }

    /// A handler that throws ends the invocation; the failure passes on to the caller.
    void Invoke(const Args&... args) {
        const Hold hold(*this);
        const std::size_t count = _handlers.size();
        for (std::size_t i = 0; i < count; ++i)
            _handlers[i](args...);
    }

    /// Invokes it and takes each handler off as its turn comes. Those after one that throws stay.
    void InvokeOnce(const Args&... args) {
        const Hold hold(*this);
        const std::size_t count = _handlers.size();
        for (std::size_t i = 0; i < count; ++i) {
            const Handler<Args...> handler = std::exchange(_handlers[i], nullptr);
            handler(args...);
        }
        DropTaken();
    }

    /// Moves the other event's handlers here, behind its own.
    void TakeOver(HookEvent& other) {
        const Hold hold(other);
        for (Handler<Args...>& handler : other._handlers)
            *this += std::exchange(handler, nullptr);
        other.DropTaken();
    }

    std::size_t RegisteredActionsCount() const {
        return static_cast<std::size_t>(std::ranges::count_if(_handlers, &Handler<Args...>::CanRun));
    }

    /// The names of the handlers, each on its own line.
    std::string PrintRegisteredActions() const {
        std::string text;
        for (const auto& handler : _handlers) {
            if (handler.CanRun()) text += handler.Name() + "\n";
        }
        return text;
    }

private:
    struct Change {
        enum class Kind { Add, Remove, Clear } What;
        Handler<Args...> Subject;
    };

    /// While any is held, the list of handlers stays as it is. The last one applies what was asked for
    /// meanwhile.
    class Hold {
    public:
        explicit Hold(HookEvent& event) noexcept : _event(event) { ++_event._holds; }
        ~Hold() {
            if (_event._holds == 1) _event.ApplyChanges();
            --_event._holds;
        }
        Hold(const Hold&) = delete;
        Hold& operator=(const Hold&) = delete;

    private:
        HookEvent& _event;
    };

    /// Or the next invocations would walk the places of handlers that are no longer there.
    void DropTaken() {
        if (_holds == 1) std::erase_if(_handlers, [](const auto& handler) { return !handler; });
    }

    void Request(Change change) {
        const Hold hold(*this);
        _changes.push_back(std::move(change));
    }

    void ApplyChanges() {
        // What a handler owned goes with it, and may use the event: the list of changes may grow on the way,
        // and that of the handlers is in order before any of them goes.
        for (std::size_t i = 0; i < _changes.size(); ++i) {
            Change change = std::move(_changes[i]);
            switch (change.What) {
                case Change::Kind::Add:
                    // A good moment to forget the handlers whose objects are gone.
                    if (_handlers.size() == _handlers.capacity()) TakeOutStale();
                    _handlers.push_back(std::move(change.Subject));
                    break;
                case Change::Kind::Remove:
                    if (const auto found = std::ranges::find(_handlers, change.Subject);
                        found != _handlers.end()) {
                        const Handler<Args...> removed = std::move(*found);
                        _handlers.erase(found);
                    }
                    break;
                case Change::Kind::Clear:
                    std::exchange(_handlers, {});
                    break;
            }
        }
        _changes.clear();
    }

    std::vector<Handler<Args...>> TakeOutStale() {
        const auto stale = std::ranges::stable_partition(_handlers, &Handler<Args...>::CanRun);
        std::vector<Handler<Args...>> taken(std::move_iterator(stale.begin()),
                                            std::move_iterator(stale.end()));
        _handlers.erase(stale.begin(), stale.end());
        return taken;
    }

    std::vector<Handler<Args...>> _handlers;
    std::vector<Change> _changes;
    int _holds = 0;
};

}  // namespace Brannoc
