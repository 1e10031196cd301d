/*
 * Ties a piece of equipment to its owner by reference, so the owner has to outlive it. Detaching
 * clears the owner's pointer alone; the reference back stays.
 */
#include "models/battle/enemies/EnemyEquipmentModel.h"

#include <utility>

#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {

EnemyEquipmentModel::EnemyEquipmentModel(int modelRuntimeId, BattleCharacterBuild build, IEnemyModel& owner)
    : BattleCharacterModel(modelRuntimeId, std::move(build), false), _owner(owner) {}

void EnemyEquipmentModel::DetachFromOwner() noexcept { _owner.Equipment = nullptr; }

}  // namespace Havrel
