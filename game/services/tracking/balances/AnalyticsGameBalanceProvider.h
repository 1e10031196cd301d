#pragma once

#include <vector>

#include "game/services/tracking/channel/EventId.h"
#include "models/resources/ResourceModel.h"
#include "sdk/events/BalanceChange.h"
#include "sdk/events/GameBalances.h"

namespace Havrel {

/// The player's holdings as events report them. They move only with item actions, so that the changes
/// reported always add up to them.
class AnalyticsGameBalanceProvider final : public Trackable {
public:
    using Balances = OrderedDictionary<std::string, Tracked::ResourceBalance>;

    AnalyticsGameBalanceProvider(Ref<ResourceModel> resources, Ref<RosterModel> roster,
                                 Ref<IDatabaseService> database)
        : _resources(std::move(resources)), _roster(std::move(roster)), _database(std::move(database)) {}

    void InitializeAllBalances();
    /// Those above 0, and never the shards.
    Tracked::GameBalances GetBalances();
    /// The model must hold the new amounts already.
    std::vector<Tracked::BalanceChange> UpdateBalanceChanges(const AmountsByUid& deltas);
    /// As events call a resource, except that gear items and shards keep their capitals. Empty for others.
    std::string GetResourceName(std::string_view uid) const;

    /// By the names in events.
    const Balances& GetAllResources() const noexcept { return _fixed; }
    // By uid
    const Balances& GetAllGears() const noexcept { return _gears; }
    const Balances& GetAllShards() const noexcept { return _shards; }

    /// For the next `GetBalances` only.
    bool IncludeGearsInAllBalance = false;

private:
    void AddFixedBalances();
    void AddShardBalances();
    Tracked::ResourceBalance* GetResourceBalanceFromKey(std::string_view uid);

    const Ref<ResourceModel> _resources;
    const Ref<RosterModel> _roster;
    const Ref<IDatabaseService> _database;
    const Tracked::UUID _gameBalanceUuid = Tracked::UUID::Create();
    Balances _fixed;
    Balances _gears;
    Balances _shards;
};

}  // namespace Havrel
