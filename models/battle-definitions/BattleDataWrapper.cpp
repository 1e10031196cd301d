/*
 * Wraps the design data of one battle and rates how strong its enemies are. The constructor
 * settles which of two forms the battle takes: with a raid boss in some phase it keeps the boss
 * alone, otherwise it gathers the enemies of all phases together with their equipment. The ratings
 * follow that choice: the boss rates himself, while the enemies' ratings are summed and then put
 * through the formula of the battle config. Nothing changes after construction.
 */
#include "models/battle-definitions/BattleDataWrapper.h"

#include <algorithm>

#include "data/AllPlayerCharactersDefeatedDefeatCondition.h"
#include "data/BattleConfig.h"
#include "data/BattleEnemyData.h"
#include "data/PhaseData.h"
#include "data/battles/BattlePhases.h"
#include "data/database/DataExtensionMethods.h"
#include "data/formulas/Curves.h"
#include "data/formulas/FormulasParameters.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "serialization/records/RecordType.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

// Equipment counts as one more enemy, just as AddEnemies gives it an entry of its own.
int CountWithEquipment(const BattleEnemyData& enemy) {
    return IsReferenceNull(enemy.EquipmentCharacterRef) ? 1 : 2;
}

}  // namespace

// The config is declared before the formula in the class and so is set before the formula reads
// it. Changing the order of those members would break this.
BattleDataWrapper::BattleDataWrapper(std::shared_ptr<const BattleData> data, const IDatabaseService& database,
                                     Havrel::BattleType battleType)
    : _data(std::move(data)),
      _battleType(battleType),
      _battleConfig(database.GetConfig<BattleConfig>()),
      _enemyTeamPowerScoreFormula(_battleConfig->EnemyTeamPowerScoreFormula, database) {
    // Every phase is checked, although the wrapper below is built for the first boss alone. A
    // battle whose later boss is incomplete thus fails here and not in the middle of the fight.
    for (const auto& phase : _data->PhasesData) {
        if (!IsReferenceNull(phase->RaidBoss) && !RaidBossDataWrapper::IsComplete(*phase->RaidBoss, database))
            throw KeyNotFoundException("The battle has a boss without all his parts: " +
                                       phase->RaidBoss->Uid);
    }
    if (const auto boss = RaidBossReference()) {
        _raidBoss =
            std::make_shared<RaidBossDataWrapper>(GetNeededData<RaidBossData>(*boss, database), database);
        // _enemies stays empty and _maxEnemiesAtATime stays 0, so whatever rates the battle must
        // ask for _raidBoss first.
        return;
    }
    for (const auto& phase : _data->PhasesData) {
        AddEnemies(*phase, database);
        // The largest single phase counts, not the sum: phases with 3, 5 and 4 give 5. The enemies
        // themselves add up over all phases.
        _maxEnemiesAtATime = std::max(_maxEnemiesAtATime, GetMaxEnemiesAtATime(*phase));
    }
}

void BattleDataWrapper::AddEnemies(const PhaseData& phase, const IDatabaseService& database) {
    const auto add = [&](const std::shared_ptr<const BattleEnemyData>& enemy,
                         const std::optional<DataReference>& character) {
        const std::string uid = character ? character->Uid : "";
        auto wrapper = CharacterDataWrapper::CreateBattleCharacterDataWrapper(database, uid);
        if (!wrapper) throw KeyNotFoundException("The battle has an enemy without a character: " + uid);
        _enemies.push_back({std::move(wrapper), enemy});
    };
    // Two passes put all bearers of a phase before all equipment. Both kinds of entry share the
    // enemy's data, and the character's IsEquipment later tells which of its values apply.
    for (const auto& enemy : GetEnemies(phase))
        add(enemy, enemy->EnemyCharacterRef);
    for (const auto& enemy : GetEnemies(phase)) {
        if (!IsReferenceNull(enemy->EquipmentCharacterRef)) add(enemy, enemy->EquipmentCharacterRef);
    }
}

