#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/BattleItemState.h"

namespace Havrel {

class IDatabaseService;
class ResourceModel;
struct AbilityData;
struct BattleItemResource;

/// A consumable that the player brings into battles. Armory, teams and battles share it.
class BattleItemModel : public Trackable {
public:
    /// One of the player's own: using it is taken off the resources.
    BattleItemModel(std::shared_ptr<const BattleItemResource> data, Ref<ResourceModel> resources,
                    Ref<const IDatabaseService> database);
    /// One that is lent.
    BattleItemModel(std::shared_ptr<const BattleItemResource> data, std::int64_t amountOwned, int level,
                    Ref<const IDatabaseService> database);

    const std::shared_ptr<const BattleItemResource>& Data() const noexcept { return _data; }
    const std::string& Uid() const;
    std::shared_ptr<const AbilityData> Ability() const;

    std::int64_t AmountOwned() const noexcept { return _amountOwned; }
    void UpdateOwnedAmount(std::int64_t amount) noexcept { _amountOwned = amount; }
    /// One less, even if there was none.
    void Use();

    BattleItemState RemoteState;

private:
    std::shared_ptr<const BattleItemResource> _data;
    std::int64_t _amountOwned;
    Ref<ResourceModel> _resources;
    Ref<const IDatabaseService> _database;
};

/// An item as the battle's screen gets it.
struct BattleItemBattleViewPayload {
    BattleItemBattleViewPayload() = default;
    /// The item may be null, for an empty slot.
    explicit BattleItemBattleViewPayload(std::shared_ptr<Havrel::BattleItemModel> item);

    std::shared_ptr<Havrel::BattleItemModel> BattleItemModel;
    std::int64_t AmountLeft = 0;  // in this battle
};

}  // namespace Havrel
