#pragma once

#include <memory>
#include <string>

#include "core/life/Ref.h"
#include "models/requirements/CharacterMatching.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IBattleCharacterModel;
class IDatabaseService;
struct PreBattleSetup;

/// The enemies that stand for a battle, as they will fight: for their portraits and tooltips.
class EnemyPreviews {
public:
    /// In place of those before. Returns one portrait's model for each of the battle's `EnemiesData`, null
    /// where that is.
    CharacterList PopulateEnemies(const PreBattleSetup& battle, const Ref<const IDatabaseService>& database);
    /// Null for one that isn't among them.
    const IBattleCharacterModel* Find(std::string_view uid) const { return _enemies.FindObject(uid); }

private:
    OrderedDictionary<std::string, std::shared_ptr<const IBattleCharacterModel>> _enemies;
};

}  // namespace Havrel
