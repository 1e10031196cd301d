/*
 * Keeps the planned faults and the sends that are held back, both under one lock. A server asks
 * Take what is to happen to a name, and for a Hold passes its send to WhenReleased, which queues
 * it or runs it at once. Release, ReleaseAll and SendDue later pick their entries from that queue.
 */
#include "stand-in/world/Faults.h"

#include <algorithm>

#include "support/time/WallClock.h"

namespace StandIn {

void Faults::Add(std::string name, Fault fault, int times) {
    const std::lock_guard lock(_lock);
    if (times != 0) _planned.push_back({std::move(name), std::move(fault), times});
}

std::optional<Fault> Faults::Take(std::string_view name) {
    const std::lock_guard lock(_lock);
    // The first plan of the name wins: after a Drop for 2 times and a Refuse for 1, four calls
    // give Drop, Drop, Refuse and nothing.
    const auto planned = std::ranges::find(_planned, name, &Planned::Name);
    if (planned == _planned.end()) {
        // A delay is handed out as a Hold too; WhenReleased finds no plan for it and gives it a
        // due time instead.
        return _delay.count() > 0 ? std::optional(Fault{Fault::Kind::Hold}) : std::nullopt;
    }
    Fault fault = planned->What;
    if (planned->Times != Always && --planned->Times == 0) _planned.erase(planned);
    return fault;
}

void Faults::WhenReleased(std::string name, std::function<void()> send) {
    {
        const std::lock_guard lock(_lock);
        // Looked up again, since a Release may have come between Take and here; without a plan,
        // nobody would release the send later.
        if (std::ranges::count(_planned, name, &Planned::Name) > 0)
            return _held.push_back({std::move(name), std::move(send)});
        if (_delay.count() > 0)
            return _held.push_back({std::move(name), std::move(send), WallClock::NowMs() + _delay.count()});
    }
    send();
}

void Faults::Delay(std::chrono::milliseconds time) {
    const std::lock_guard lock(_lock);
    _delay = time;
}

void Faults::SendDue() {
    SendWhere([now = WallClock::NowMs()](const Held& held) { return held.Due && *held.Due <= now; });
}

void Faults::Release(std::string_view name) {
    {
        const std::lock_guard lock(_lock);
        // The plans go before the queue is swept, or a send arriving in between would be held with
        // nothing left to release it.
        std::erase_if(_planned, [&](const Planned& planned) { return planned.Name == name; });
    }
    SendWhere([name](const Held& held) { return held.Name == name; });
}

void Faults::ReleaseAll() {
    {
        const std::lock_guard lock(_lock);
        _planned.clear();
        _delay = {};
    }
    SendWhere([](const Held&) { return true; });
}

bool Faults::IsHolding() {
    const std::lock_guard lock(_lock);
    return !_held.empty();
}

bool Faults::IsHoldingUntilReleased() {
    const std::lock_guard lock(_lock);
    return std::ranges::any_of(_held, [](const Held& held) { return !held.Due; });
}

void Faults::SendWhere(const std::function<bool(const Held& held)>& matches) {
    std::vector<Held> released;
    {
        const std::lock_guard lock(_lock);
        // What doesn't match goes back in its old order.
        for (Held& held : std::exchange(_held, {}))
            (matches(held) ? released : _held).push_back(std::move(held));
    }
    // Runs without the lock, because a send may take the world's lock, under which Deliver calls
    // WhenReleased. Holding both in the opposite order could block two threads for good.
    for (const Held& held : released)
        held.Send();
}

}  // namespace StandIn
