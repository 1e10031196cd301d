#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "support/collections/Empty.h"

// How much the player owns. A resource that the state doesn't know counts 0.

namespace Havrel {

struct CurrencyRessource;

/// Whether resources that the state doesn't know come along.
enum class UnknownResources { Skip, Include };

/// Resources with what the player owns of them.
template <class T>
using ResourceAmounts = std::vector<std::pair<std::shared_ptr<const T>, std::int64_t>>;

std::int64_t GetResourceAmount(const ResourceState& state, std::string_view uid);
inline bool HasEnoughResource(const ResourceState& state, std::string_view uid, std::int64_t amountNeeded) {
    return GetResourceAmount(state, uid) >= amountNeeded;
}
inline bool HasResource(const ResourceState& state, std::string_view uid) {
    return GetResourceAmount(state, uid) > 0;
}

/// Amounts may go below zero.
void ChangeResourceCount(ResourceState& state, std::string_view uid, std::int64_t delta);

/// The resources of that class, in the order of the design data.
template <class T>
ResourceAmounts<T> GetAllResourceAmounts(const ResourceState& state, const IDatabaseService& database,
                                         UnknownResources unknown) {
    ResourceAmounts<T> amounts;
    for (auto& resource : database.GetAll<T>()) {
        const std::int64_t* amount = state.Resources.Find(OrEmpty(resource->Uid));
        if (amount || unknown == UnknownResources::Include) {
            amounts.emplace_back(std::move(resource), amount ? *amount : 0);
        }
    }
    return amounts;
}

/// Those with the given uids, in their order.
template <class T>
ResourceAmounts<T> GetResourceAmounts(const ResourceState& state, const IDatabaseService& database,
                                      std::span<const std::string> uids) {
    ResourceAmounts<T> amounts;
    amounts.reserve(uids.size());
    for (const std::string& uid : uids) {
        if (auto resource = database.Get<T>(uid))
            amounts.emplace_back(std::move(resource), GetResourceAmount(state, uid));
    }
    return amounts;
}

/// The currencies that code can name, in their order. Those that buy summons are apart.
ResourceAmounts<CurrencyRessource> GetCurrencies(const ResourceState& state,
                                                 const IDatabaseService& database);
ResourceAmounts<CurrencyRessource> GetGachaShards(const ResourceState& state,
                                                  const IDatabaseService& database);

}  // namespace Havrel
