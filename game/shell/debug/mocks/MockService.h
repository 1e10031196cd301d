#pragma once

#include <optional>
#include <span>
#include <utility>

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// Base of services that make their answers up, in place of the game server.
class MockService {
protected:
    explicit MockService(Ref<Context> appContext) : AppContext(std::move(appContext)) {}
    ~MockService() = default;

    const Ref<Context> AppContext;
};

namespace MockUtility {

/// One item, the likelier the heavier. It draws one number, also for an empty list.
template <class T>
std::optional<T> ResolveWeightedList(std::span<const std::pair<T, float>> weightedList, auto& random) {
    float total = 0;
    for (const auto& [item, weight] : weightedList)
        total += weight;
    double roll = random.NextDouble() * total;
    for (const auto& [item, weight] : weightedList) {
        if ((roll -= weight) < 0) return item;
    }
    return weightedList.empty() ? std::nullopt : std::optional(weightedList.back().first);
}

}  // namespace MockUtility
}  // namespace Havrel
