#pragma once

#include "models/battle/characters/BattleCharacterModel.h"
#include "models/battle/enemies/IEnemyElementModel.h"

namespace Havrel {

class IEnemyModel;

/// What an enemy carries. It takes the hits as long as it has health.
class EnemyEquipmentModel final : public BattleCharacterModel, public IEnemyElementModel {
public:
    EnemyEquipmentModel(int modelRuntimeId, BattleCharacterBuild build, IEnemyModel& owner);

    IEnemyModel& Owner() const noexcept { return _owner; }
    void DetachFromOwner() noexcept;

private:
    IEnemyModel& _owner;
};

}  // namespace Havrel
