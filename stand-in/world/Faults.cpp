#include "stand-in/world/Faults.h"

#include <algorithm>

namespace StandIn {

void Faults::Add(std::string name, Fault fault, int times) {
    const std::lock_guard lock(_lock);
    if (times != 0) _planned.push_back({std::move(name), std::move(fault), times});
}

std::optional<Fault> Faults::Take(std::string_view name) {
    const std::lock_guard lock(_lock);
    const auto planned = std::ranges::find(_planned, name, &Planned::Name);
    if (planned == _planned.end()) return std::nullopt;
    Fault fault = planned->What;
    if (planned->Times != Always && --planned->Times == 0) _planned.erase(planned);
    return fault;
}

void Faults::WhenReleased(std::string name, std::function<void()> send) {
    {
        const std::lock_guard lock(_lock);
        if (std::ranges::count(_planned, name, &Planned::Name) > 0)
            return _held.push_back({std::move(name), std::move(send)});
    }
    send();
}

void Faults::Release(std::string_view name) {
    ReleaseWhere([name](const std::string& other) { return other == name; });
}

void Faults::ReleaseAll() {
    ReleaseWhere([](const std::string&) { return true; });
}

bool Faults::IsHolding() {
    const std::lock_guard lock(_lock);
    return !_held.empty();
}

void Faults::ReleaseWhere(const std::function<bool(const std::string& name)>& matches) {
    std::vector<Held> released;
    {
        const std::lock_guard lock(_lock);
        std::erase_if(_planned, [&](const Planned& planned) { return matches(planned.Name); });
        for (Held& held : std::exchange(_held, {}))
            (matches(held.Name) ? released : _held).push_back(std::move(held));
    }
    for (const Held& held : released)
        held.Send();
}

}  // namespace StandIn
