#pragma once

#include <vector>

#include "core/events/Event.h"
#include "engine/objects/BoundCall.h"

namespace Ostrel {

/// What a control raises. Calls that were bound in the template come first and follow a clone; listeners that
/// are added while the game runs do neither.
template <class... Args>
class ControlEvent {
public:
    void operator+=(Handler<Args...> listener) { _listeners += std::move(listener); }
    void operator-=(const Handler<Args...>& listener) { _listeners -= listener; }
    /// Leaves the bound calls.
    void RemoveAllListeners() { _listeners.Clear(); }

    void AddBoundCall(BoundCall<Args...> call) { _bound.push_back(std::move(call)); }
    bool HasBoundCalls() const noexcept { return !_bound.empty(); }

    void operator()(const Args&... args) const {
        for (const auto& call : _bound)
            call(args...);
        _listeners(args...);
    }

private:
    std::vector<BoundCall<Args...>> _bound;
    Event<Args...> _listeners;
};

}  // namespace Ostrel
