/*
 * Converts between roster characters and what battles use. In one direction the player's team
 * slots become battle builds, read from each character's state; in the other an enemy's design
 * data becomes a roster character with a state of its own, so that code written for roster
 * characters can handle opponents too.
 */
#include "models/roster/CharacterUtil.h"

#include "data/BattleEnemyData.h"
#include "data/CharacterData.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

namespace {

BattleCharacterBuild BuildOf(const RosterCharacterModel& character) {
    const CharacterState& state = *character.RemoteCharacterState();
    BattleCharacterBuild build{.Data = character.Data(),
                               .Strength = {.Level = state.Level,
                                            .PowerMoveAbilityLevel = state.PowerMoveAbilityLevel,
                                            .PassiveAbilityLevel = state.PassiveAbilityLevel,
                                            .GearTier = state.GearTier},
                               .EquippedGears = state.GearItemsEquipped};
    // Each synergy ability of the design gets level 1 here, whatever levels the character's state
    // holds.
    for (const auto& [partner, ability] : build.Data->CharacterSynergyAbilities())
        build.CharacterSynergyAbilityLevels.Set(partner, 1);
    return build;
}

}  // namespace

std::vector<BattleCharacterBuild> GetPlayerBattleCharacterBuilds(
    std::span<const std::shared_ptr<RosterCharacterModel>> slots) {
    std::vector<BattleCharacterBuild> builds;
    // The limit applies to slots, not to characters found: an empty slot within it uses up a
    // place, and a character beyond it is left out.
    for (const auto& character :
         slots.first(std::min<std::size_t>(slots.size(), GameConstants::MaxCharactersInTeam))) {
        if (character) builds.push_back(BuildOf(*character));
    }
    return builds;
}

std::shared_ptr<RosterCharacterModel> GetRosterCharacterModel(const BattleEnemyData& enemy,
                                                              std::vector<bool> gearsEquipped,
                                                              const Ref<const IDatabaseService>& database) {
    // A fresh state that belongs to this model, so changes to it don't reach the enemy data.
    // Whatever the design leaves open counts as 1, and `Recruited` keeps its default.
    const auto state = std::make_shared<CharacterState>();
    state->Level = enemy.Level.value_or(1);
    state->GearTier = enemy.GearTier.value_or(1);
    state->GearItemsEquipped = std::move(gearsEquipped);
    state->PowerMoveAbilityLevel = enemy.PowerMoveAbilityLevel.value_or(1);
    state->PassiveAbilityLevel = enemy.PassiveAbilityLevel.value_or(1);
    const auto data = std::make_shared<CharacterDataWrapper>(
        GetNeededData<CharacterData>(enemy.EnemyCharacterRef, *database), *database);
    // No multipliers are passed, so they keep their default.
    return std::make_shared<RosterCharacterModel>(data, state, database);
}

}  // namespace Havrel
