#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "data/characters/CostCurves.h"
#include "stand-in/game/Wallet.h"

namespace Havrel {
struct EquipableItemResource;
struct GearSet;
}  // namespace Havrel

namespace StandIn {

/// The slots of a character or a stronghold in its present tier.
struct Slots {
    const std::vector<std::shared_ptr<const GearSet>>& Sets;
    const CostCurves& Prices;
    int Level;
    int& Tier;
    std::vector<bool>& Equipped;
};

/// What characters and strongholds have in common: training, crafting and equipping, paid from a wallet.
class Workshop {
public:
    Workshop(Call& call, BaseResponse& response) : _call(call), _wallet(call, response) {}

    void Pay(std::int64_t credits);
    Wallet& GetWallet() noexcept { return _wallet; }

    /// Uses up the items, and raises the level as far as the player's own allows. What is left over is kept.
    template <class XpItem>
    void Train(const OrderedDictionary<std::string, std::int64_t>& items, const CostCurves& prices,
               int& level, int& xp);

    void Craft(const EquipableItemResource& item);
    /// Gives the uid of the item.
    std::string Equip(const Slots& slots, int index);
    /// All that it can, crafting what is missing.
    OrderedDictionary<int, std::string> EquipAll(const Slots& slots);
    static void GoUpTier(const Slots& slots, int maxTier);

private:
    using Amounts = OrderedDictionary<std::string, std::int64_t>;

    std::shared_ptr<const EquipableItemResource> ItemOf(std::string_view uid) const;
    /// Notes what crafting so many takes, at every depth. False when something is missing.
    bool Gather(const EquipableItemResource& item, std::int64_t count, Amounts& taken) const;
    bool CanCraft(const EquipableItemResource& item) const;
    std::int64_t FeeFor(const EquipableItemResource& item) const;

    Call& _call;
    Wallet _wallet;
};

}  // namespace StandIn