std::optional<DataReference> BattleDataWrapper::Uid() const { return ToReference(OrEmpty(_data->Uid)); }

// The battle's own condition wins; without one, the battle is lost when all player characters are
// defeated.
std::shared_ptr<const DefeatCondition> BattleDataWrapper::DefeatCondition() const {
    if (_data->DefeatCondition) return _data->DefeatCondition;
    return InstanceOf<AllPlayerCharactersDefeatedDefeatCondition>();
}

std::optional<DataReference> BattleDataWrapper::RaidBossReference() const {
    for (const auto& phase : _data->PhasesData) {
        if (!IsReferenceNull(phase->RaidBoss)) return phase->RaidBoss;
    }
    return std::nullopt;
}

int BattleDataWrapper::GetEnemyTeamPowerRating(const CharacterStrength& defaults) const {
    if (_raidBoss) return _raidBoss->GetPowerRating(defaults, {});
    int total = 0;
    for (const auto& [character, data] : _enemies) {
        // An entry for equipment reads the equipment's fields of the same data, so a bearer and
        // what it carries can rate differently.
        const auto strength = GetEnemyStrength(*data, character->IsEquipment(), defaults);
        total += character->GetPowerRating(strength, {});
    }
    return GetEnemyTeamPowerRating(total, static_cast<int>(_enemies.size()), _maxEnemiesAtATime,
                                   _enemyTeamPowerScoreFormula, *_battleConfig);
}

// The boss makes his own text, for which the defaults play no part.
std::string BattleDataWrapper::GetEnemyTeamPowerRatingText(const CharacterStrength& defaults) const {
    return _raidBoss ? _raidBoss->GetPowerRatingText() : ToText(GetEnemyTeamPowerRating(defaults));
}

// Takes all its input as arguments, so a rating can be worked out without a wrapper. The formula
// gets the sum and two multipliers, one for the number of enemies in the battle and one for the
// most that stand together.
int BattleDataWrapper::GetEnemyTeamPowerRating(int totalEnemyPowerScore, int numberOfEnemies, int maxEnemies,
                                               const Formula& enemyPowerFormula,
                                               const BattleConfig& battleConfig) {
    using namespace FormulasParameters;
    const auto multiplier = [](const DoubleCurve& byCount, int count) {
        // The curves start at 0: one enemy reads the entry at 0, four read the one at 3. The
        // fallback of 1 leaves the rating unscaled.
        return TryGetValue(byCount, count - 1, 1);
    };
    const double rating = enemyPowerFormula.Solve(
        {{TotalEnemyPowerScore, totalEnemyPowerScore},
         {NbrEnemiesMult, multiplier(*battleConfig.EnemyTeamPowerNbrEnemiesMultiplier, numberOfEnemies)},
         {MaxEnemiesMult, multiplier(*battleConfig.EnemyTeamPowerMaxEnemiesMultiplier, maxEnemies)}});
    // The cast keeps a huge result within int, and the rating never falls below 0.
    return std::max(0, SaturatingCast<int>(rating));
}

// Say one enemy with equipment stands in row 0, one without in row 2 and one without in row 3.
// Front is 2 + 1 = 3, back is 1 + 1 = 2 and all is 4. A regular phase gives 3, any other type
// gives 4.
int BattleDataWrapper::GetMaxEnemiesAtATime(const PhaseData& phase) {
    int all = 0, front = 0, back = 0;  // the screen shows three rows, first 0 to 2 and then 1 to 3
    for (const auto& enemy : GetEnemies(phase)) {
        const int count = CountWithEquipment(*enemy);
        all += count;
        if (enemy->Row <= 2) front += count;
        if (enemy->Row >= 1 && enemy->Row <= 3) back += count;
    }
    return phase.PhaseType == PhaseType::Regular ? std::max(front, back) : all;
}

}  // namespace Havrel
