/*
 * Reads and changes the amounts in the player's state, and lists the currencies with theirs. Both
 * public lists come from one helper that walks the fixed uids of the currency type, so they share
 * its order and never overlap.
 */
#include "data/resources/ResourceAmounts.h"

#include "data/CurrencyRessource.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"

namespace Havrel {
namespace {

ResourceAmounts<CurrencyRessource> GetCurrencies(const ResourceState& state, const IDatabaseService& database,
                                                 bool buySummons) {
    ResourceAmounts<CurrencyRessource> amounts;
    for (const std::string_view uid : PseudoEnums::Described<PseudoEnums::CurrencyType>::Uids) {
        auto currency = database.Get<CurrencyRessource>(uid);
        // Comparing with the flag makes one test serve both lists: true keeps the gacha shards,
        // false all the others. Uids without design data are skipped in either case.
        if (currency && (currency->DefinedType == CurrencyDefinition::GachaShard) == buySummons) {
            amounts.emplace_back(std::move(currency), GetResourceAmount(state, uid));
        }
    }
    return amounts;
}

}  // namespace

std::int64_t GetResourceAmount(const ResourceState& state, std::string_view uid) {
    const std::int64_t* amount = state.Resources.Find(uid);
    return amount ? *amount : 0;
}

void ChangeResourceCount(ResourceState& state, std::string_view uid, std::int64_t delta) {
    // A resource new to the state gets its entry here, whereas reading an amount adds none.
    state.Resources.GetOrAdd(uid) += delta;
}

ResourceAmounts<CurrencyRessource> GetCurrencies(const ResourceState& state,
                                                 const IDatabaseService& database) {
    return GetCurrencies(state, database, false);
}
ResourceAmounts<CurrencyRessource> GetGachaShards(const ResourceState& state,
                                                  const IDatabaseService& database) {
    return GetCurrencies(state, database, true);
}

}  // namespace Havrel
