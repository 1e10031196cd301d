#pragma once

#include <tuple>
#include <utility>
#include <vector>

#include "core/events/Event.h"
#include "core/tasks/Task.h"

namespace Havrel {

/// An event that can also be heard just once.
template <class... Args>
class BusEvent : public Event<Args...> {
public:
    void ConnectOnce(Handler<Args...> handler) { _once.push_back(std::move(handler)); }

    /// Ends with the next raise, and is cancelled when the event goes first.
    Task<std::tuple<Args...>> Next() {
        const TaskCompletionSource<std::tuple<Args...>> raised;
        ConnectOnce([raised](const Args&... args) { raised.SetResult({args...}); });
        return raised.Task();
    }

    void operator()(const Args&... args) {
        const auto once = std::exchange(_once, {});
        Event<Args...>::operator()(args...);
        for (const auto& handler : once)
            handler(args...);
    }

private:
    std::vector<Handler<Args...>> _once;
};

}  // namespace Havrel
