#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "battle/rules/IBattleTutorial.h"
#include "battle/rules/raid-bosses/RaidbossBehaviourKind.h"
#include "core/life/Ref.h"
#include "models/battle/characters/BattleCharacterBuild.h"

namespace Havrel {

class AbstractFormulaLogger;
class IBattleDataWrapper;
struct BattleDetailsBase;

/// All that a battle starts from. With the same commands it comes out the same, so a replay is a new battle
/// from the same set-up.
struct BattleSetup {
    std::shared_ptr<const IBattleDataWrapper> Data;
    std::shared_ptr<const BattleDetailsBase> Details;
    std::vector<BattleCharacterBuild> Heroes;
    std::int32_t Seed = 0;
    /// By the guid of the asset that a boss names. Bosses that aren't here fight in the common way.
    OrderedDictionary<std::string, RaidbossBehaviourKind> RaidbossBehaviours{};
    Ref<IBattleTutorial> Tutorial{};
    /// The player's own characters, by uid. A hero who is only lent takes over the levels of a stronger one.
    OrderedDictionary<std::string, BattleCharacterBuild> OwnCharacters{};
    /// May be none. It outlasts the battle.
    AbstractFormulaLogger* FormulaLogger = nullptr;
};

}  // namespace Havrel
