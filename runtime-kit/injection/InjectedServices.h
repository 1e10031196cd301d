#pragma once

#include <memory>
#include <typeindex>
#include <utility>
#include <vector>

#include "core/life/Ref.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

class ITickable;

/// Services that the injector has made, with their owner. The latest goes first, so that every service finds
/// what it needs until its own end.
struct InjectedServices {
    OrderedDictionary<std::type_index, Ref<Trackable>> ByType;
    std::vector<ITickable*> Tickables;                // in order of construction
    std::vector<std::unique_ptr<Trackable>> Objects;  // likewise

    InjectedServices() = default;
    InjectedServices(InjectedServices&&) = default;
    InjectedServices& operator=(InjectedServices other) noexcept {
        ByType.swap(other.ByType);
        Tickables.swap(other.Tickables);
        Objects.swap(other.Objects);
        return *this;
    }
    ~InjectedServices() {
        while (!Objects.empty())
            Objects.pop_back();
    }
};

}  // namespace Brannoc
