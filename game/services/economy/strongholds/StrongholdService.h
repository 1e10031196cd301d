#pragma once

#include <string_view>

#include "core/tasks/Task.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

class Context;
class ResourceModel;
class Spending;
class StrongholdModel;
class UpsellService;

/// Raises strongholds and runs their production. Each command is checked against its price, sent once at a
/// time for a stronghold, and applied to the stronghold that its reply names.
class StrongholdService final : public Trackable {
public:
    using Stronghold = const StrongholdModel&;

    StrongholdService(Ref<Context> root, Ref<ResourceModel> resources, Ref<Spending> spending,
                      Ref<UpsellService> upsells);

    /// Of the next star, or of unlocking it.
    static int GetStarRankUpCost(Stronghold stronghold);

    Task<Receipt> LevelUp(Stronghold stronghold, int level);
    /// Unlocks one that is locked.
    Task<Receipt> StarRankUp(Stronghold stronghold);
    Task<Receipt> Craft(Stronghold stronghold, std::string_view itemUid);
    Task<Receipt> Equip(Stronghold stronghold, int slotIndex);
    Task<Receipt> EquipAll(Stronghold stronghold);
    Task<Receipt> GoUpTechTier(Stronghold stronghold);
    /// Starts its production, collects from it, or else speeds it up for gems.
    Task<Receipt> ActOnProduction(Stronghold stronghold);

private:
    template <class Request>
    Task<Receipt> Send(Request request, void (*apply)(StrongholdModel&, const ResponseTo<Request>&));
    void Publish(const StrongholdModel& stronghold) const;
    bool CanPay(std::int64_t credits) const;

    const Ref<Context> _root;
    const Ref<ResourceModel> _resources;
    const Ref<Spending> _spending;
    const Ref<UpsellService> _upsells;
};

}  // namespace Havrel
