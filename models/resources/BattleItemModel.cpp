/*
 * Counts one consumable down as it is used and caps what a battle shows of it. An item built with
 * a ResourceModel starts from the amount there and passes its uses on; one built with a plain
 * amount has no resources and lowers its own number alone.
 */
#include "models/resources/BattleItemModel.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/AbilityData.h"
#include "data/BattleItemResource.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

BattleItemModel::BattleItemModel(std::shared_ptr<const BattleItemResource> data, Ref<ResourceModel> resources,
                                 Ref<const IDatabaseService> database)
    : BattleItemModel(std::move(data), 0, 1, std::move(database)) {
    _resources = std::move(resources);
    // A copy taken once: changes made to the resources elsewhere get here only through
    // UpdateOwnedAmount.
    _amountOwned = _resources->GetResourceAmount(Uid());
}

BattleItemModel::BattleItemModel(std::shared_ptr<const BattleItemResource> data, std::int64_t amountOwned,
                                 int level, Ref<const IDatabaseService> database)
    : _data(std::move(data)), _amountOwned(amountOwned), _database(std::move(database)) {
    ThrowIfNull(_data, "data");
    RemoteState.Rank = level;
}

const std::string& BattleItemModel::Uid() const { return UidOf(*_data); }

std::shared_ptr<const AbilityData> BattleItemModel::Ability() const {
    return GetData<AbilityData>(_data->Ability, *_database);
}

void BattleItemModel::Use() {
    if (_resources) _resources->ChangeResourceCount(Uid(), -1);
    --_amountOwned;
}

BattleItemBattleViewPayload::BattleItemBattleViewPayload(std::shared_ptr<Havrel::BattleItemModel> item)
    : BattleItemModel(std::move(item)) {
    // Owning 10 with a limit of 3 gives 3, owning 2 gives 2, and an empty slot stays at 0.
    if (BattleItemModel)
        AmountLeft = std::min<std::int64_t>(BattleItemModel->AmountOwned(),
                                            BattleItemModel->Data()->BattleAmountLimit);
}

}  // namespace Havrel
