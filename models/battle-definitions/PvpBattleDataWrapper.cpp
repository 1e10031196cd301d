/*
 * Builds a battle against another player's team from the design's layout, the configured time
 * limit and the opponent's characters. The constructor does nearly all the work: it fills a single
 * phase with placed copies of the enemies, and keeps the enemies as received in _enemies, each
 * beside its character. PhasesData hands out that phase, while the power rating is computed anew
 * from _enemies on each call, with the defaults that the caller passes.
 */
#include "models/battle-definitions/PvpBattleDataWrapper.h"

#include <algorithm>

#include "data/AllPlayerCharactersDefeatedDefeatCondition.h"
#include "data/BattleConfig.h"
#include "data/BattleEnemyData.h"
#include "data/DefeatAllEnemiesWinCondition.h"
#include "data/PhaseData.h"
#include "data/PvpBattleLayoutData.h"
#include "data/PvpConfig.h"
#include "data/TimeLimitMechanic.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "serialization/records/RecordType.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

/// The enemy at its place. Nothing that would set it apart in a battle of the design is taken over.
std::shared_ptr<const BattleEnemyData> CopyEnemy(const BattleEnemyData& enemy, const GridPosition& position) {
    // The received enemy is shared and const, and _enemies goes on referring to it, so only a copy
    // may be changed.
    auto copy = std::make_shared<BattleEnemyData>(enemy);
    copy->Row = position.RowPosition;
    copy->Column = position.ColumnPosition;
    copy->Boss = false;
    copy->ShowIntroSequence = false;
    copy->SkipBasicAttack = false;
    copy->IsPersistentAtDeath = false;
    return copy;
}

}  // namespace

// The formula's text is read from _battleConfig, which is why that member is declared first:
// members are initialized in the order of their declaration, whatever the order here.
PvpBattleDataWrapper::PvpBattleDataWrapper(
    const std::vector<std::shared_ptr<const BattleEnemyData>>& enemies, const IDatabaseService& database,
    std::shared_ptr<const SpriteDataRef> background,
    const std::vector<std::shared_ptr<const ICharacterDataWrapper>>& characters, bool isInFtue)
    : _battleConfig(database.GetConfig<BattleConfig>()),
      _enemyTeamPowerFormula(_battleConfig->EnemyTeamPowerScoreFormula, database) {
    const auto config = database.GetConfig<PvpConfig>();
    const auto layout = GetNeededData<PvpBattleLayoutData>(config->BattleLayout, database);

    const auto phase = std::make_shared<PhaseData>();
    phase->PhaseType = layout->PhaseType;
    phase->Background = std::move(background);
    phase->StatsOverrideForExtendedTier.emplace();
    phase->SkipRaidBossBannerIntro = false;
    if (!isInFtue) {
        const auto limit = std::make_shared<TimeLimitMechanic>();
        limit->TimeInSeconds = config->TimeLimitInSeconds;
        limit->ContinueFromPreviousPhase = true;
        phase->BattleMechanicList.push_back(limit);
    }

    // The smallest of the three limits applies. With 3 places in the layout and 5 enemies, at most
    // the first 3 take part, and an empty team leaves the phase without enemies.
    const std::size_t count = std::min({layout->FirstWave.size(), enemies.size(),
                                        static_cast<std::size_t>(GameConstants::MaxCharactersInTeam)});
    for (std::size_t i = 0; i < count; ++i) {
        // A list of characters shorter than count throws from at(). Entries beyond count aren't
        // looked at, so a null there goes unnoticed.
        if (!characters.at(i))
            throw KeyNotFoundException("The opponent has a character that isn't in the design data.");
        phase->Enemies.push_back(CopyEnemy(*enemies[i], layout->FirstWave[i]));
        _enemies.push_back({enemies[i], characters[i]});
    }
    _phases.push_back(phase);
}

std::shared_ptr<const WinCondition> PvpBattleDataWrapper::WinCondition() const {
    return InstanceOf<DefeatAllEnemiesWinCondition>();
}

std::shared_ptr<const DefeatCondition> PvpBattleDataWrapper::DefeatCondition() const {
    return InstanceOf<AllPlayerCharactersDefeatedDefeatCondition>();
}

// Adds up the ratings of the single characters, each at the strength that GetEnemyStrength gives
// for its data and the defaults. The sum, the head count and the largest team size then go to the
// rating function shared with other battles, together with the formula.
int PvpBattleDataWrapper::GetEnemyTeamPowerRating(const CharacterStrength& defaults) const {
    int total = 0;
    for (const auto& [data, character] : _enemies)
        total += character->GetPowerRating(GetEnemyStrength(*data, false, defaults), {});
    return BattleDataWrapper::GetEnemyTeamPowerRating(total, static_cast<int>(_enemies.size()),
                                                      GameConstants::MaxCharactersInTeam,
                                                      _enemyTeamPowerFormula, *_battleConfig);
}

std::string PvpBattleDataWrapper::GetEnemyTeamPowerRatingText(const CharacterStrength& defaults) const {
    return ToText(GetEnemyTeamPowerRating(defaults));
}

}  // namespace Havrel
