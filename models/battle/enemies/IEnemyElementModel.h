#pragma once

#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/battle/enemies/EnemyPosition.h"

namespace Havrel {

/// Whoever stands on the enemies' field.
class IEnemyElementModel : public virtual IBattleCharacterModel {
public:
    EnemyPosition Position;
};

}  // namespace Havrel
