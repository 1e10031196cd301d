/*
 * Builds stand-alone models of enemies for display and picks the player's strongest team. The two
 * enemy overloads differ in where the default strength comes from, then meet in one helper that
 * works out the enemy's strength, writes it into a new state and joins that state with the enemy's
 * data. These enemies aren't added to the roster, whereas the team holds the roster's own shared
 * models.
 */
#include "models/roster/RosterCharacterUtil.h"

#include <algorithm>

#include "data/BattleEnemyData.h"
#include "data/CharacterData.h"
#include "data/Mission.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/battle-definitions/MissionStrength.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "serialization/records/Record.h"

namespace Havrel {

namespace {

std::shared_ptr<RosterCharacterModel> CreateEnemy(const BattleEnemyData& enemy,
                                                  const IDatabaseService& database,
                                                  const CharacterStrength& defaults) {
    const CharacterStrength strength = GetEnemyStrength(enemy, false, defaults);
    // The model shares the state it is given, so each call makes a new one: a change to one
    // enemy's model can't reach another's.
    auto state = std::make_shared<CharacterState>();
    state->Level = strength.Level;
    state->GearTier = strength.GearTier;
    state->PowerMoveAbilityLevel = strength.PowerMoveAbilityLevel;
    state->PassiveAbilityLevel = strength.PassiveAbilityLevel;
    CheckRecord(*state);
    const auto data = GetNeededData<CharacterData>(enemy.EnemyCharacterRef, database);
    return std::make_shared<RosterCharacterModel>(
        std::make_shared<CharacterDataWrapper>(data, database), std::move(state), &database,
        StatMultipliers{strength.HpMultiplier, strength.AttackMultiplier, strength.DefenseMultiplier});
}

}  // namespace

std::shared_ptr<RosterCharacterModel> RosterCharacterUtil::CreateRosterCharacter(
    const BattleEnemyData& enemy, const IDatabaseService& database, const Mission& mission) {
    return CreateEnemy(enemy, database, GetMissionEnemyStrength(mission));
}

std::shared_ptr<RosterCharacterModel> RosterCharacterUtil::CreateRosterCharacter(
    const BattleEnemyData& enemy, const IDatabaseService& database, const BattleDetailsBase* battleDetails) {
    // Null details are allowed and leave the defaults of a plain `CharacterStrength`.
    return CreateEnemy(enemy, database,
                       battleDetails ? GetDefaultEnemyStrength(*battleDetails) : CharacterStrength());
}

std::vector<std::shared_ptr<RosterCharacterModel>> RosterCharacterUtil::GetStrongestCharacterTeam(
    const RosterModel& roster) {
    std::vector<RosterModel::Character> team;
    for (const auto& [uid, character] : roster.CharacterModels()) {
        if (character->IsRecruited()) team.push_back(character);
    }
    // The sort is stable, so equal ratings keep the roster's order: of 300, 500, 300 the 500 leads
    // and the first 300 stays ahead of the second.
    std::ranges::stable_sort(team, std::greater(),
                             [](const auto& character) { return character->GetPowerRating(); });
    // The minimum keeps `resize` from growing the list with null characters when fewer are
    // recruited: three stay three.
    team.resize(std::min<std::size_t>(team.size(), GameConstants::MaxCharactersInTeam));
    return team;
}

}  // namespace Havrel
