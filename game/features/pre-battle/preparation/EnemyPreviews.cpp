/*
 * Turns the enemies of a battle into two sets of models: portraits, which are returned in the
 * order of the battle's data, and fighters, which are kept by uid for Find. Each enemy is looked
 * up in the battle's phases, where its strength and traits stand. A new call to PopulateEnemies
 * drops the fighters of the last one.
 */
#include "game/features/pre-battle/preparation/EnemyPreviews.h"

#include "battle/rules/Characters.h"
#include "data/BattleConfig.h"
#include "data/BattleEnemyData.h"
#include "data/battles/BattlePhases.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/enemies/EnemyCharacterModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/teams/AbstractPreBattleModel.h"

namespace Havrel {

namespace {

// Searches the phases in order and returns the first match, so an enemy who appears in several is
// shown as in the earliest. The pointer belongs to the battle's data.
const BattleEnemyData* GetBattleCharacterDataById(const IBattleDataWrapper& battle, std::string_view uid) {
    for (const auto& phase : battle.PhasesData()) {
        for (const auto& enemy : GetEnemies(*phase)) {
            if (UidOf(enemy->EnemyCharacterRef) == uid) return enemy.get();
        }
    }
    return nullptr;
}

}  // namespace

CharacterList EnemyPreviews::PopulateEnemies(const PreBattleSetup& battle,
                                             const Ref<const IDatabaseService>& database) {
    _enemies.clear();
    const CharacterStrength defaults = GetDefaultEnemyStrength(*battle.BattleDetails);
    const StatMultipliers multipliers{defaults.HpMultiplier, defaults.AttackMultiplier,
                                      defaults.DefenseMultiplier};
    CharacterList portraits;
    for (const auto& character : battle.EnemiesData) {
        // The place is added before anything can be skipped, so portraits keep the same indices as
        // EnemiesData.
        auto& portrait = portraits.emplace_back();
        if (!character) continue;
        const BattleEnemyData* const entry = GetBattleCharacterDataById(*battle.Data, character->Uid());
        if (!entry) {
            HvLogger::LogWarning("Enemy portrait doesnt matched with any enemy in the battle data : " +
                                 character->FriendlyName());
            // Still gets a portrait, but without levels, and isn't put among the fighters, so Find
            // gives null for it.
            portrait = std::make_shared<RosterCharacterModel>(character, database, multipliers);
            continue;
        }
        // Strength comes from the enemy's own entry, with the battle's defaults passed along.
        const CharacterStrength strength = GetEnemyStrength(*entry, false, defaults);
        // The new portrait is already counted in the size, so numbers start at 1. The third entry
        // gets 3 even if the second was null.
        const auto enemy = std::make_shared<EnemyCharacterModel>(
            static_cast<int>(portraits.size()), BattleCharacterBuild{character, strength},
            *database->GetConfig<BattleConfig>(),
            EnemyTraits{.IsMinionBoss = entry->Boss,
                        .ShowIntroSequence = entry->ShowIntroSequence,
                        .SkipBasicAttack = entry->SkipBasicAttack});
        // Done before the enemy is stored, since the dictionary holds it as const.
        Rules::SetMainStats(*enemy);
        _enemies.Set(character->Uid(), enemy);

        const auto state = std::make_shared<CharacterState>();
        state->Level = strength.Level;
        state->GearTier = strength.GearTier;
        state->PowerMoveAbilityLevel = strength.PowerMoveAbilityLevel;
        state->PassiveAbilityLevel = strength.PassiveAbilityLevel;
        portrait = std::make_shared<RosterCharacterModel>(character, state, database, multipliers);
    }
    return portraits;
}

}  // namespace Havrel
