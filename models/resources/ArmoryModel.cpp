/*
 * Keeps a model for every battle item in the database and tracks which of them the player owns.
 * InitializeItemDataModel has to run first, because both ApplyStateData overloads match against
 * the items it adds. The armory state then decides what is owned, and the resource state adds to
 * that and sets the amounts. Both maps share the same models.
 */
#include "models/resources/ArmoryModel.h"

#include "core/errors/Errors.h"
#include "data/ArmoryState.h"
#include "data/BattleItemResource.h"
#include "data/BattleItemState.h"
#include "data/ResourceState.h"
#include "data/constants/GameConstants.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/resources/ResourceAmounts.h"
#include "models/resources/BattleItemModel.h"
#include "models/resources/ResourceModel.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"

namespace Havrel {

ArmoryModel::ArmoryModel(Ref<const IDatabaseService> database)
    : _database(std::move(database)), _state(std::make_shared<ArmoryState>()) {}

void ArmoryModel::InitializeItemDataModel(const Ref<ResourceModel>& resources) {
    for (const auto& item : _database->GetAll<BattleItemResource>())
        _available.Add(UidOf(*item), std::make_shared<BattleItemModel>(item, resources, _database));
}

// Throws on null before anything changes. Items without a model stay in the state but don't count
// as owned, and amounts wait for the next resource state.
void ArmoryModel::ApplyStateData(std::shared_ptr<ArmoryState> state) {
    ThrowIfNull(state, "armoryState");
    _state = std::move(state);
    _owned.clear();
    for (const auto& [uid, itemState] : _state->BattleItems) {
        if (const auto* item = _available.Find(uid)) _owned.Add(uid, *item);
    }
}

void ArmoryModel::ApplyStateData(const ResourceState& resources) {
    // An item found only among the resources becomes owned at rank 1. Its entry is written into
    // the shared `_state`, so other holders of that state see it too.
    for (const auto& [uid, item] : _available) {
        if (_owned.Contains(uid) || !HasResource(resources, uid)) continue;
        _state->BattleItems.Add(uid, std::make_shared<BattleItemState>())->Rank = 1;
        _owned.Add(uid, item);
    }
    // Runs after the loop above so that items just added get their amount as well.
    for (const auto& [uid, item] : _owned)
        item->UpdateOwnedAmount(GetResourceAmount(resources, uid));
}

std::shared_ptr<BattleItemModel> ArmoryModel::GetBattleItem(std::string_view uid) const {
    return GetValueOrDefault(_owned, uid);
}

std::shared_ptr<BattleItemModel> ArmoryModel::GetFtueBattleItem(std::string_view uid) {
    using GameConstants::FtueBattleItemAmount;
    if (auto item = GetBattleItem(uid)) {
        // Changes the owned model itself, until the next resource state overwrites the amount.
        if (item->AmountOwned() == 0) item->UpdateOwnedAmount(FtueBattleItemAmount);
        return item;
    }
    // Built once from the tutorial's damage item, whichever uid was asked for, and refilled on
    // every call.
    if (!_spare) {
        auto data = GetNeededData<BattleItemResource>(ToReference(StaticDataUids::Tutorial::DamageItemUid),
                                                      *_database);
        _spare = std::make_shared<BattleItemModel>(std::move(data), 0, 1, _database);
    }
    _spare->UpdateOwnedAmount(FtueBattleItemAmount);
    return _spare;
}

}  // namespace Havrel
