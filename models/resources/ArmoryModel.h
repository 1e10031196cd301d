#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class BattleItemModel;
class IDatabaseService;
class ResourceModel;
struct ArmoryState;
struct ResourceState;

/// The battle items of the design, and which of them the player has ever had.
class ArmoryModel : public Trackable {
public:
    using Items = OrderedDictionary<std::string, std::shared_ptr<BattleItemModel>>;

    explicit ArmoryModel(Ref<const IDatabaseService> database);

    void InitializeItemDataModel(const Ref<ResourceModel>& resources);

    /// Tells which items are owned.
    void ApplyStateData(std::shared_ptr<ArmoryState> state);
    /// Tells how many are held. Those that are new to the player are entered into the armory's state.
    void ApplyStateData(const ResourceState& resources);

    /// Also those of which none is left.
    const Items& OwnedBattleItems() const noexcept { return _owned; }
    /// Null when it isn't owned.
    std::shared_ptr<BattleItemModel> GetBattleItem(std::string_view uid) const;
    /// For the first battles, where there always is an item to use: if need be, a spare one of another kind.
    std::shared_ptr<BattleItemModel> GetFtueBattleItem(std::string_view uid);

private:
    Ref<const IDatabaseService> _database;
    std::shared_ptr<ArmoryState> _state;
    Items _available;
    Items _owned;
    std::shared_ptr<BattleItemModel> _spare;
};

}  // namespace Havrel
